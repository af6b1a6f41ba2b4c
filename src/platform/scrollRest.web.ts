import { useRef } from 'react';

import type { UseScrollRest } from './scrollRest.types';

/** A browser tells of every step but not of the last one: that is the one that none follows. */
export const useScrollRest: UseScrollRest = (report) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  return {
    onScroll: ({ nativeEvent }) => {
      const { x, y } = nativeEvent.contentOffset;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => report({ x, y }), 100);
    },
  };
};
