import type { Family } from '../state.ts';

/** Notices and push messages. */
export const inbox: Family = () => undefined;
