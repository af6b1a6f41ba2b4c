/** What the Play Store reports about how the app was installed. */
export interface InstallReferrer {
  installReferrer: string;
  referrerClickTimestampSeconds: number;
  installBeginTimestampSeconds: number;
  googlePlayInstant: boolean;
}

/** The service answered, but with an error. Any other failure means that it can't be reached. */
export class InstallReferrerError extends Error {
  constructor(
    readonly responseCode: number | null,
    message: string,
  ) {
    super(message);
    this.name = 'InstallReferrerError';
  }
}
