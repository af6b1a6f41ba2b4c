import AsyncStorage from '@react-native-async-storage/async-storage';
import * as Application from 'expo-application';

import { getExpectedBundleId } from '../../config/applicationId';
import { API_CONFIG } from '../../config/constants';
import { ENV } from '../../config/env';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { clearAllAuthData } from './authData';

/**
 * Identifies the build that last ran on this phone. A build for another environment or back end can
 * be installed over it, where the stored session isn't valid.
 */
interface EnvironmentFingerprint {
  app_environment: string;
  app_bff_url: string;
  app_bundle_id: string | null;
}

type Marker = keyof EnvironmentFingerprint;

const MARKERS: Marker[] = ['app_environment', 'app_bff_url', 'app_bundle_id'];

export const getCurrentEnvironment = (): string => ENV.ENVIRONMENT;

export const getCurrentBffUrl = (): string => API_CONFIG.BFF_API_URL;

export const getCurrentBundleId = (): string | null => Application.applicationId;

/** The origin of a URL; any other text only loses its trailing slashes. */
export function normalizeBffFingerprint(address: string): string {
  try {
    const { origin } = new URL(address);
    if (origin !== 'null') return origin;
  } catch {
    // Not a valid URL.
  }
  return address.replace(/\/+$/, '');
}

/** Earlier versions kept the markers in the secure store. */
const readMarker = async (marker: Marker) =>
  (await cacheStorage.getItemAsync(marker)) ?? (await storage.getItemAsync(marker));

async function writeMarkers(fingerprint: EnvironmentFingerprint): Promise<void> {
  for (const marker of MARKERS) {
    const value = fingerprint[marker];
    if (value !== null) await cacheStorage.setItemAsync(marker, value);
  }
  await Promise.allSettled(MARKERS.map((marker) => storage.deleteItemAsync(marker)));
}

function currentFingerprint(): EnvironmentFingerprint {
  return {
    app_environment: getCurrentEnvironment(),
    app_bff_url: normalizeBffFingerprint(getCurrentBffUrl()),
    app_bundle_id: getCurrentBundleId(),
  };
}

/**
 * Whether the stored session is of this environment. A session of another one is deleted. If the
 * check fails, the session counts as valid.
 */
export async function validateEnvironment(verbose = false): Promise<boolean> {
  try {
    const running = currentFingerprint();
    const stored = {
      app_environment: await readMarker('app_environment'),
      app_bff_url: await readMarker('app_bff_url'),
      app_bundle_id: await readMarker('app_bundle_id'),
    };
    if (verbose) console.log('[EnvironmentValidation]', { running, stored });

    if (MARKERS.some((marker) => stored[marker] === null)) {
      await writeMarkers(running);
      return true;
    }

    const expectedId = getExpectedBundleId(running.app_environment);
    if (running.app_bundle_id !== null && running.app_bundle_id !== expectedId) {
      console.warn(
        '[EnvironmentValidation] Live bundle ID does not match expected for env (not wiping):',
        { running: running.app_bundle_id, expected: expectedId, env: running.app_environment },
      );
    }

    const storedUrl = normalizeBffFingerprint(stored.app_bff_url ?? '');
    const changes = MARKERS.filter((marker) => {
      const before = marker === 'app_bff_url' ? storedUrl : stored[marker];
      return running[marker] !== null && running[marker] !== before;
    });
    if (changes.length === 0) return true;

    for (const marker of changes) console.warn(`${marker}: ${stored[marker]} → ${running[marker]}`);
    await clearAllAuthData(`another build: ${changes.join()}`);
    await writeMarkers(running);
    return false;
  } catch (error) {
    logError('[EnvironmentValidation] Error validating environment:', error);
    return true;
  }
}

export async function getStoredEnvironment(): Promise<string | null> {
  try {
    return await readMarker('app_environment');
  } catch (error) {
    logError('Error getting stored environment:', error);
    return null;
  }
}

/** For the debug screen: logs whether the installed app is the one for this environment. */
export async function verifyBundleId(): Promise<void> {
  const running = getCurrentBundleId();
  const environment = getCurrentEnvironment();
  const expected = getExpectedBundleId(environment);
  console.log({ running, environment, expected, matches: running === expected });
  if (running !== expected) {
    console.warn('Bundle ID mismatch! This could cause cross-environment issues!');
  }
}

/** For the debug screen: logs the names and sizes of the stored entries, but no values. */
export async function debugAllStorage(): Promise<void> {
  const sizeOf = async (key: string) => (await storage.getItemAsync(key))?.length ?? 'none';
  try {
    console.log('=== COMPREHENSIVE STORAGE DEBUG ===');
    console.log('App:', {
      applicationId: getCurrentBundleId() ?? 'unknown',
      version: Application.nativeApplicationVersion ?? 'unknown',
      platform: 'android',
      environment: getCurrentEnvironment(),
    });
    console.log('Secure store:', {
      accessToken: await sizeOf(STORAGE_KEYS.ACCESS_TOKEN),
      refreshToken: await sizeOf(STORAGE_KEYS.REFRESH_TOKEN),
      user: (await sizeOf(STORAGE_KEYS.USER_DATA)) !== 'none',
      formerEnvironmentMarker: (await sizeOf('app_environment')) !== 'none',
    });
    const keys = await AsyncStorage.getAllKeys();
    const more = keys.length > 10 ? ` ... and ${keys.length - 10} more` : '';
    console.log(`Plain store: ${keys.length} keys: ${keys.slice(0, 10).join(', ')}${more}`);
    console.log(
      'Of a visitor:',
      keys.filter((key) => /user|auth|token/i.test(key)),
    );
    console.log('=== END STORAGE DEBUG ===');
  } catch (error) {
    logError('Error debugging storage:', error);
  }
}
