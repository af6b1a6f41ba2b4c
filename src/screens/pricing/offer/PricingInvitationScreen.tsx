/*
 * Presents an invited session before the user joins it: the ticket, general notes and a button to
 * the rules screen. The link's ids and the user's id select the session, and the session in turn
 * selects the content. The button hands on the same session and invitation ids, so the next screen
 * can load and check the same invitation.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, Text, View } from 'react-native';

import { PoweredByLogo } from '../../../components/cms/PoweredByLogo';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { isRefusal } from '../../../services/api/errors';
import { invitedSession } from '../../../services/pricing/pricingQueries';
import { PricingLoading, SessionError } from '../PricingFrame';
import { PricingButton } from '../pricingParts';
import { usePricingContent } from '../usePricingContent';
import { OfferDescription, OfferNotices, OfferSection, OfferSheet } from './OfferSheet';
import { useSessionLink } from './useSessionLink';

/**
 * The literal types from "as const" let these keys be checked as text keys; a plain string array
 * would lose that.
 */
const GENERAL_INFORMATION = [
  'pricing.invitation.infoOnePerPerson',
  'pricing.invitation.infoAppOnly',
  'pricing.invitation.infoSubmitPrice',
  'pricing.invitation.infoTimeLimit',
  'pricing.invitation.infoAverage',
  'pricing.invitation.infoConfirmation',
  'pricing.invitation.infoNextSteps',
  'pricing.invitation.infoPayOption',
] as const;

/**
 * The page that an invitation's link opens. The rules screen after it checks the invitation's owner
 * and the session's state.
 */
export function PricingInvitationScreen({ route }: ScreenProps<'PricingInvitation'>) {
  const { t } = useTranslation();
  // isSigningIn needs a session id as well as a missing user id, so a link without a session id
  // isn't held on the loading page.
  const { sessionId, invitationId, userId, isSigningIn } = useSessionLink(route.params);
  const { data, error, isLoading } = useQuery(invitedSession(sessionId, invitationId, userId));
  const session = data?.session;
  const content = usePricingContent(sessionId, session, 'pricing.enterPrice.genericTicket');

  if (isLoading) return <PricingLoading message={t('pricing.loading')} />;
  // Without this line, a signed-out user whose session isn't loaded would see the error page while
  // the sign-in opens.
  if (isSigningIn) return <PricingLoading />;
  // After a failed refetch the query holds both the old session and the new error. A refusal
  // replaces the page even then, whereas another error leaves a loaded session on screen.
  if (!session || isRefusal(error)) {
    return <SessionError error={error} fallback="pricing.invitation.errorDefault" />;
  }

  return (
    <OfferSheet imageUrl={content.imageUrl}>
      <OfferDescription content={content} session={session} />
      <OfferSection title={t('pricing.invitation.generalInfo')}>
        <OfferNotices
          notes={content.cms?.generalInformation ?? []}
          defaults={GENERAL_INFORMATION}
          session={session}
        />
      </OfferSection>
      <PricingButton
        title={t('pricing.invitation.joinNow')}
        onPress={() => navigate('PricingUnderstanding', { sessionId, invitationId })}
      />
      <View style={look.footer}>
        <Text style={look.poweredBy}>{t('pricing.poweredBy')}</Text>
        <PoweredByLogo style={look.logo} />
      </View>
    </OfferSheet>
  );
}

const look = StyleSheet.create({
  footer: { flexGrow: 1, alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  poweredBy: { ...font('regular', 11, 16), color: colors.text.tertiary },
  logo: { width: 46, height: 20 },
});
