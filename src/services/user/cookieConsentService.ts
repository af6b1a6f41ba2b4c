import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText, isFilled } from '../../utils/text';
import { userService } from './userService';

export interface CookieConsentRecord {
  accepted: boolean;
  /** The time of the choice, as ISO 8601. */
  timestamp: string;
  devicePublicKey: string | null;
  /**
   * The contact who made the choice. If it is missing, the choice belongs to the next user who
   * signs in.
   */
  contactId?: string;
}

const KEY = STORAGE_KEYS.PENDING_COOKIE_CONSENT;
const TAG = '[CookieConsentService]';

/** Keeps a cookie choice until it has been sent to the user's account. */
export class CookieConsentService {
  /**
   * Replaces an earlier choice. Rejects if the secure store fails; the other methods never reject.
   */
  keepPendingConsent(record: CookieConsentRecord): Promise<void> {
    return storage.setItemAsync(KEY, JSON.stringify(record));
  }

  /** The pending choice, unless it belongs to another contact. */
  async readPendingConsent(contactId: string | undefined): Promise<CookieConsentRecord | null> {
    try {
      const stored = await storage.getItemAsync(KEY);
      if (!isFilled(stored)) return null;
      const fields = asRecord(JSON.parse(stored));
      const { accepted, timestamp } = fields;
      if (typeof accepted !== 'boolean' || !isFilled(timestamp)) {
        throw new Error('The stored consent holds no choice');
      }
      if ((asText(fields.contactId) ?? contactId) !== contactId) return null;
      return { accepted, timestamp, devicePublicKey: asText(fields.devicePublicKey) ?? null };
    } catch (error) {
      logError(TAG, 'Failed to read the pending consent', error);
      return null;
    }
  }

  async submitPendingConsent(contactId: string): Promise<void> {
    const record = await this.readPendingConsent(contactId);
    if (!record) return;
    try {
      await userService.updateRegistrationData(contactId, {
        cookieConsent: record.accepted,
        cookieConsentAt: record.timestamp,
        devicePublicKey: record.devicePublicKey,
      });
    } catch (error) {
      logError(TAG, 'Failed to submit the pending consent', error);
      return;
    }
    // If the user has changed the choice while the request ran, the new one must still be sent.
    const pending = await this.readPendingConsent(contactId);
    if (pending?.timestamp === record.timestamp) await this.clearPendingConsent();
  }

  async hasPendingConsent(): Promise<boolean> {
    return isFilled(await storage.getItemAsync(KEY).catch(() => null));
  }

  async clearPendingConsent(): Promise<void> {
    try {
      await storage.deleteItemAsync(KEY);
    } catch (error) {
      logError(TAG, 'Failed to delete the pending consent', error);
    }
  }
}

export const cookieConsentService = new CookieConsentService();
