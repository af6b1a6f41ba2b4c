/** Reports the height that the on-screen keyboard covers, 0 once it is gone. Returns the way out. */
export type WatchKeyboardHeight = (report: (height: number) => void) => () => void;
