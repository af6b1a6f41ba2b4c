import type { ComponentProps } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

/** The gap between two pages of a carousel. */
export const PAGE_GAP = 25;

type PagedStripProps = ComponentProps<typeof ScrollView> & { interval: number };

/** A horizontal list that moves one page with each swipe. */
export const PagedStrip = ({ interval, ...props }: PagedStripProps) => (
  <ScrollView
    horizontal
    // A phone snaps to multiples of the interval, a browser to the start of each child.
    snapToInterval={interval}
    pagingEnabled
    disableIntervalMomentum
    decelerationRate="fast"
    showsHorizontalScrollIndicator={false}
    overScrollMode="never"
    nestedScrollEnabled
    {...props}
  />
);

interface PageDotsProps {
  count: number;
  activeIndex: number;
  look: Record<'dots' | 'dot' | 'activeDot', StyleProp<ViewStyle>>;
}

export function PageDots({ count, activeIndex, look: given }: PageDotsProps) {
  if (count < 2) return null;
  return (
    <View
      style={[look.row, given.dots]}
      accessible
      role="img"
      aria-label={`${activeIndex + 1} / ${count}`}
      testID="page-dots"
    >
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={[look.dot, index === activeIndex ? given.activeDot : given.dot]} />
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  dot: { borderRadius: 99 },
});
