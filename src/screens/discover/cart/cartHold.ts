import type { CartLine, DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import type { ConditionInputs } from '../../../services/payments/cardPrefix';
import { findPayment, forgetPayment } from '../../../services/payments/openPayments';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';

/** Thrown when the buyer has left the cart during a change. It is caught without an alert. */
export class CartLeft extends Error {}

/**
 * The held tickets of a cart. Only this class decides when they are released: always when the buyer
 * leaves, but never while a payment for them may have succeeded.
 */
export class CartHold {
  /** The key of the hold's payment in `openPayments`. A cart has one hold at a time. */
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

  /** True if a payment sheet was opened for the hold and the outcome is still unknown. */
  get isPaymentOpen(): boolean {
    return findPayment(this.subject) !== undefined;
  }

  get isPaid(): boolean {
    return findPayment(this.subject)?.paid !== undefined;
  }

  get isProcessing(): boolean {
    return findPayment(this.subject)?.isProcessing === true;
  }

  /**
   * False after a sign-out. Then no alerts are shown and no requests sent, as they would be in the
   * next user's name.
   */
  get isBuyerPresent(): boolean {
    return isCurrentSession(this.buyer);
  }

  get isAbandoned(): boolean {
    return this.hasLeft || !this.isBuyerPresent;
  }

  /** Stores the updated purchase, because the seats of a hold can change. */
  notePurchase(purchase: DiscoverPurchase): void {
    this.purchase = purchase;
  }

  /** Keeps the hold while `work` settles its payment, even if the buyer leaves meanwhile. */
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

  /** Takes a new hold. Release the former one first. */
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
