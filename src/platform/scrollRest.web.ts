import { useRef } from 'react';

import type { UseScrollRest } from './scrollRest.types';

/**
 * React Native for the web has no event for the end of scrolling: it has ended when no scroll event
 * follows for a moment.
 */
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
