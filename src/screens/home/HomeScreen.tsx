import {
  useIsFocused,
  useNavigation,
  useRoute,
  type NavigationProp,
  type RouteProp,
} from '@react-navigation/native';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import { cloneElement, memo, useDeferredValue, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { PayByPointsHomeCard } from '../../components/points/PayByPointsHomeCard';
import { Spinner } from '../../components/Spinner';
import { styles } from '../../components/styles/styles';
import { useRefresh } from '../../components/useRefresh';
import { QUERY_KEYS } from '../../config/queryKeys';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { HomeRoutes } from '../../routing/routes/home';
import { homeContent, type HomeScreenData } from '../../services/home/homeQueries';
import { useAuthStore } from '../../stores/AuthStore';
import { useTutorial } from '../../stores/TutorialStore';
import { textOf } from '../../utils/text';
import { VoucherSessionOpenModal } from '../pricing/VoucherSessionOpenModal';
import { ArticleList } from './ArticleList';
import { CharityVoteHomeCard } from './CharityVoteHomeCard';
import { CookieConsentModal } from './CookieConsentModal';
import { DiscoverEvents } from './DiscoverEvents';
import { Footer } from './Footer';
import { HeroSection } from './HeroSection';
import { HomeHeroCarousel } from './HomeHeroCarousel';
import { HomeImageSection } from './HomeImageSection';
import { PartnerBlock } from './PartnerBlock';
import { QuickActionsBar } from './QuickActionsBar';
import { HOME_SIDE_PADDING } from './sectionParts';
import { TutorialStarter } from './tutorial/TutorialStarter';
import { useSettledLayout } from './tutorial/useSettledLayout';
import { useCookieConsentStep } from './useCookieConsentStep';
import { useHomeScroll } from './useHomeScroll';

/** The home screen. Each section loads its own data, and is left out when it is empty. */
export function HomeScreen() {
  const { i18n } = useTranslation();
  const { data, isLoading, isFetched } = useQuery(homeContent(i18n.language));
  const refreshControl = useHomeRefresh(data);

  const { isAuthenticated } = useAuthStore();
  const { isActive } = useTutorial();
  const start = usePendingStart();
  const consent = useCookieConsentStep(start.offer);
  const { page, sections, scrollToStep } = useHomeScroll();
  const layout = useSettledLayout(data);

  if (isLoading && !isFetched) {
    return (
      <View style={styles['container-centered']} testID="home-screen-loading">
        <Spinner color={colors.text.inverse} />
      </View>
    );
  }
  return (
    <LinearGradient colors={[colors.background.primary, '#121011']} style={styles['flex-1']}>
      <ScrollView
        ref={page}
        contentContainerStyle={look.page}
        showsVerticalScrollIndicator={false}
        scrollEnabled={!isActive}
        // Disabled, not removed: without a refresh control, the scroll view would remount the whole
        // page.
        refreshControl={cloneElement(refreshControl, { enabled: !isActive })}
        testID="home-screen"
      >
        <View ref={sections} onLayout={layout.onLayout} collapsable={false}>
          <Sections data={data} />
        </View>
      </ScrollView>
      <CookieConsentModal visible={consent.isAsking} onClose={consent.handleCloseConsent} />
      <VoucherSessionOpenModal
        enabled={isAuthenticated && consent.isSettled && !isActive && start.pending === undefined}
        eventName={data?.mainEvent?.title}
      />
      {start.pending !== undefined && !isActive && layout.isSettled && (
        <TutorialStarter
          isForced={start.pending === 'requested'}
          scrollToStep={scrollToStep}
          onDone={start.clear}
        />
      )}
    </LinearGradient>
  );
}

const Sections = memo(function Sections({ data }: { data: HomeScreenData | undefined }) {
  const { t } = useTranslation();
  const { isAuthenticated } = useAuthStore();
  const event = data?.mainEvent;
  // The sections below the first screen render afterwards, at a low priority that taps can
  // interrupt.
  const showsAllSections = useDeferredValue(true, false);
  return (
    <>
      <View style={look.sections}>
        {/* Without slides, the empty wrapper keeps the gap below the header. */}
        <View>
          <HomeHeroCarousel carousel={event?.homeHeroCarousel} />
        </View>
        <HeroSection event={event} />
        <View style={[look.sections, look.column]}>
          <PayByPointsHomeCard isTutorialTarget />
          {!isAuthenticated && <QuickActionsBar />}
          <DiscoverEvents title={event?.homeDiscover?.title} />
          <CharityVoteHomeCard />
          {showsAllSections && (
            <>
              <ArticleList pillars={data?.contentPillars} />
              <HomeImageSection
                kind="lineup"
                section={event?.homeLineup}
                fallbackTitle={t('homeScreen.lineup')}
              />
              <HomeImageSection
                kind="sitemap"
                section={event?.homeSitemap}
                fallbackTitle={t('homeScreen.sitemap')}
              />
            </>
          )}
        </View>
      </View>
      {showsAllSections && (
        <>
          <PartnerBlock />
          <Footer
            socialLinks={event?.homeSocialLinks}
            legalFooter={event?.homeLegalFooter}
            partnersPillarId={data?.partnersPillarId}
          />
        </>
      )}
    </>
  );
});

function useHomeRefresh(data: HomeScreenData | undefined) {
  const { i18n } = useTranslation();
  const queryClient = useQueryClient();
  const shown = [
    QUERY_KEYS.home(i18n.language),
    QUERY_KEYS.appBranding,
    QUERY_KEYS.discoverRoot,
    QUERY_KEYS.activeWalletEventId,
    QUERY_KEYS.walletCardsRoot,
    QUERY_KEYS.event(textOf(data?.mainEvent?.bookingId)),
  ];
  const reload = () =>
    Promise.all(shown.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
  return useRefresh(reload, { cms: true }).refreshControl;
}

/** A tutorial that is yet to start: offered to a new user, or requested by the route. */
function usePendingStart() {
  const navigation = useNavigation<NavigationProp<HomeRoutes, 'HomeScreen'>>();
  const { params } = useRoute<RouteProp<HomeRoutes, 'HomeScreen'>>();
  const isRequested = useIsFocused() && params?.startTutorial === true;
  const [pending, setPending] = useState<'offered' | 'requested'>();

  if (isRequested && pending !== 'requested') setPending('requested');
  useEffect(() => {
    if (isRequested) navigation.setParams({ startTutorial: undefined });
  }, [isRequested, navigation]);

  return {
    pending,
    offer: () => setPending((before) => before ?? 'offered'),
    clear: () => setPending(undefined),
  };
}

const look = StyleSheet.create({
  page: { paddingBottom: 130 },
  sections: { gap: 24 },
  column: { paddingHorizontal: HOME_SIDE_PADDING },
});
