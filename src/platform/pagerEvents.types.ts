import type { ScrollViewProps } from 'react-native';

interface PagerListeners {
  onDragStart: () => void;
  /** May be called more than once for the same stop. */
  onRest: (x: number) => void;
}

/** The props that make a horizontal pager report when a drag starts, and where it stops. */
export type UsePagerEvents = (listeners: PagerListeners) => ScrollViewProps;
