import { focusManager, onlineManager } from '@tanstack/react-query';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { getAppVersion } from '../platform/appVersion';
import { loadFontsAsync } from '../platform/fonts';
import { watchForeground } from '../platform/foreground';
import { watchNetwork } from '../platform/network';
import { paymentSheet } from '../platform/paymentSheet';
import { push } from '../platform/push';
import { storage } from '../platform/storage';
import { sanityService } from '../services/content/sanityService';
import { deviceKeyService } from '../services/device/deviceKeyService';
import { installReferrerTracker } from '../services/links/installReferrerTracker';
import { clearSelfieCache } from '../services/profile/selfieCache';
import {
  isFirebaseConfigured,
  pushNotificationService,
} from '../services/push/pushNotificationService';
import { settleFirstLaunch } from '../services/session/firstLaunch';
import { keepHandoff } from '../services/session/handoffs';
import { stateRegistry } from '../services/session/stateRegistry';
import { clearOfflineCopies } from '../services/session/visitorData';
import { logError } from '../utils/logError';

/** A new version may expect another format of the cached content. */
async function dropCachesOfAnotherVersion(): Promise<void> {
  const running = getAppVersion();
  const stored = await storage.getItemAsync(STORAGE_KEYS.APP_VERSION);
  if (stored === running) return;
  if (stored !== null) {
    await sanityService.clearAllCaches();
    queryClient.clear();
  }
  await storage.setItemAsync(STORAGE_KEYS.APP_VERSION, running);
}

const PAYMENT_FAILURE = '❌ [App] Failed to init Airwallex:';

/** Runs in the background: the start needn't wait for the payment provider. */
async function preparePaymentSheet(): Promise<void> {
  paymentSheet?.initialise().catch((error) => logError(PAYMENT_FAILURE, error));
}

const DEFERRED_LINK_FAILURE = '❌ [App] Error checking deferred deep link:';

async function keepClaimOfInstallation(): Promise<void> {
  const destination = await installReferrerTracker.trackInstallReferrer();
  const token = installReferrerTracker.extractClaimToken(destination ?? '');
  if (token !== null) await keepHandoff({ kind: 'claim', token });
}

/**
 * Runs in the background: the start needn't wait for the Play Store or the network. A claim link
 * that is found later is followed then.
 */
async function checkFirstLaunch(): Promise<void> {
  if (!(await settleFirstLaunch())) return;
  keepClaimOfInstallation().catch((error) => logError(DEFERRED_LINK_FAILURE, error));
}

async function preparePush(): Promise<void> {
  if (isFirebaseConfigured()) push.presentOwnNotices();
  else console.warn('[App] Push messages are not configured in this build');
  void pushNotificationService.deleteFormerToken();
}

/** Without a key, tickets are fetched without being bound to this phone. */
async function prepareDeviceKey(): Promise<void> {
  deviceKeyService.onKeyChanged = clearOfflineCopies;
  await deviceKeyService.initializeDeviceKey();
}

/** Tells the queries when the network returns, and when the user returns to the app. */
async function refetchOnReturn(): Promise<void> {
  onlineManager.setEventListener(watchNetwork);
  focusManager.setEventListener((onFocus) =>
    // That the user has left isn't reported, since it would pause the retries.
    watchForeground((isInFront) => {
      if (isInFront) onFocus();
    }),
  );
}

/** Registered here and not by a screen, since the files outlive the screen that wrote them. */
const sweepSelfiesAtSignOut = async () =>
  stateRegistry.register('SelfieCache', () => clearSelfieCache());

/** The steps run in this order. One that fails doesn't stop the others. */
const STEPS: { run: () => Promise<unknown>; failure: string }[] = [
  { run: loadFontsAsync, failure: 'Font loading failed:' },
  { run: dropCachesOfAnotherVersion, failure: '❌ [App] Error checking app version:' },
  { run: preparePaymentSheet, failure: PAYMENT_FAILURE },
  { run: checkFirstLaunch, failure: DEFERRED_LINK_FAILURE },
  { run: preparePush, failure: '❌ [App] Error preparing push messages:' },
  { run: prepareDeviceKey, failure: '❌ [App] Error initializing device key:' },
  { run: sweepSelfiesAtSignOut, failure: '❌ [App] Error registering the selfie cleanup:' },
  { run: refetchOnReturn, failure: '❌ [App] Error watching the network:' },
];

/** Runs the start-up steps, before anything is shown. Never rejects. */
export async function initializeApp(): Promise<void> {
  for (const { run, failure } of STEPS) {
    try {
      await run();
    } catch (error) {
      logError(failure, error);
    }
  }
}
