import { DEVICE_KEY_CONFIG } from '../../config/constants';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { deviceKeys } from '../../platform/deviceKey';
import { storage } from '../../platform/storage';
import { errorFacts, logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';
import { deleteEntries } from '../session/storedSession';

const { KEY_ALIAS } = DEVICE_KEY_CONFIG;
const { DEVICE_KEY_STATUS, DEVICE_KEY_REGISTERED } = STORAGE_KEYS;

export type DeviceKeyFailure = 'DEVICE_TOO_OLD_NO_SECURE_ELEMENT' | 'KEY_GENERATION_FAILED';

/** The stored status of the device key. */
export interface DeviceKeyStatus {
  success: boolean;
  publicKey: string | null;
  keyAlias?: string;
  isHardwareBacked?: boolean;
  reason?: DeviceKeyFailure;
  error?: string;
  timestamp: number;
  platform: 'android';
}

export interface DeviceKeyRegistration {
  registered: true;
  fingerprint: string;
  timestamp: number;
}

export interface DeviceKeyInitResult {
  success: boolean;
  publicKey: string | null;
  /**
   * True if the key replaces a former one, which makes all tickets that were issued for that
   * invalid.
   */
  keyChanged: boolean;
  reason?: DeviceKeyFailure;
}

export interface DeviceKeyDiagnostics {
  hasKey: boolean;
  isRegistered: boolean;
  keyStatus: DeviceKeyStatus | null;
  registrationStatus: DeviceKeyRegistration | null;
  secureElementAvailable: boolean;
}

async function readEntry<T>(key: string): Promise<T | null> {
  const text = await storage.getItemAsync(key);
  const entry: unknown = text === null ? null : JSON.parse(text);
  return isRecord(entry) ? (entry as T) : null;
}

const writeEntry = (key: string, entry: object) =>
  storage.setItemAsync(key, JSON.stringify({ ...entry, timestamp: Date.now() }));

const writeStatus = (status: Omit<DeviceKeyStatus, 'timestamp' | 'platform'>) =>
  writeEntry(DEVICE_KEY_STATUS, { ...status, platform: 'android' });

const failure = (reason: DeviceKeyFailure): DeviceKeyInitResult => ({
  success: false,
  publicKey: null,
  keyChanged: false,
  reason,
});

async function storeFailure(reason: DeviceKeyFailure, details?: { error: string }) {
  try {
    await writeStatus({ success: false, publicKey: null, reason, ...details });
  } catch (error) {
    logError('[DeviceKeyService] Failed to store the key status:', error);
  }
  return failure(reason);
}

/**
 * Parses the stored status. An invalid one still means that there was a key, so its public key is
 * an empty string and not null.
 */
function parseStatus(text: string): Pick<DeviceKeyStatus, 'success' | 'publicKey'> {
  try {
    const status: unknown = JSON.parse(text);
    if (isRecord(status)) return status as unknown as DeviceKeyStatus;
  } catch {
    // Invalid JSON is treated like any other invalid status.
  }
  return { success: false, publicKey: '' };
}

/**
 * An error counts as a missing key, since making a new key is better than keeping an unusable one.
 */
const keyExists = () =>
  deviceKeys.keyExists(KEY_ALIAS).catch((error: unknown) => {
    console.warn('Failed to check native key existence:', errorFacts(error));
    return false;
  });

/**
 * Manages the key pair of this installation. The back end issues tickets for it, and only this
 * phone can sign with it, so a copied ticket isn't valid at the gate.
 */
export class DeviceKeyService {
  /**
   * Called when the key has been lost, before a new one is made, so that the QR payloads of the old
   * key can be deleted.
   */
  onKeyChanged: (() => Promise<unknown>) | undefined;
  private initialization: Promise<DeviceKeyInitResult> | undefined;
  /** The number of key pairs made since the start of the app. */
  private generatedPairs = 0;

  /** Makes a key pair if there is none. Never rejects. Parallel calls share one run. */
  initializeDeviceKey(): Promise<DeviceKeyInitResult> {
    this.initialization ??= this.initialize().finally(() => {
      this.initialization = undefined;
    });
    return this.initialization;
  }

  private async initialize(): Promise<DeviceKeyInitResult> {
    let stored: string | null;
    try {
      stored = await storage.getItemAsync(DEVICE_KEY_STATUS);
    } catch (error) {
      // The key may still be valid, and writing a new status would discard it.
      logError('[DeviceKeyService] Failed to read the key status:', error);
      return failure('KEY_GENERATION_FAILED');
    }
    try {
      const status = stored === null ? null : parseStatus(stored);
      const former = status?.publicKey ?? null;
      const exists = await keyExists();
      if (exists && status?.success === true && former !== null) {
        return { success: true, publicKey: former, keyChanged: false };
      }
      // This comes first, so that nothing issued for the former key shows, even if the next steps
      // fail.
      if (former !== null) await this.reportChange();
      if (!exists) await deleteEntries([DEVICE_KEY_STATUS, DEVICE_KEY_REGISTERED]);
      if (!(await deviceKeys.isSecureElementAvailable())) {
        return await storeFailure('DEVICE_TOO_OLD_NO_SECURE_ELEMENT');
      }
      const { publicKey, keyAlias, isHardwareBacked } = await deviceKeys.generateKeyPair(KEY_ALIAS);
      this.generatedPairs += 1;
      await writeStatus({ success: true, publicKey, keyAlias, isHardwareBacked });
      const keyChanged = former !== null && (publicKey !== former || !exists);
      return { success: true, publicKey, keyChanged };
    } catch (error) {
      logError('[DeviceKeyService] Failed to generate key:', error);
      return storeFailure('KEY_GENERATION_FAILED', {
        error: error instanceof Error ? error.message : 'Unknown error',
      });
    }
  }

  private async reportChange(): Promise<void> {
    try {
      await this.onKeyChanged?.();
    } catch (error) {
      console.warn('onKeyChanged callback failed:', errorFacts(error));
    }
  }

  /** Null if there is no status, or it can't be read. */
  async getKeyStatus(): Promise<DeviceKeyStatus | null> {
    try {
      return await readEntry<DeviceKeyStatus>(DEVICE_KEY_STATUS);
    } catch (error) {
      logError('[DeviceKeyService] Failed to get key status:', error);
      return null;
    }
  }

  async getPublicKey(): Promise<string | null> {
    return (await this.getKeyStatus())?.publicKey ?? null;
  }

  async hasDeviceKey(): Promise<boolean> {
    const status = await this.getKeyStatus();
    if (status?.success !== true) return false;
    return deviceKeys.keyExists(KEY_ALIAS).catch(() => true);
  }

  /** Signs a string. If the key has been lost, a new one is made and signing is retried once. */
  async signData(text: string): Promise<string> {
    const pairs = this.generatedPairs;
    try {
      return await this.sign(text);
    } catch (error) {
      logError('[DeviceKeyService] Failed to sign data:', error);
      try {
        if (await this.hasNewKey(pairs)) return await this.sign(text);
      } catch (recoveryError) {
        logError('Self-healing recovery failed:', recoveryError);
      }
      throw error;
    }
  }

  private async sign(text: string): Promise<string> {
    if ((await this.getKeyStatus())?.success !== true) {
      throw new Error('No device key available. Call initializeDeviceKey() first.');
    }
    const { signature } = await deviceKeys.sign(text, KEY_ALIAS);
    return signature.replace(/\s/g, '');
  }

  /**
   * Whether there is a newer key than the one that failed. If the key is missing, a new one is
   * made.
   */
  private async hasNewKey(pairs: number): Promise<boolean> {
    if (!this.initialization && (await deviceKeys.keyExists(KEY_ALIAS))) {
      return this.generatedPairs > pairs;
    }
    const { success, reason } = await this.initializeDeviceKey();
    if (!success) logError('Key regeneration failed:', reason);
    return success;
  }

  async markAsRegistered(fingerprint: string): Promise<void> {
    await writeEntry(DEVICE_KEY_REGISTERED, { registered: true, fingerprint });
  }

  async getRegistrationStatus(): Promise<DeviceKeyRegistration | null> {
    return readEntry<DeviceKeyRegistration>(DEVICE_KEY_REGISTERED).catch(() => null);
  }

  async isRegistered(): Promise<boolean> {
    return (await this.getRegistrationStatus())?.registered ?? false;
  }

  async invalidateDeviceKey(): Promise<boolean> {
    try {
      const isDeleted = await deviceKeys.deleteKey(KEY_ALIAS);
      await deleteEntries([DEVICE_KEY_STATUS, DEVICE_KEY_REGISTERED]);
      return isDeleted;
    } catch (error) {
      logError('Failed to invalidate key:', error);
      return false;
    }
  }

  async getDiagnostics(): Promise<DeviceKeyDiagnostics> {
    const [hasKey, isRegistered, keyStatus, registrationStatus, secureElementAvailable] =
      await Promise.all([
        this.hasDeviceKey(),
        this.isRegistered(),
        this.getKeyStatus(),
        this.getRegistrationStatus(),
        deviceKeys.isSecureElementAvailable(),
      ]);
    return { hasKey, isRegistered, keyStatus, registrationStatus, secureElementAvailable };
  }
}

export const deviceKeyService = new DeviceKeyService();
