import { PUSH_NOTIFICATION_CONFIG } from '../../config/constants';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { push } from '../../platform/push';
import { storage } from '../../platform/storage';
import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { apiClient } from '../api/apiClient';
import { throwIfRefused } from '../api/envelope';
import { currentSession, hasDecidedSince, isCurrentSession } from '../session/storedSession';
import { userService } from '../user/userService';

const { REGISTER_ENDPOINT, UNREGISTER_ENDPOINT } = PUSH_NOTIFICATION_CONFIG;
const { FCM_TOKEN, FORMER_PUSH_TOKEN, PUSH_NOTIFICATION_PROMPTED } = STORAGE_KEYS;

export const FIREBASE_ENV = 'production';

/** The longest that anything waits for the deletion of a former user's push token. */
const DELETION_WAIT_MS = 3000;

export interface PushSyncResult {
  permissionGranted: boolean;
  /** True if a registration was sent, even if the back end didn't accept it. */
  tokenRegistered: boolean;
  /** Set if the user has just allowed notifications in the system's settings. */
  enabledFromSettings?: true;
}

const OFF: PushSyncResult = { permissionGranted: false, tokenRegistered: false };

export function isFirebaseConfigured(): boolean {
  try {
    return push.isConfigured();
  } catch {
    return false;
  }
}

async function attempt<T>(what: string, neutral: T, work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    logError(`[Push] Failed to ${what}:`, error);
    return neutral;
  }
}

const ifConfigured = <T>(what: string, neutral: T, work: () => Promise<T>): Promise<T> =>
  isFirebaseConfigured() ? attempt(what, neutral, work) : Promise.resolve(neutral);

/**
 * Registers this phone for push messages at the back end, depending on its token and permission. A
 * stored token means that the user wants messages on this phone. Only `forgetToken` rejects.
 */
export class PushNotificationService {
  private pendingSettingsEnable = false;
  private readonly registering = new Map<string, Promise<void>>();
  private deletion: Promise<boolean> | undefined;

  /** Called when the user is sent to the system's settings to allow notifications. */
  markPendingSettingsEnable(): void {
    this.pendingSettingsEnable = true;
  }

  requestPermission(): Promise<boolean> {
    return ifConfigured('ask for permission', false, async () => {
      return (await push.requestPermission()) === 'granted';
    });
  }

  checkPermissionStatus(): Promise<boolean> {
    return ifConfigured('check the permission', false, () => this.hasPermission());
  }

  isPermissionDenied(): Promise<boolean> {
    return ifConfigured('check the permission', false, async () => {
      return (await push.getPermission()) === 'denied';
    });
  }

  getFCMToken(): Promise<string | null> {
    const session = currentSession();
    return ifConfigured('get the token', null, async () =>
      (await this.requestPermission()) ? this.takeToken(session) : null,
    );
  }

  /** Shares a running registration of the same token. */
  registerTokenOnBackend(token: string): Promise<void> {
    const key = `${currentSession()} ${token}`;
    const registration =
      this.registering.get(key) ??
      this.sendRegistration(token).finally(() => this.registering.delete(key));
    this.registering.set(key, registration);
    return registration;
  }

  sendRegistration(fcmToken: string): Promise<void> {
    return attempt('register the token', undefined, async () => {
      throwIfRefused(await apiClient.post(REGISTER_ENDPOINT, { fcmToken, platform: 'android' }));
    });
  }

  subscribeToTokenRefresh(onToken: (token: string) => void): (() => void) | null {
    if (!isFirebaseConfigured()) return null;
    return push.watchToken((token) => void this.storeToken(token).then(() => onToken(token)));
  }

  /** A sign-out passes the access token, since it has already deleted the stored one. */
  unregisterToken(accessToken?: string): Promise<void> {
    const session = currentSession();
    return attempt('unregister the token', undefined, async () => {
      const fcmToken = await storage.getItemAsync(FCM_TOKEN);
      const answer = await apiClient.delete(UNREGISTER_ENDPOINT, {
        data: fcmToken === null ? undefined : { fcmToken },
        headers: accessToken === undefined ? {} : { Authorization: `Bearer ${accessToken}` },
      });
      throwIfRefused(answer);
      // If another user has signed in meanwhile, the stored token is theirs.
      if (!hasDecidedSince(session)) await storage.deleteItemAsync(FCM_TOKEN);
    });
  }

