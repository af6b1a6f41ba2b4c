import { useEffect, useRef } from 'react';

import type { UsePagerEvents } from './pagerEvents.types';

const SCROLL_END_DELAY_MS = 120;

/**
 * React Native for the web has no drag and momentum events. A pager has stopped when no finger
 * touches it and no scroll event has come for a moment.
 */
export const usePagerEvents: UsePagerEvents = ({ onDragStart, onRest }) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const offset = useRef(0);
  const isHeld = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  const awaitRest = () => {
    clearTimeout(timer.current);
    if (!isHeld.current)
      timer.current = setTimeout(() => onRest(offset.current), SCROLL_END_DELAY_MS);
  };
  const endTouch = () => {
    if (!isHeld.current) return;
    isHeld.current = false;
    awaitRest();
  };
  return {
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }) => {
      offset.current = nativeEvent.contentOffset.x;
      awaitRest();
    },
    onTouchMove: () => {
      if (isHeld.current) return;
      isHeld.current = true;
      clearTimeout(timer.current);
      onDragStart();
    },
    onTouchEnd: endTouch,
    onTouchCancel: endTouch,
  };
};
