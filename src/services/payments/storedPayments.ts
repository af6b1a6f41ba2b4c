import type { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { personId } from '../session/sessionUser';
import { changeStoredSession, currentSession, isCurrentSession } from '../session/storedSession';
import { readStoredUser } from '../session/storedUser';

/**
 * Payments without a verdict are kept in the secure store, because many people close an app that
 * hangs, and Android ends it while a bank's app is in front. Whoever pays again after the restart
 * would otherwise pay twice. A sign-out deletes the entries.
 */
type Entry = (typeof STORAGE_KEYS)['OPEN_CARD_PAYMENTS' | 'OPEN_BOOTH_PAYMENTS'];

/**
 * Replaces what is stored, under the id of the signed-in visitor. Never rejects, since the payment
 * can be made without it.
 */
export async function storePayments(entry: Entry, payments: readonly object[]): Promise<void> {
  try {
    await changeStoredSession(currentSession(), async () => {
      const owner = personId(await readStoredUser());
      // After an expired session, the entry stays for when the same visitor signs in again.
      if (owner === '') return;
      if (payments.length === 0) await storage.deleteItemAsync(entry);
      else await storage.setItemAsync(entry, JSON.stringify({ owner, payments }));
    });
  } catch (error) {
    logError('[Payments]', 'Failed to store the open payments', error);
  }
}

function parse(text: string | null): UnknownRecord {
  try {
    return asRecord(JSON.parse(text ?? '{}'));
  } catch (error) {
    logError('[Payments]', 'The stored payments are not valid JSON', error);
    return {};
  }
}

/**
 * Empty if the payments are another visitor's. Rejects if the secure store can't be read: a payment
 * made then could be the second one, and storing it would delete the first.
 */
export async function readStoredPayments(entry: Entry): Promise<UnknownRecord[]> {
  const session = currentSession();
  try {
    const { owner, payments } = parse(await storage.getItemAsync(entry));
    const visitor = personId(await readStoredUser());
    const isOwn = visitor !== '' && owner === visitor && isCurrentSession(session);
    return isOwn ? recordsOf(payments) : [];
  } catch (error) {
    logError('[Payments]', 'Failed to read the open payments', error);
    // Without a message, the screens show their own words.
    throw new Error();
  }
}