  /**
   * Ends the messages to a former user whose session couldn't unregister the phone, and deletes
   * their consent, which the next user doesn't inherit. Rejects if the secure store fails.
   */
  async forgetToken(): Promise<void> {
    if ((await storage.getItemAsync(FCM_TOKEN)) === null) return;
    if (isFirebaseConfigured()) await storage.setItemAsync(FORMER_PUSH_TOKEN, 'true');
    await storage.deleteItemAsync(FCM_TOKEN);
    await answerWithin(this.deleteFormerToken(), DELETION_WAIT_MS);
  }

  /**
   * Deletes a former user's token at the provider, if that is still due. Returns false if it failed,
   * as it does without a network: the next start or registration then repeats it.
   */
  deleteFormerToken(): Promise<boolean> {
    this.deletion ??= ifConfigured('delete the token', false, async () => {
      if ((await storage.getItemAsync(FORMER_PUSH_TOKEN)) === null) return true;
      await push.deleteToken();
      await storage.deleteItemAsync(FORMER_PUSH_TOKEN);
      return true;
    }).finally(() => {
      this.deletion = undefined;
    });
    return this.deletion;
  }

  syncPushToken(): Promise<PushSyncResult> {
    const session = currentSession();
    return ifConfigured('synchronise the token', OFF, async () => {
      const isOptedIn = (await this.getStoredToken()) !== null;
      if (!isOptedIn && !this.pendingSettingsEnable) return OFF;
      if (!(await this.hasPermission())) {
        if (isOptedIn && isCurrentSession(session)) await this.unregisterToken();
        return OFF;
      }
      if (!(await this.registerThisPhone(session))) return OFF;
      const on = { permissionGranted: true, tokenRegistered: true };
      if (isOptedIn) return on;
      this.pendingSettingsEnable = false;
      return { ...on, enabledFromSettings: true };
    });
  }

  /** Shows push messages that arrive in the foreground, and calls `onMessage` for each. */
  setupForegroundHandler(onMessage: () => void): (() => void) | null {
    if (!isFirebaseConfigured()) return null;
    return push.watchMessages((message) => {
      void attempt('show a message', undefined, () => push.showNotice(message)).then(onMessage);
    });
  }

  /**
   * Registers the phone again after a sign-in, without asking for permission. An account without an
   * opt-in setting counts as opted in.
   */
  async reconnectAfterLogin(notificationOptIn?: boolean): Promise<void> {
    if (notificationOptIn === false) return;
    const session = currentSession();
    await ifConfigured('register after the sign-in', undefined, async () => {
      if (await this.hasPermission()) await this.registerThisPhone(session);
    });
  }

  /** Asks for permission once per installation, whatever the answer was. */
  promptIfFirstTime(contactId: string): Promise<void> {
    const session = currentSession();
    return ifConfigured('ask for the first time', undefined, async () => {
      if ((await storage.getItemAsync(PUSH_NOTIFICATION_PROMPTED)) !== null) return;
      const isOptedIn = (await this.getStoredToken()) !== null;
      await storage.setItemAsync(PUSH_NOTIFICATION_PROMPTED, 'true');
      if (isOptedIn || !(await this.requestPermission())) return;
      if (await this.registerThisPhone(session)) {
        await userService.updateNotificationOptIn(contactId, true);
      }
    });
  }

  getStoredToken(): Promise<string | null> {
    return attempt('read the token', null, () => storage.getItemAsync(FCM_TOKEN));
  }

  storeToken(token: string): Promise<void> {
    return attempt('store the token', undefined, () => storage.setItemAsync(FCM_TOKEN, token));
  }

  private async hasPermission(): Promise<boolean> {
    return (await push.getPermission()) === 'granted';
  }

  /** Returns false if the session has ended meanwhile. */
  private async registerThisPhone(session: number): Promise<boolean> {
    const token = await this.takeToken(session);
    if (token === null) return false;
    await this.registerTokenOnBackend(token);
    return isCurrentSession(session);
  }

  /**
   * Gets and stores the phone's token. Returns null if the session has ended meanwhile. A former
   * user's token is deleted first, or their messages would still arrive.
   */
  private async takeToken(session: number): Promise<string | null> {
    const deletion = this.deleteFormerToken();
    const isSettled = (await answerWithin(deletion, DELETION_WAIT_MS)) !== undefined;
    const token = await push.getToken();
    if (!isCurrentSession(session)) return null;
    await this.storeToken(token);
    if (!isSettled) {
      // A deletion that ends later deletes this token too, so the phone needs the next one.
      void deletion.then((isDeleted) => (isDeleted ? this.syncPushToken() : OFF));
    }
    return token;
  }
}

export const pushNotificationService = new PushNotificationService();
