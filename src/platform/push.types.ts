export type PushPermission = 'granted' | 'denied' | 'undetermined';

export type PushData = Record<string, unknown>;

export interface PushMessage {
  title: string;
  body: string;
  data: PushData;
}

type Unsubscribe = () => void;

/** Push messages, the app's own notices in the tray, and the count on its icon. */
export interface Push {
  /** Whether this build can get a token at all. */
  isConfigured(): boolean;
  getPermission(): Promise<PushPermission>;
  /** Asks the visitor, where the system still does. */
  requestPermission(): Promise<PushPermission>;
  getToken(): Promise<string>;
  watchToken(report: (token: string) => void): Unsubscribe;
  /** Messages that come while the app is in front. The system doesn't show those by itself. */
  watchMessages(report: (message: PushMessage) => void): Unsubscribe;
  /** Shows a notice of the app's own, a second from now. */
  showNotice(message: PushMessage): Promise<void>;
  /** From now on the app's own notices show with banner and sound while it is in front. */
  presentOwnNotices(): void;
  /** Reports each tap on a message or notice once: first the last that nobody was watching for. */
  watchTaps(report: (data: PushData) => void): Unsubscribe;
  setBadge(count: number): Promise<void>;
}
