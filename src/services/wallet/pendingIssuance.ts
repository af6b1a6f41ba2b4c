/** How long the benefits tab waits for a queued voucher. */
const WATCH_MS = 25_000;

/** `baseline` is the number of vouchers that the benefits tab had at first. */
let pending: { markedAt: number; baseline?: number } | undefined;

/** Tells the benefits tab that a code was accepted whose voucher is still queued. */
export const pendingIssuance = {
  mark(): void {
    pending = { markedAt: Date.now() };
  },

  clear(): void {
    pending = undefined;
  },

  isActive(): boolean {
    if (pending && Date.now() - pending.markedAt > WATCH_MS) pending = undefined;
    return pending !== undefined;
  },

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
