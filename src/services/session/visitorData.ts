import AsyncStorage from '@react-native-async-storage/async-storage';

import { queryClient } from '../../config/queryClient';
import { logError } from '../../utils/logError';
import { ticketsService } from '../tickets/ticketsService';
import { vouchersService } from '../wallet/vouchersService';
import { clearPendingHandoffKeys } from './authData';
import { stateRegistry } from './stateRegistry';

/**
 * OFFLINE COPIES: a service that keeps copies of a visitor's tickets or vouchers in the secure store
 * adds its clean-up here. Sign-out runs them, and so does a sign-in that takes over the phone.
 */
const OFFLINE_COPIES = [
  () => ticketsService.clearAllV3TicketCaches(),
  () => vouchersService.clearAllV3VoucherCaches(),
];

export async function clearOfflineCopies(): Promise<void> {
  await Promise.all(OFFLINE_COPIES.map((clear) => clear()));
}

/** Lists in the plain store that a visitor finds again after an expired session. */
const PERSONAL_LISTS = ['v3_user_ticket_list', 'v3_voucher_list', '@user_cookie_consent'];

/** Runs clean-ups one after the other. One that fails is logged, and the next one runs. */
export async function runEach(steps: Record<string, () => unknown>): Promise<void> {
  for (const [name, step] of Object.entries(steps)) {
    try {
      await step();
    } catch (error) {
      logError(`⚠️ [Session] ${name} failed (continuing):`, error);
    }
  }
}

interface Sweep {
  /** Over a session that is still stored, hand-offs are that visitor's; else they wait for this one. */
  withHandoffs: boolean;
  withPersonalLists: boolean;
}

/** Makes room for the next visitor. What the CMS says is the same for all, and stays. */
export function sweepVisitorData({ withHandoffs, withPersonalLists }: Sweep): Promise<void> {
  return runEach({
    'Clearing the stores': () => stateRegistry.clearAll(),
    'Clearing the query cache': () => queryClient.clear(),
    'Clearing the offline copies': clearOfflineCopies,
    ...(withHandoffs && { 'Clearing the hand-offs': clearPendingHandoffKeys }),
    ...(withPersonalLists && {
      'Clearing the personal lists': () => AsyncStorage.multiRemove(PERSONAL_LISTS),
    }),
  });
}
