/*
 * Shows the price the user has submitted, a thank-you line and the session's terms. The session ID
 * from the route drives a details query, whose session supplies the currency, the event and the
 * terms, with the route's parameters filling in for the price and currency. Every exit drawn here,
 * on the loading and error pages too, uses `returnToApp`.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, Text } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { sessionDetails } from '../../services/pricing/pricingQueries';
import { usePricingUserId } from '../../stores/useEligiblePricingSessions';
import { textOf } from '../../utils/text';
import { PricingLoading, PricingPage, SessionError } from './PricingFrame';
import { CaptionedPrice, Card } from './pricingParts';
import { returnToApp } from './pricingRouting';
import { PricingSessionInfoSections } from './PricingSessionInfoSections';
import { describeTerms, priceText } from './pricingTexts';
import { usePricingContent } from './usePricingContent';

/** Confirms the submitted price. */
export function PricingSubmittedScreen({ route: { params } }: ScreenProps<'PricingSubmitted'>) {
  const { t } = useTranslation();
  const sessionId = textOf(params.sessionId);
  const { data, error, isLoading } = useQuery(sessionDetails(sessionId, usePricingUserId()));
  const session = data?.session;
  // Called before the early returns below, because hooks must run in the same order on each
  // render.
  const { cms, ticketName } = usePricingContent(sessionId, session, 'pricing.fallbackTicketName');

  if (isLoading) return <PricingLoading onBack={returnToApp} />;
  // An error alone doesn't hide the page. If a later refetch fails while the session is still
  // held, the confirmation stays.
  if (error && !session) return <SessionError error={error} onBack={returnToApp} />;

  // The stored submission wins over the price passed by the route: with 120 stored and 100 passed,
  // 120 is shown. A stored 0 is kept too, as `??` skips only null and undefined.
  const price = data?.submission?.submitted_price ?? params.submittedPrice ?? 0;
  return (
    <PricingPage onBack={returnToApp}>
      <Card>
        <CaptionedPrice
          caption={t('pricing.submitted.yourSubmission')}
          price={priceText(session?.currency ?? params.currency, price)}
        />
      </Card>
      <Text style={look.thanks}>{t('pricing.submitted.thankYou')}</Text>
      <PricingSessionInfoSections
        sessionCms={cms}
        ticketName={ticketName}
        eventName={session?.event?.name ?? ''}
        showNotice={false}
        {...describeTerms(session ?? {}, t)}
      />
    </PricingPage>
  );
}

const look = StyleSheet.create({
  thanks: { ...font('medium', 16, 24), color: colors.text.primary, textAlign: 'center' },
});
