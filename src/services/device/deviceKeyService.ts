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

/** What the phone remembers of its key. */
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
  /** There was another key before: what was issued for it is worth nothing now. */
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

/** A status that can't be read tells at least that there was a key, if not which. */
function parseStatus(text: string): Pick<DeviceKeyStatus, 'success' | 'publicKey'> {
  try {
    const status: unknown = JSON.parse(text);
    if (isRecord(status)) return status as unknown as DeviceKeyStatus;
  } catch {
    // Told below, like a text that is no status.
  }
  return { success: false, publicKey: '' };
}

/** An existence that can't be found out counts as none: a new key serves, an unusable one doesn't. */
const keyExists = () =>
  deviceKeys.keyExists(KEY_ALIAS).catch((error: unknown) => {
    console.warn('Failed to check native key existence:', errorFacts(error));
    return false;
  });

/**
 * The key of this install. The back end issues tickets for it, and only this phone can sign with it,
 * so a copied ticket opens no gate.
 */
export class DeviceKeyService {
  /** Called when the key that payloads were issued for is gone, before there is another one. */
  onKeyChanged: (() => Promise<unknown>) | undefined;
  private initialization: Promise<DeviceKeyInitResult> | undefined;
  /** How many pairs this run of the app has made. */
  private pairs = 0;

  /** Keeps the key, or makes one where there is none. Never fails. Runs once for all who ask. */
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
      // The key may be as good as ever, and a status written now would be the end of it.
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
      // First of all: whatever happens to this run, nothing issued for the former key is shown.
      if (former !== null) await this.reportChange();
      if (!exists) await deleteEntries([DEVICE_KEY_STATUS, DEVICE_KEY_REGISTERED]);
      if (!(await deviceKeys.isSecureElementAvailable())) {
        return await storeFailure('DEVICE_TOO_OLD_NO_SECURE_ELEMENT');
      }
      const { publicKey, keyAlias, isHardwareBacked } = await deviceKeys.generateKeyPair(KEY_ALIAS);
      this.pairs += 1;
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

  /** Null when there is none, or none that can be read. */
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

  /** Signs a text. A key that the phone has lost is replaced, once a call. */
  async signData(text: string): Promise<string> {
    const pairs = this.pairs;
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

  /** Whether there is another key than the one that failed. One that is gone is replaced. */
  private async hasNewKey(pairs: number): Promise<boolean> {
    if (!this.initialization && (await deviceKeys.keyExists(KEY_ALIAS))) {
      return this.pairs > pairs;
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
