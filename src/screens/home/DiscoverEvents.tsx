import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { DiscoverEventCard } from '../../components/commerce/DiscoverEventCard';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useScrollRest } from '../../platform/scrollRest';
import { navigate } from '../../routing/navigationRef';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { DiscoverFeedItem } from '../../services/discover/discoverFeed';
import { discoverFeed } from '../../services/discover/discoverQueries';
import { useTutorialTargetRef } from '../../stores/TutorialStore';
import { preferFilledText } from '../../utils/text';
import { PAGE_GAP, PageDots, PagedStrip } from './PagedStrip';
import { HOME_SIDE_PADDING, SectionHeading, sectionLook } from './sectionParts';

/** A carousel of the events on sale. */
export function DiscoverEvents({ title }: { title?: Maybe<string> }) {
  const { t, i18n } = useTranslation();
  const { data: items = [] } = useQuery(discoverFeed('home', i18n.language));
  if (items.length === 0) return null;

  return (
    <View style={sectionLook.section} testID="home-discover">
      <SectionHeading
        title={preferFilledText(title) ?? t('discover.title')}
        more={{ label: t('discover.seeAll'), onPress: () => navigate('DiscoverEvents') }}
      />
      <EventPages items={items} />
    </View>
  );
}

function EventPages({ items }: { items: DiscoverFeedItem[] }) {
  const target = useTutorialTargetRef('discover-events');
  const { width } = useWindowDimensions();
  const cardWidth = width - 2 * HOME_SIDE_PADDING;
  const interval = cardWidth + PAGE_GAP;

  const [page, setPage] = useState(0);
  const onRest = useScrollRest(({ x }) => setPage(Math.round(x / interval)));
  const last = items.length - 1;

  return (
    <>
      <View testID="home-discover-pages" {...target}>
        <PagedStrip interval={interval} style={look.strip} scrollEventThrottle={16} {...onRest}>
          {items.map((item, index) => (
            <View key={item._id} style={[look.page, { width: index === last ? width : interval }]}>
              <DiscoverEventCard
                item={item}
                width={cardWidth}
                onPress={() => navigate('DiscoverDetail', { item })}
              />
            </View>
          ))}
        </PagedStrip>
      </View>
      <PageDots count={items.length} activeIndex={Math.max(0, Math.min(page, last))} look={look} />
    </>
  );
}

const dot = { width: 7, height: 7 };

const look = StyleSheet.create({
  // The carousel is as wide as the screen; each page adds the screen's margin again.
  strip: { marginHorizontal: -HOME_SIDE_PADDING },
  page: { paddingLeft: HOME_SIDE_PADDING },
  dots: { gap: 6 },
  dot: { ...dot, backgroundColor: '#48484C' },
  activeDot: { ...dot, backgroundColor: colors.text.inverse },
});
