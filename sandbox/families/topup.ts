import type { Family } from '../state.ts';

/** Buying upgrades and points. */
export const topup: Family = () => undefined;
