import type { ScrollViewProps } from 'react-native';

interface PagerListeners {
  onDragStart: () => void;
  /** May be told more than once of the same rest. */
  onRest: (x: number) => void;
}

/** The props that make a row of pages report when a finger takes it, and where it comes to rest. */
export type UsePagerEvents = (listeners: PagerListeners) => ScrollViewProps;
