import type { Family } from '../state.ts';

/** What only the profile asks. */
export const profile: Family = () => undefined;
