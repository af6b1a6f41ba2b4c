export interface SystemQuestion {
  title: string;
  message: string;
  confirmText: string;
  cancelText: string;
}

/** The platform's own message boxes, for the few places that don't use the app's. */
export interface SystemDialog {
  tell(title: string, message?: string): void;
  /** True when the person confirmed; closing the box any other way is a no. */
  ask(question: SystemQuestion): Promise<boolean>;
}
