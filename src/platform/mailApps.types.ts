export interface MailApp {
  id: string;
  title: string;
}

export interface MailApps {
  /** The installed ones; none where they can't be told. */
  list(): Promise<MailApp[]>;
  /** Opens the inbox of that app, or of the one that the person uses for mail. */
  openInbox(appId?: string): Promise<void>;
}
