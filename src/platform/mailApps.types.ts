export interface MailApp {
  id: string;
  title: string;
}

export interface MailApps {
  /** The installed mail apps; empty if the system can't list them. */
  list(): Promise<MailApp[]>;
  /** Opens the inbox of the given app, or of the default mail app. */
  openInbox(appId?: string): Promise<void>;
}
