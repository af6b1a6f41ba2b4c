import { useEffect, useRef } from 'react';

import type { UsePagerEvents } from './pagerEvents.types';

const QUIET_MS = 120;

/** A browser tells neither of drags nor of their end: rest is no finger and no further step. */
export const usePagerEvents: UsePagerEvents = ({ onDragStart, onRest }) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const offset = useRef(0);
  const isHeld = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  const awaitRest = () => {
    clearTimeout(timer.current);
    if (!isHeld.current) timer.current = setTimeout(() => onRest(offset.current), QUIET_MS);
  };
  const letGo = () => {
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
    onTouchEnd: letGo,
    onTouchCancel: letGo,
  };
};
