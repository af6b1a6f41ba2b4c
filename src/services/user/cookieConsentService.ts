import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText, isFilled } from '../../utils/text';
import { userService } from './userService';

export interface CookieConsentRecord {
  accepted: boolean;
  /** When the choice was made, ISO 8601. */
  timestamp: string;
  devicePublicKey: string | null;
  /** Whose choice it is. Without it, it belongs to whoever signs in next. */
  contactId?: string;
}

const KEY = STORAGE_KEYS.PENDING_COOKIE_CONSENT;
const TAG = '[CookieConsentService]';

/** A choice about cookies that hasn't reached the visitor's account yet. */
export class CookieConsentService {
  /** Replaces an earlier choice. Rejects when the secure store does; nothing else here fails. */
  keepPendingConsent(record: CookieConsentRecord): Promise<void> {
    return storage.setItemAsync(KEY, JSON.stringify(record));
  }

  /** The pending choice, unless it is another contact's. */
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
    // A choice that was made meanwhile has yet to be sent.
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
