export type PushPermission = 'granted' | 'denied' | 'undetermined';

export type PushData = Record<string, unknown>;

export interface PushMessage {
  title: string;
  body: string;
  data: PushData;
}

type Unsubscribe = () => void;

/** Push messages, the app's local notifications, and the badge on its icon. */
export interface Push {
  /** Whether this build can get a push token at all. */
  isConfigured(): boolean;
  getPermission(): Promise<PushPermission>;
  /** Asks the user for the permission, unless the system no longer lets the app ask. */
  requestPermission(): Promise<PushPermission>;
  getToken(): Promise<string>;
  /** Messages to the token no longer arrive. `getToken` then returns a new one. */
  deleteToken(): Promise<void>;
  watchToken(report: (token: string) => void): Unsubscribe;
  /** Reports push messages that arrive in the foreground, where the system doesn't show them. */
  watchMessages(report: (message: PushMessage) => void): Unsubscribe;
  /** Posts a local notification, which shows a second later. */
  showNotice(message: PushMessage): Promise<void>;
  /**
   * Makes local notifications show a banner and play a sound while the app is in the foreground.
   */
  presentOwnNotices(): void;
  /**
   * Reports each tap on a notification once, beginning with the last one before anybody listened.
   */
  watchTaps(report: (data: PushData) => void): Unsubscribe;
  setBadge(count: number): Promise<void>;
}
