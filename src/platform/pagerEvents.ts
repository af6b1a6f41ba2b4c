import type { UsePagerEvents } from './pagerEvents.types';

/** Below this speed no momentum follows the drag, and so no report of its end. */
const SLOWEST_FLING = 0.05;

export const usePagerEvents: UsePagerEvents = ({ onDragStart, onRest }) => ({
  onScrollBeginDrag: onDragStart,
  onScrollEndDrag: ({ nativeEvent: { velocity, contentOffset } }) => {
    if (Math.abs(velocity?.x ?? 0) < SLOWEST_FLING) onRest(contentOffset.x);
  },
  onMomentumScrollEnd: ({ nativeEvent }) => onRest(nativeEvent.contentOffset.x),
});
