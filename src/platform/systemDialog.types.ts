export interface SystemQuestion {
  title: string;
  message: string;
  confirmText: string;
  cancelText: string;
}

/** The platform's own dialogs, for the few places that don't use the app's. */
export interface SystemDialog {
  tell(title: string, message?: string): void;
  /** Resolves with true if the user confirms, and with false if they close it in any other way. */
  ask(question: SystemQuestion): Promise<boolean>;
}
