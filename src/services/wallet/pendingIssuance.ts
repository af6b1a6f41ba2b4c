/** How long the benefits tab looks out for a voucher that was still in the queue. */
const WATCH_MS = 25_000;

/** `baseline`: how many coupons the benefits tab saw first after the mark. */
let pending: { markedAt: number; baseline?: number } | undefined;

/** Says that a code was accepted and its voucher hasn't come yet. */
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

  /** True, and the end of the wait, once there are more coupons than at first. */
  settleIfLanded(count: number): boolean {
    const hasLanded = pendingIssuance.isActive() && count > (pending?.baseline ?? Infinity);
    if (hasLanded) pendingIssuance.clear();
    return hasLanded;
  },
};
