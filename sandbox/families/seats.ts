import type { Family } from '../state.ts';

/** Choosing and changing seats. */
export const seats: Family = () => undefined;
