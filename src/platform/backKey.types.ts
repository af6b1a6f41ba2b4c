/** Hears the system's back key; `take` answers whether it used the press. Returns the way out. */
export type WatchBackKey = (take: () => boolean) => () => void;
