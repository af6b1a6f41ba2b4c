/*
 * Decides what a user may do in a session and shows its rules. The loaded details pass through a
 * fixed series of checks: a price that awaits the final one leads to another screen, then come
 * sign-in, ownership of the invitation and refusals, and only then the page with the next step.
 * The decisions themselves are made by functions in understandingRules, while this component
 * supplies the data, the texts and the navigation.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { TextLink } from '../../../components/TextLink';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import { isRefusal } from '../../../services/api/errors';
import { hasRichText } from '../../../services/content/cms/cmsText';
import { invitationHint, invitedSession } from '../../../services/pricing/pricingQueries';
import type { PricingSession } from '../../../services/pricing/pricingRecords';
import { useAuthStore } from '../../../stores/AuthStore';
import { PricingLoading, PricingMessage } from '../PricingFrame';
import { CmsText, OperatorFooter, Paragraph, PricingButton } from '../pricingParts';
import { goBack, openPricingRoute } from '../pricingRouting';
import { shouldSkipInvitationOwnership } from '../pricingRules';
import { type PricingContent, usePricingContent } from '../usePricingContent';
import { OfferDescription, OfferNotices, OfferSection, OfferSheet } from './OfferSheet';
import {
  awaitsFinalPrice,
  checkOwnership,
  defaultNotices,
  describeRefusal,
  maskEmail,
  nextStep,
} from './understandingRules';
import { useSessionLink } from './useSessionLink';

/** The rules of a session, with a button for the user's next step. */
export function PricingUnderstandingScreen({
  route,
  navigation,
}: ScreenProps<'PricingUnderstanding'>) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const { sessionId, invitationId, userId, isSigningIn, switchAccount } = useSessionLink(
    route.params,
  );
  // These settings override those of the shared query. The details are fetched again at each visit
  // and dropped once nothing uses them, so ownership and the next step don't rest on an old visit.
  const { data, error, isLoading } = useQuery({
    ...invitedSession(sessionId, invitationId, userId),
    staleTime: 0,
    gcTime: 0,
  });
  // Needed only for the hint about a foreign invitation. Until it has loaded, the wrong-account
  // page appears without an email address.
  const hint = useQuery(invitationHint(invitationId ?? '', userId));
  const session = data?.session;
  const content = usePricingContent(sessionId, session, 'pricing.enterPrice.genericTicket');

  const isSubmitted = awaitsFinalPrice(data);
  // Defaults make these plain values, so a refetch with the same price and currency doesn't run
  // the effect below again.
  const submittedPrice = data?.submission?.submitted_price ?? 0;
  const currency = session?.currency ?? 'HKD';
  // Navigation has to wait for an effect, as it mustn't happen during rendering. Until the route
  // is replaced, the loading page covers the rules.
  useEffect(() => {
    if (!isSubmitted) return;
    replaceOwnRoute(navigation, 'PricingSubmitted', { sessionId, submittedPrice, currency });
  }, [isSubmitted, navigation, sessionId, submittedPrice, currency]);

  if (isLoading || isSubmitted) return <PricingLoading message={t('pricing.loading')} />;
  if (isSigningIn) return <PricingLoading />;

  // Shared by two cases: a mismatch that checkOwnership finds in loaded details, and a refusal in
  // which the back end itself names a different account.
  const toOtherAccount = {
    button: t('pricing.understanding.switchAccount'),
    onPress: () => void switchAccount(),
  };
  // Without details there is nothing to compare. "own" lets such a case go on to the refusal
  // branch, which can explain the error.
  const ownership = data ? checkOwnership(data, invitationId, user) : 'own';
  if (ownership !== 'own') {
    // With "otherInvitation", the loaded invitation is this account's own, so its address would
    // point to the wrong account. The separate hint describes the linked one.
    const email =
      ownership === 'otherInvitation'
        ? hint.data?.masked_email
        : maskEmail(data?.invitation?.email);
    return (
      <PricingMessage
        title={t('pricing.understanding.wrongAccountTitle')}
        body={t('pricing.understanding.wrongAccountBody')}
        hint={email === undefined ? '' : t('pricing.understanding.wrongAccountHint', { email })}
        {...toOtherAccount}
      />
    );
  }
  // After a missing answer, the page stays as it is.
  if (!data || !session || isRefusal(error)) {
    // Only a wrong account can be solved by switching accounts, so the other refusals offer the
    // way back.
    const { title, body, isWrongAccount } = describeRefusal(error);
    const back = { button: t('pricing.invitation.goBack'), onPress: goBack };
    return (
      <PricingMessage
        title={t(title)}
        body={t(body)}
        {...(isWrongAccount ? toOtherAccount : back)}
      />
    );
  }

  const [label, next] = nextStep(sessionId, data);
  return (
    <OfferSheet imageUrl={content.imageUrl}>
      <OfferDescription
        content={content}
        session={session}
        isForVoucher={shouldSkipInvitationOwnership(session.eligibility_mode)}
      />
      <PricingButton title={t(label)} onPress={() => openPricingRoute(next)} />
      <Rules cms={content.cms} session={session} />
      <OperatorFooter />
    </OfferSheet>
  );
}

/**
 * The section about the ticket disappears if the CMS has no rich text for it. The notices have
 * built-in defaults that depend on the session, so their section is rendered in either case.
 */
function Rules({ cms, session }: { cms: PricingContent['cms']; session: PricingSession }) {
  const { t } = useTranslation();
  const openTerms = () => navigate('TermsConditions', { documentType: 'ticketing' });
  return (
    <>
      {hasRichText(cms?.description) && (
        <OfferSection title={t('pricing.understanding.aboutTicket')}>
          <CmsText value={cms?.description} />
        </OfferSection>
      )}
      <OfferSection title={t('pricing.understanding.notice')}>
        <OfferNotices
          notes={cms?.generalInformation ?? []}
          defaults={defaultNotices(session)}
          session={session}
          firstMarker="1."
        />
      </OfferSection>
      <OfferSection title={t('pricing.understanding.termsAndConditions')}>
        <Paragraph>
          {t('pricing.understanding.termsText')}{' '}
          <TextLink style={look.link} onPress={openTerms}>
            {t('pricing.understanding.termsLink')}
          </TextLink>
          .
        </Paragraph>
      </OfferSection>
    </>
  );
}

const look = StyleSheet.create({ link: { textDecorationLine: 'underline' } });
