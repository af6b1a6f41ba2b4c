import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { RemoteImage } from '../../components/RemoteImage';
import { Touchable } from '../../components/Touchable';
import { useOneAtATime } from '../../components/useOneAtATime';
import { colors } from '../../config/theme';
import { i18n, useTranslation } from '../../i18n/i18n';
import { openAddress } from '../../platform/openAddress';
import { navigateToBuyTickets } from '../../routing/navigateToBuyTickets';
import { navigate } from '../../routing/navigationRef';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { CmsHeroCarousel, CmsHeroSlide } from '../../services/content/home/homeSections';
import { getPillarAppRole } from '../../services/content/programme/pillarRules';
import { isFilled } from '../../utils/text';
import {
  HERO_HEIGHT,
  isSlideTappable,
  layOutStrip,
  listSlides,
  positionOf,
  type HeroPage,
} from './heroCarouselRules';
import { PAGE_GAP, PageDots, PagedStrip } from './PagedStrip';
import { useHeroPager } from './useHeroPager';

/** The home screen's picture carousel. It advances by itself and loops in both directions. */
export function HomeHeroCarousel({ carousel }: { carousel: Maybe<CmsHeroCarousel> }) {
  const { width } = useWindowDimensions();
  const slides = useMemo(() => listSlides(carousel, width), [carousel, width]);
  if (slides.length === 0) return null;
  // Remounted when the slides or the width change, to start at the first slide again.
  return <Slides key={[width, ...slides.map(({ key }) => key)].join('|')} {...{ slides, width }} />;
}

async function openSlide({ linkType, contentPillar, externalUrl }: CmsHeroSlide) {
  if (linkType === 'buyTickets') {
    await navigateToBuyTickets(i18n.language);
  } else if (linkType === 'contentPillar' && contentPillar) {
    const appRole = getPillarAppRole(contentPillar);
    navigate('DynamicPillar', { pillarId: contentPillar._id, appRole });
  } else if (linkType === 'external' && isFilled(externalUrl)) {
    const failure = '[HomeHeroCarousel] Failed to open externalUrl';
    await openAddress(externalUrl, failure, { asksFirst: true });
  }
}

function Slides({ slides, width }: { slides: HeroPage[]; width: number }) {
  const { t } = useTranslation();
  const pageWidth = width + PAGE_GAP;
  const { isBusy, run } = useOneAtATime();
  const { activeIndex, strip } = useHeroPager(slides.length, pageWidth, isBusy);
  // Memoised, because a phone scrolls back to `contentOffset` whenever the object changes.
  const initialOffset = useMemo(
    () => ({ x: positionOf(0, slides.length) * pageWidth, y: 0 }),
    [slides.length, pageWidth],
  );

  const nameOf = ({ linkType, contentPillar, externalUrl }: CmsHeroSlide) =>
    linkType === 'buyTickets'
      ? t('discover.title')
      : ((linkType === 'external' ? externalUrl : contentPillar?.title) ?? undefined);

  return (
    <View testID="home-hero">
      <PagedStrip
        interval={pageWidth}
        contentContainerStyle={look.pages}
        contentOffset={initialOffset}
        testID="home-hero-strip"
        {...strip}
      >
        {layOutStrip(slides).map(({ key, slide, imageUrl }, position) => {
          const picture = <RemoteImage uri={imageUrl} style={[look.picture, { width }]} />;
          const isShown = position === positionOf(activeIndex, slides.length);
          return (
            <View key={key} aria-hidden={!isShown}>
              {isSlideTappable(slide) ? (
                <Touchable
                  pressedOpacity={1}
                  aria-label={nameOf(slide)}
                  tabIndex={isShown ? 0 : -1}
                  onPress={() => void run(() => openSlide(slide))}
                >
                  {picture}
                </Touchable>
              ) : (
                picture
              )}
            </View>
          );
        })}
      </PagedStrip>
      <PageDots count={slides.length} activeIndex={activeIndex} look={look} />
    </View>
  );
}

const look = StyleSheet.create({
  // The gap mustn't be part of a page: a browser can stop anywhere within a page that is wider than
  // the carousel.
  pages: { columnGap: PAGE_GAP },
  picture: { height: HERO_HEIGHT, backgroundColor: colors.background.secondary },
  dots: { marginTop: 10, gap: 20 },
  dot: { width: 10, height: 10, backgroundColor: 'rgba(255, 255, 255, 0.35)' },
  activeDot: { width: 15, height: 15, backgroundColor: colors.text.inverse },
});
