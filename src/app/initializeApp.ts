import Constants from 'expo-constants';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { loadFontsAsync } from '../platform/fonts';
import { paymentSheet } from '../platform/paymentSheet';
import { storage } from '../platform/storage';
import { sanityService } from '../services/content/sanityService';
import { deviceKeyService } from '../services/device/deviceKeyService';
import { settleFirstLaunch } from '../services/session/firstLaunch';
import { clearOfflineCopies } from '../services/session/visitorData';
import { logError } from '../utils/logError';

/** A new version may read stored content in another way than the one that stored it. */
async function dropCachesOfAnotherVersion(): Promise<void> {
  const running = Constants.expoConfig?.version ?? 'unknown';
  const stored = await storage.getItemAsync(STORAGE_KEYS.APP_VERSION);
  if (stored !== null && stored !== running) {
    await sanityService.clearAllCaches();
    queryClient.clear();
  }
  await storage.setItemAsync(STORAGE_KEYS.APP_VERSION, running);
}

const PAYMENT_FAILURE = '❌ [App] Failed to init Airwallex:';

/** The start doesn't wait for the provider's answer: nothing can be paid yet. */
async function preparePaymentSheet(): Promise<void> {
  paymentSheet?.initialise().catch((error) => logError(PAYMENT_FAILURE, error));
}

/** Without a key, tickets are fetched without being bound to this phone. */
async function prepareDeviceKey(): Promise<void> {
  deviceKeyService.onKeyChanged = clearOfflineCopies;
  await deviceKeyService.initializeDeviceKey();
}

/** In this order; each on its own, so that one that fails doesn't stop the others. */
const STEPS: { run: () => Promise<unknown>; failure: string }[] = [
  { run: loadFontsAsync, failure: 'Font loading failed:' },
  { run: dropCachesOfAnotherVersion, failure: '❌ [App] Error checking app version:' },
  { run: preparePaymentSheet, failure: PAYMENT_FAILURE },
  { run: settleFirstLaunch, failure: '❌ [App] Error checking deferred deep link:' },
  { run: prepareDeviceKey, failure: '❌ [App] Error initializing device key:' },
];

/** The one-time steps before anything is shown. Never fails. */
export async function initializeApp(): Promise<void> {
  for (const { run, failure } of STEPS) {
    try {
      await run();
    } catch (error) {
      logError(failure, error);
    }
  }
}
