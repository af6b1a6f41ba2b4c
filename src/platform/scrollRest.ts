import type { UseScrollRest } from './scrollRest.types';

export const useScrollRest: UseScrollRest = (report) => ({
  onMomentumScrollEnd: ({ nativeEvent }) => report(nativeEvent.contentOffset),
});
