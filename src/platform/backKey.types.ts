/**
 * Listens to the system's back key. `take` returns true if it handled the press, and else the next
 * listener is asked. Returns the unsubscribe function.
 */
export type WatchBackKey = (take: () => boolean) => () => void;
