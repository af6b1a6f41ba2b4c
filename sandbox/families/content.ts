import type { Family } from '../state.ts';

/** What only the programme asks. */
export const content: Family = () => undefined;
