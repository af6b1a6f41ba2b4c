import type { Family } from '../state.ts';
import { invitations } from './invitations.ts';
import { invitePayments } from './invitePayments.ts';
import { slots } from './slots.ts';

/** Invitations and activity slots. */
export const bookings: Family = (app, state) => {
  for (const family of [invitations, invitePayments, slots]) family(app, state);
};
