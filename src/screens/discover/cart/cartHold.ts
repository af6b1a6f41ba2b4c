import type { CartLine, DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { ticketPayment } from '../../../services/discover/ticketPayment';
import type { ConditionInputs } from '../../../services/payments/cardPrefix';
import {
  findPayment,
  forgetPayment,
  leavePayment,
  readOpenPayment,
} from '../../../services/payments/openPayments';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { finishLeftCart } from './leftCarts';

/** Thrown when the buyer has left the cart during a change. It is caught without an alert. */
export class CartLeft extends Error {}

/**
 * The held tickets of a cart. Only this class decides when they are released: always when the buyer
 * leaves, but never while a payment for them may have succeeded.
 */
export class CartHold {
  /** The key of the hold's payment in `openPayments`. A cart has one hold at a time. */
  readonly subject: string;
  /** True until a new hold is taken. The payment of a released one must not be made. */
  isReleased = false;
  private isSold = false;
  private hasLeft = false;
  private isBeingPaid = false;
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

  get ticketTypeIds(): string[] {
    return this.purchase.order.items.map(({ ticketTypeId }) => ticketTypeId);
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

  /** "free" means that nothing was charged, so the tickets can be released. */
  async readPayment(): Promise<'paid' | 'processing' | 'free'> {
    const payment = ticketPayment(this.subject);
    const status = await readOpenPayment(payment);
    if (status === undefined) return 'free';
    if (status === 'processing') return status;
    return payment.isPaid(status) ? 'paid' : 'free';
  }

  /** Stores the updated purchase, because the seats of a hold can change. */
  notePurchase(purchase: DiscoverPurchase): void {
    this.purchase = purchase;
  }

  /** Called when the cart gives way to the outcome of a successful payment. */
  noteSale(): void {
    this.isSold = true;
  }

  /** Keeps the hold while `work` settles its payment, even if the buyer leaves meanwhile. */
  async whilePaying<Result>(work: () => Promise<Result>): Promise<Result> {
    this.isBeingPaid = true;
    try {
      return await work();
    } finally {
      this.isBeingPaid = false;
      void this.releaseIfAbandoned();
    }
  }

  async release(): Promise<void> {
    if (this.isReleased) return;
    this.isReleased = true;
    forgetPayment(this.subject);
    await discoverService.cancelPurchase(this.purchase.order.ticketPaymentIntentId);
  }

  /** Takes a new hold. Release the former one first. */
  async take(cart: CartLine[], discountCode?: string): Promise<DiscoverPurchase> {
    this.requireBuyer();
    const { conditionInputs } = this;
    this.purchase = await discoverService.startPurchase({ cart, discountCode, conditionInputs });
    this.isReleased = false;
    void this.releaseIfAbandoned();
    this.requireBuyer();
    return this.purchase;
  }

  requireBuyer(): void {
    if (this.isAbandoned) throw new CartLeft();
  }

  leave(): void {
    if (this.isSold) return;
    this.hasLeft = true;
    // At once, since the payment may still be polled.
    leavePayment(this.subject);
    void this.releaseIfAbandoned();
  }

  private async releaseIfAbandoned(): Promise<void> {
    const isOver = () => this.hasLeft && !this.isBeingPaid && this.isBuyerPresent;
    const isFree = async () => isOver() && (await this.readPayment()) === 'free' && isOver();
    if (await isFree()) return this.release();
    const payment = findPayment(this.subject);
    if (!payment || !isOver()) return;
    await finishLeftCart(payment);
    // The payment may have failed meanwhile, or its status could be read at last.
    if (await isFree()) await this.release();
  }
}
