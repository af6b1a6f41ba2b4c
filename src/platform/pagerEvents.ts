import type { UsePagerEvents } from './pagerEvents.types';

/** A slower drag has no momentum, so no `onMomentumScrollEnd` follows it. */
const SLOWEST_FLING = 0.05;

export const usePagerEvents: UsePagerEvents = ({ onDragStart, onRest }) => ({
  onScrollBeginDrag: onDragStart,
  onScrollEndDrag: ({ nativeEvent: { velocity, contentOffset } }) => {
    if (Math.abs(velocity?.x ?? 0) < SLOWEST_FLING) onRest(contentOffset.x);
  },
  onMomentumScrollEnd: ({ nativeEvent }) => onRest(nativeEvent.contentOffset.x),
});
