import { ENV } from '../config/env';
import { asRecord } from '../utils/record';
import { takeLaunchParameter } from './incomingLinks.web';
import type { Push, PushData, PushMessage, PushPermission } from './push.types';

/**
 * A browser gets no messages of the phones' push service, so they can be simulated against the
 * sandbox. The page takes the events "push-message" and "push-tap", with a message or its data as
 * their `detail`, and "?push=" with the data as JSON opens the app like a tap.
 */

/** Asking always grants the permission, unless a test has stored "denied" here. */
const PERMISSION_KEY = 'push_permission';

function readPermission(): PushPermission {
  const stored = sessionStorage.getItem(PERMISSION_KEY);
  return stored === 'granted' || stored === 'denied' ? stored : 'undetermined';
}

function watch<Detail>(name: string, report: (detail: Detail) => void) {
  const listener = (event: Event) => report((event as CustomEvent<Detail>).detail);
  if (ENV.IS_SANDBOX) window.addEventListener(name, listener);
  return () => window.removeEventListener(name, listener);
}

function takeLaunchTap(): PushData | undefined {
  const text = ENV.IS_SANDBOX ? takeLaunchParameter('push') : null;
  try {
    return text === null ? undefined : asRecord(JSON.parse(text));
  } catch {
    return undefined;
  }
}

export const push: Push = {
  isConfigured: () => ENV.IS_SANDBOX,
  getPermission: async () => readPermission(),
  async requestPermission() {
    if (readPermission() === 'undetermined') sessionStorage.setItem(PERMISSION_KEY, 'granted');
    return readPermission();
  },
  getToken: async () => 'sandbox-browser-token',
  deleteToken: async () => undefined,
  watchToken: () => () => undefined,
  watchMessages: (report) => watch<PushMessage>('push-message', report),
  showNotice: async () => undefined,
  presentOwnNotices: () => undefined,
  watchTaps(report) {
    const waiting = takeLaunchTap();
    if (waiting) report(waiting);
    return watch('push-tap', report);
  },
  setBadge: async () => undefined,
};
