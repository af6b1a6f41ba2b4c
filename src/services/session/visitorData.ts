import AsyncStorage from '@react-native-async-storage/async-storage';

import { queryClient } from '../../config/queryClient';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { pushNotificationService } from '../push/pushNotificationService';
import { ticketsService } from '../tickets/ticketsService';
import { vouchersService } from '../wallet/vouchersService';
import { clearPendingHandoffKeys } from './authData';
import { stateRegistry } from './stateRegistry';
import { deleteEntries } from './storedSession';

/**
 * The clean-ups of all services that keep a user's tickets or vouchers in the secure store. They
 * run at a sign-out, and at a sign-in by another user.
 */
const OFFLINE_COPIES: (() => Promise<boolean>)[] = [
  () => ticketsService.clearAllV3TicketCaches(),
  () => vouchersService.clearAllV3VoucherCaches(),
];

/** Never rejects. Returns false if something couldn't be deleted. */
export async function clearOfflineCopies(): Promise<boolean> {
  return (await Promise.all(OFFLINE_COPIES.map((clear) => clear()))).every(Boolean);
}

const TICKET_AND_VOUCHER_LISTS = ['v3_user_ticket_list', 'v3_voucher_list'];

/**
 * Lists in the plain store that stay after an expired session, for when the same user signs in
 * again.
 */
const PERSONAL_LISTS = [...TICKET_AND_VOUCHER_LISTS, '@user_cookie_consent'];

/** The open payments, which are stored for one visitor. */
export const deleteOpenPayments = () =>
  deleteEntries([STORAGE_KEYS.OPEN_CARD_PAYMENTS, STORAGE_KEYS.OPEN_BOOTH_PAYMENTS]);

/**
 * Runs clean-ups one after the other, and tells whether all succeeded. If one throws, the error is
 * logged and the next one runs. One that returns false has logged its error itself. Stops as soon as
 * they are no longer wanted.
 */
export async function runEach(
  steps: Record<string, () => unknown>,
  isWanted = () => true,
): Promise<boolean> {
  let allSucceeded = true;
  for (const [name, step] of Object.entries(steps)) {
    if (!isWanted()) return false;
    try {
      if ((await step()) === false) allSucceeded = false;
    } catch (error) {
      logError(`⚠️ [Session] ${name} failed (continuing):`, error);
      allSucceeded = false;
    }
  }
  return allSucceeded;
}

/**
 * If the phone has lost its secure store but not the plain one, nobody knows whose lists those are.
 * They are recorded as somebody else's, so that the sign-in deletes them.
 */
export async function disownStrayLists(): Promise<void> {
  if ((await storage.getItemAsync(STORAGE_KEYS.DATA_OWNER)) !== null) return;
  // If they can't be read, they may still be there.
  const lists = await AsyncStorage.multiGet(TICKET_AND_VOUCHER_LISTS).catch(() => undefined);
  if (lists?.every(([, list]) => list === null)) return;
  logError('[Session]', 'The session is lost:', 'the secure store is empty');
  await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, 'unknown');
}

/**
 * Deletes a former user's lists and codes. The entry with their id is only deleted if that
 * succeeded, so that the rest isn't shown to anybody else.
 */
export async function deleteFormerCopies(): Promise<void> {
  const isGone = await runEach({
    'Clearing the offline copies': clearOfflineCopies,
    'Clearing the personal lists': () => AsyncStorage.multiRemove(PERSONAL_LISTS),
  });
  if (!isGone) return;
  await runEach({
    'Forgetting the visitor': () => storage.deleteItemAsync(STORAGE_KEYS.DATA_OWNER),
  });
}

/** Deletes what a former user has left on the phone. */
async function sweepFormerVisitor(): Promise<void> {
  await runEach({
    'Forgetting the push token': () => pushNotificationService.forgetToken(),
    'Clearing the open payments': deleteOpenPayments,
  });
  await deleteFormerCopies();
}

interface Sweep {
  /**
   * Hand-offs belong to a session that is still stored. Without one, they are for the user who
   * signs in now.
   */
  withHandoffs: boolean;
  withPersonalLists: boolean;
}

/**
 * Deletes a user's data before the next one signs in. The cached CMS content stays, since it is the
 * same for all.
 */
export async function sweepVisitorData({ withHandoffs, withPersonalLists }: Sweep): Promise<void> {
  await runEach({
    'Clearing the stores': () => stateRegistry.clearAll(),
    'Clearing the query cache': () => queryClient.clear(),
    'Clearing what is stored': withPersonalLists ? sweepFormerVisitor : clearOfflineCopies,
    ...(withHandoffs && { 'Clearing the hand-offs': clearPendingHandoffKeys }),
  });
}
