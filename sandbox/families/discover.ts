import type { Family } from '../state.ts';

/** Buying tickets: what is on sale, holds and orders. */
export const discover: Family = () => undefined;
