/*
 * Lists the wallet's name-your-price sessions as cards and opens the right screen when one is
 * pressed. The sessions query feeds `useWalletNapCards`, whose rows pair the card's display data
 * with the session behind it, so that a press hands the full session to `useOpenSession`. Loading,
 * failure and an empty list each replace the whole list, checked in that order. The query is
 * renewed when the screen gains focus, and pulling the list down refetches it.
 */
import { useNavigation } from '@react-navigation/native';
import { FlatList, StyleSheet } from 'react-native';

import { EmptyState } from '../../components/EmptyState';
import { LoadError } from '../../components/LoadError';
import { Loading } from '../../components/Loading';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useOnScreenFocus } from '../../components/useOnScreenFocus';
import { useRefresh } from '../../components/useRefresh';
import { renewQueries } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { spacing, TAB_BAR_SPACE } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { EligiblePricingSession } from '../../services/pricing/pricingRecords';
import { pricingService } from '../../services/pricing/pricingService';
import { useEligiblePricingSessions } from '../../stores/useEligiblePricingSessions';
import { NameYourPriceCard } from './NameYourPriceCard';
import { openPricingRoute, resolvePricingRoute } from './pricingRouting';
import { useWalletNapCards } from './useWalletNapCards';

/** The wallet's tab with name-your-price sessions. */
export function NameYourPriceScreen() {
  const { t } = useTranslation();
  const { data = [], error, isLoading, refetch } = useEligiblePricingSessions();
  const rows = useWalletNapCards(data);
  const open = useOpenSession();
  const { refreshControl } = useRefresh(refetch, { cms: true });
  // Renews by the root key, so the refresh isn't tied to the one query this screen reads.
  useOnScreenFocus(() => renewQueries(QUERY_KEYS.pricingEligibleSessionsRoot));

  if (isLoading) return <Loading />;
  // The cached list isn't shown after a failure, because turns last only minutes.
  if (error) {
    return (
      <LoadError
        error={error}
        title={t('wallet.failedToLoadPricing')}
        retryLabel={t('wallet.tryAgain')}
        onRetry={refetch}
        style={look.aboveTabBar}
      />
    );
  }
  // Must stay below the loading and error checks. `data` defaults to an empty list while nothing
  // has arrived, so an earlier check would claim that there are no sessions.
  if (rows.length === 0) {
    return (
      <EmptyState
        iconName="pricetag-outline"
        title={t('wallet.noPricingSessions')}
        description={t('wallet.noPricingSessionsDescription')}
        contentPosition="top"
        style={look.aboveTabBar}
      />
    );
  }
  return (
    <FlatList
      data={rows}
      keyExtractor={({ card }) => card.sessionId}
      renderItem={({ item: { card, session } }) => (
        <NameYourPriceCard
          card={card}
          ctaLabel={t(card.cta.key, card.cta.params)}
          submittedLabel={t('wallet.napBadgeSubmitted')}
          averageReadyLabel={t('wallet.napBadgeAverageReady')}
          onPress={() => open(session)}
        />
      )}
      contentContainerStyle={look.list}
      showsVerticalScrollIndicator={false}
      refreshControl={refreshControl}
      testID="name-your-price-list"
    />
  );
}

/**
 * Returns the press handler. It goes through `useOneAtATime`, because finding the route is
 * asynchronous and a second press could come before the first has finished.
 */
function useOpenSession() {
  const navigation = useNavigation();
  const { run } = useOneAtATime();
  return (session: EligiblePricingSession) =>
    void run(async () => {
      const route = await resolvePricingRoute(session, pricingService.getPurchaseRight);
      // The user may have left the screen during the wait. The route is then dropped, so that it
      // doesn't open over whatever they are looking at now.
      if (navigation.isFocused()) openPricingRoute(route);
    });
}

const look = StyleSheet.create({
  list: { gap: 12, padding: spacing.md, paddingBottom: TAB_BAR_SPACE },
  aboveTabBar: { paddingBottom: TAB_BAR_SPACE },
});
