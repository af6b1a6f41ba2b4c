/** Reports whether the phone has a network, now and at every change. Returns the way out. */
export type WatchNetwork = (report: (isOnline: boolean) => void) => () => void;
