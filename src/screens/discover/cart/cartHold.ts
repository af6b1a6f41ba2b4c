import type { CartLine, DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import type { ConditionInputs } from '../../../services/payments/cardPrefix';
import { findPayment, forgetPayment } from '../../../services/payments/openPayments';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';

/** The buyer left the cart while it was changing: what was under way ends without a word. */
export class CartLeft extends Error {}

/**
 * The tickets that a cart holds, and the one place that decides when they are given back: always
 * when the buyer leaves, but never while money for them may have come in.
 */
export class CartHold {
  /** Under which the payment of the hold is known. A cart has one hold at a time. */
  readonly subject: string;
  private hasLeft = false;
  private isBeingPaid = false;
  private isReleased = false;
  private readonly buyer = currentSession();

  constructor(
    public purchase: DiscoverPurchase,
    private readonly conditionInputs: ConditionInputs | undefined,
  ) {
    this.subject = `cart ${purchase.order.ticketPaymentIntentId}`;
  }

  /** A sheet was opened for the hold, and no verdict has come since. */
  get isPaymentOpen(): boolean {
    return findPayment(this.subject) !== undefined;
  }

  get isPaid(): boolean {
    return findPayment(this.subject)?.paid !== undefined;
  }

  get isProcessing(): boolean {
    return findPayment(this.subject)?.isProcessing === true;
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
    forgetPayment(this.subject);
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
    const isUnpaid = !this.isPaid && !this.isProcessing && !this.isBeingPaid;
    if (this.hasLeft && isUnpaid && !this.isReleased && this.isBuyerPresent) void this.release();
  }
}
