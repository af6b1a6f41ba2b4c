import AsyncStorage from '@react-native-async-storage/async-storage';

import { queryClient } from '../../config/queryClient';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { ticketsService } from '../tickets/ticketsService';
import { vouchersService } from '../wallet/vouchersService';
import { clearPendingHandoffKeys } from './authData';
import { stateRegistry } from './stateRegistry';

/**
 * OFFLINE COPIES: a service that keeps copies of a visitor's tickets or vouchers in the secure store
 * adds its clean-up here. Sign-out runs them, and so does a sign-in that takes over the phone.
 */
const OFFLINE_COPIES: (() => Promise<boolean>)[] = [
  () => ticketsService.clearAllV3TicketCaches(),
  () => vouchersService.clearAllV3VoucherCaches(),
];

/** Never fails, but tells whether all are gone. */
export async function clearOfflineCopies(): Promise<boolean> {
  return (await Promise.all(OFFLINE_COPIES.map((clear) => clear()))).every(Boolean);
}

/** Lists in the plain store that a visitor finds again after an expired session. */
const PERSONAL_LISTS = ['v3_user_ticket_list', 'v3_voucher_list', '@user_cookie_consent'];

/**
 * Runs clean-ups one after the other, and tells whether all went well. One that throws is logged, and
 * the next one runs; one that answers false has logged its failure itself.
 */
export async function runEach(steps: Record<string, () => unknown>): Promise<boolean> {
  let wentWell = true;
  for (const [name, step] of Object.entries(steps)) {
    try {
      if ((await step()) === false) wentWell = false;
    } catch (error) {
      logError(`⚠️ [Session] ${name} failed (continuing):`, error);
      wentWell = false;
    }
  }
  return wentWell;
}

/** Until lists and payloads are really gone, the phone knows that they are a former visitor's. */
export async function sweepFormerVisitor(): Promise<void> {
  const isGone = await runEach({
    'Clearing the offline copies': clearOfflineCopies,
    'Clearing the personal lists': () => AsyncStorage.multiRemove(PERSONAL_LISTS),
  });
  if (!isGone) return;
  await runEach({
    'Forgetting the visitor': () => storage.deleteItemAsync(STORAGE_KEYS.DATA_OWNER),
  });
}

interface Sweep {
  /** Over a session that is still stored, hand-offs are that visitor's; else they wait for this one. */
  withHandoffs: boolean;
  withPersonalLists: boolean;
}

/** Makes room for the next visitor. What the CMS says is the same for all, and stays. */
export async function sweepVisitorData({ withHandoffs, withPersonalLists }: Sweep): Promise<void> {
  await runEach({
    'Clearing the stores': () => stateRegistry.clearAll(),
    'Clearing the query cache': () => queryClient.clear(),
    'Clearing what is stored': withPersonalLists ? sweepFormerVisitor : clearOfflineCopies,
    ...(withHandoffs && { 'Clearing the hand-offs': clearPendingHandoffKeys }),
  });
}
