import type { Family } from '../state.ts';

/** Claiming tickets, and passing them on. */
export const claim: Family = () => undefined;
