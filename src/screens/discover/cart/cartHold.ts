import type { CartLine, DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import type { ConditionInputs } from '../../../services/payments/cardPrefix';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';

/** The buyer left the cart while it was changing: what was under way ends without a word. */
export class CartLeft extends Error {}

/**
 * The tickets that a cart holds, and the one place that decides when they are given back: always
 * when the buyer leaves, but never while money for them may have come in.
 */
export class CartHold {
  private hasLeft = false;
  /** "processing" stays for as long as the hold does: the money can come in at any time. */
  private payment: 'none' | 'processing' | 'paid' = 'none';
  private isBeingPaid = false;
  private isReleased = false;
  private readonly buyer = currentSession();

  constructor(
    public purchase: DiscoverPurchase,
    private readonly conditionInputs: ConditionInputs | undefined,
  ) {}

  get isProcessing(): boolean {
    return this.payment === 'processing';
  }

  /** False after a sign-out: the next person is told nothing, and nothing is sent in their name. */
  get isBuyerPresent(): boolean {
    return isCurrentSession(this.buyer);
  }

  get isAbandoned(): boolean {
    return this.hasLeft || !this.isBuyerPresent;
  }

  /** The hold as it is now: its seats can change while it lasts. */
  notePurchase(purchase: DiscoverPurchase): void {
    this.purchase = purchase;
  }

  notePayment(payment: 'processing' | 'paid'): void {
    this.payment = payment;
  }

  /** Keeps the hold while `work` finds out about its payment, also if the buyer leaves meanwhile. */
  async whilePaying<Result>(work: () => Promise<Result>): Promise<Result> {
    this.isBeingPaid = true;
    try {
      return await work();
    } finally {
      this.isBeingPaid = false;
      this.releaseIfAbandoned();
    }
  }

  async release(): Promise<void> {
    this.isReleased = true;
    await discoverService.cancelPurchase(this.purchase.order.ticketPaymentIntentId);
  }

  /** Takes a new hold, after the former one was released. */
  async take(cart: CartLine[], discountCode?: string): Promise<DiscoverPurchase> {
    this.requireBuyer();
    const { conditionInputs } = this;
    this.purchase = await discoverService.startPurchase({ cart, discountCode, conditionInputs });
    this.payment = 'none';
    this.isReleased = false;
    this.releaseIfAbandoned();
    this.requireBuyer();
    return this.purchase;
  }

  requireBuyer(): void {
    if (this.isAbandoned) throw new CartLeft();
  }

  leave(): void {
    this.hasLeft = true;
    this.releaseIfAbandoned();
  }

  private releaseIfAbandoned(): void {
    const isUnpaid = this.payment === 'none' && !this.isBeingPaid;
    if (this.hasLeft && isUnpaid && !this.isReleased && this.isBuyerPresent) void this.release();
  }
}
