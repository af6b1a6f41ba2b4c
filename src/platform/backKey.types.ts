/**
 * Listens to the system's back key. `take` returns true if it has handled the press, or else the
 * next listener is called. Returns the unsubscribe function.
 */
export type WatchBackKey = (take: () => boolean) => () => void;
