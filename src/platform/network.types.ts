/**
 * Reports whether the phone is online, now and at every change. Returns the unsubscribe function.
 */
export type WatchNetwork = (report: (isOnline: boolean) => void) => () => void;
