import type { Family } from '../state.ts';

/** What only the shop asks. */
export const shop: Family = () => undefined;
