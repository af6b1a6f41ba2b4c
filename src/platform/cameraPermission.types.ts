export interface CameraPermission {
  /** "ask": not granted, and the system may still ask. "blocked": only its settings can grant it. */
  status: 'unknown' | 'granted' | 'ask' | 'blocked';
  /** Shows the system's question. It never shows by itself. */
  request: () => void;
  /**
   * Opens the app's page in the system's settings. Returns false when that isn't possible; never
   * rejects.
   */
  openSettings: () => Promise<boolean>;
}
