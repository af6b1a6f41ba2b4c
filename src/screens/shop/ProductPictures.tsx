/*
 * Shows pictures as square pages of a horizontal pager, with arrows and dots laid over it when
 * there is more than one. The parent owns the current index: a swipe that comes to rest and an
 * arrow press both report a page through `onIndexChange`, and the index that comes back as a prop
 * moves the dots and disables the arrows. The scroll position lives in the native ScrollView and
 * is moved through a ref, so a changed `index` alone does not scroll the pager.
 */
import { useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { Icon } from '../../components/icons';
import { Thumbnail } from '../../components/Thumbnail';
import { Touchable } from '../../components/Touchable';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { usePagerEvents } from '../../platform/pagerEvents';

/**
 * The page size is computed from the window and not measured, so a container has to inset the
 * pictures by this much on both sides, or the pages would not fit it.
 */
export const SHEET_MARGIN = 20;

interface ProductPicturesProps {
  /** An empty URL shows a grey page. */
  urls: readonly string[];
  /**
   * Counted from 0. At 0 the back arrow is disabled, at `urls.length - 1` the forward one.
   */
  index: number;
  onIndexChange: (index: number) => void;
}

/** A square picture carousel. */
export function ProductPictures({ urls, index, onIndexChange }: ProductPicturesProps) {
  // A window 390 wide gives 390 - 2 * 20 = 350, used as the width and the height of a page.
  const side = useWindowDimensions().width - 2 * SHEET_MARGIN;
  const pager = useRef<ComponentRef<typeof ScrollView>>(null);
  const pagerEvents = usePagerEvents({
    onDragStart: () => undefined,
    // The offset at rest can be a fraction off a page edge, so it is rounded to the nearest page:
    // with a side of 350, x = 699.6 gives 1.999 and so page 2.
    onRest: (x) => onIndexChange(Math.round(x / side)),
  });

  // Reports the page at once, so the dots move without waiting for the animation. It checks no
  // range and relies on the arrows being disabled at both ends.
  const turnTo = (page: number) => {
    pager.current?.scrollTo({ x: page * side, animated: true });
    onIndexChange(page);
  };

  return (
    <View style={[look.card, { width: side, height: side }]}>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        tabIndex={0}
        showsHorizontalScrollIndicator={false}
        // The pages are remounted when the sheet opens again, so this scrolls back to the kept
        // index.
        onContentSizeChange={() => pager.current?.scrollTo({ x: index * side, animated: false })}
        {...pagerEvents}
      >
        {urls.map((url, page) => (
          <Thumbnail
            key={page}
            uri={url}
            size={side}
            contentFit="contain"
            style={[look.page, url === '' && look.emptyPage]}
          />
        ))}
      </ScrollView>
      {urls.length > 1 && (
        <>
          <Arrow direction="back" disabled={index <= 0} onPress={() => turnTo(index - 1)} />
          <Arrow
            direction="forward"
            disabled={index >= urls.length - 1}
            onPress={() => turnTo(index + 1)}
          />
          <View style={look.dots}>
            {urls.map((_, page) => (
              <View key={page} style={[look.dot, page === index && look.currentDot]} />
            ))}
          </View>
        </>
      )}
    </View>
  );
}

interface ArrowProps {
  /**
   * Also the key of a style in `look` and the end of the icon's name, so a new value needs both.
   */
  direction: 'back' | 'forward';
  disabled: boolean;
  onPress: () => void;
}

/**
 * The button holds only an icon, so the label is what a screen reader has to announce.
 */
function Arrow({ direction, disabled, onPress }: ArrowProps) {
  const { t } = useTranslation();
  return (
    <Touchable
      style={[look.arrow, look[direction], disabled && look.disabled]}
      hitSlop={8}
      disabled={disabled}
      onPress={onPress}
      aria-label={t(direction === 'back' ? 'foodBooths.previousPhoto' : 'foodBooths.nextPhoto')}
    >
      <Icon name={`chevron-${direction}`} size={22} color={colors.text.inverse} />
    </Touchable>
  );
}

const SHADE = 'rgba(0, 0, 0, 0.55)';

/**
 * The arrow's top edge sits at half the height, and the margin of -20, half of its 40, pulls its
 * centre there.
 */
const look = StyleSheet.create({
  card: { borderRadius: borderRadius.lg, overflow: 'hidden' },
  page: { borderRadius: 0, backgroundColor: colors.background.card },
  emptyPage: { backgroundColor: colors.gray[200] },
  arrow: {
    position: 'absolute',
    top: '50%',
    width: 40,
    height: 40,
    marginTop: -20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: SHADE,
  },
  back: { left: 8 },
  forward: { right: 8 },
  disabled: { opacity: 0.3 },
  dots: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 6,
    padding: 6,
    borderRadius: borderRadius.full,
    backgroundColor: SHADE,
  },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: 'rgba(255, 255, 255, 0.4)' },
  currentDot: { backgroundColor: colors.text.inverse },
});
