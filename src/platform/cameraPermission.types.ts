export interface CameraPermission {
  /** "ask": not granted, and the system may still ask. "blocked": only its settings can grant it. */
  status: 'unknown' | 'granted' | 'ask' | 'blocked';
  /** Nothing asks before this is called. */
  request: () => void;
  /** False when they can't be opened. Never fails. */
  openSettings: () => Promise<boolean>;
}
