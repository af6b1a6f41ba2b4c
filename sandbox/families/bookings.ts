import type { Family } from '../state.ts';

/** Invitations, and places at activities. */
export const bookings: Family = () => undefined;
