import type { Family } from '../state.ts';

/** Name your price: bids, the queue, and the right to buy. */
export const pricing: Family = () => undefined;
