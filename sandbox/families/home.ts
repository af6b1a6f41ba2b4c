import type { Family } from '../state.ts';

/** What only the home screen asks. */
export const home: Family = () => undefined;
