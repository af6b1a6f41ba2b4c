export interface MailApp {
  id: string;
  title: string;
}

export interface MailApps {
  /** The installed mail apps; an empty list where the system doesn't tell. */
  list(): Promise<MailApp[]>;
  /** Opens the inbox of the given app, or of the default mail app. */
  openInbox(appId?: string): Promise<void>;
}
