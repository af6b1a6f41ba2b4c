import type { ScrollViewProps } from 'react-native';

/** The props that make a scrolling area report where it has come to rest. */
export type UseScrollRest = (report: (offset: { x: number; y: number }) => void) => ScrollViewProps;
