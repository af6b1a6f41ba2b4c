import type { ScrollViewProps } from 'react-native';

/** The props that make a scrolling area report the position at which it stops. */
export type UseScrollRest = (report: (offset: { x: number; y: number }) => void) => ScrollViewProps;
