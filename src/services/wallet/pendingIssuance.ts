/** How long the benefits tab waits for a queued voucher. */
const WATCH_MS = 25_000;

/** `baseline` is the number of vouchers that the benefits tab had at first. */
let pending: { markedAt: number; isAccepted: boolean; baseline?: number } | undefined;

/** Tells the benefits tab to look for the voucher of a code, which may still be queued. */
export const pendingIssuance = {
  /** `isAccepted` is false if the back end's answer was lost, so there may be no voucher. */
  mark(isAccepted = true): void {
    pending = { markedAt: Date.now(), isAccepted };
  },

  clear(): void {
    pending = undefined;
  },

  isActive(): boolean {
    if (pending && Date.now() - pending.markedAt > WATCH_MS) pending = undefined;
    return pending !== undefined;
  },

  /** Whether the tab can say that a voucher is being issued. */
  isAccepted: (): boolean => pendingIssuance.isActive() && pending?.isAccepted === true,

  setBaseline(count: number): void {
    if (pending) pending.baseline ??= count;
  },

  /** Returns true and ends the wait once there are more vouchers than at first. */
  settleIfLanded(count: number): boolean {
    const hasLanded = pendingIssuance.isActive() && count > (pending?.baseline ?? Infinity);
    if (hasLanded) pendingIssuance.clear();
    return hasLanded;
  },
};
