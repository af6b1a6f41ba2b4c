import { asRecord, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { NoAnswerError } from '../api/errors';
import type { SellableItem } from '../commerce/commerce';
import { readPaymentIntent, type PaymentIntent } from '../payments/paymentSession';

export interface CartLine {
  ticketTypeId: string;
  quantity: number;
}

export interface OrderLine extends CartLine {
  unitPrice: number;
  /** The price after the line's discount. */
  chargedUnitPrice: number | null;
  discountPercent: number | null;
}

/** The CMS fields of a line's offer. */
export type LineOffer = Pick<
  SellableItem,
  'offerBadge' | 'showOfferBadge' | 'showStrikethrough' | 'compareAtPrice'
>;

/** Amounts are in major units. */
export interface DiscoverOrder {
  items: OrderLine[];
  currency: string;
  /** The time until which the tickets are held, if the phone can tell. */
  reservedUntil?: string;
  /** The id of the held tickets. */
  ticketPaymentIntentId: string;
  discountCode?: string;
  discountAmount: number;
  /** True if the discount only applies to some lines. */
  discountPartial: boolean;
  baseAmount: number;
  /** The subtotal at list prices. */
  listBaseAmount: number | null;
  serviceFeeRate: number | null;
  serviceFee: number;
  totalAmount: number;
}

/**
 * A purchase whose tickets are held. The other fields of the answer, such as the seats, are kept
 * unchanged.
 */
export interface DiscoverPurchase extends UnknownRecord {
  orderKey: string;
  payment: PaymentIntent;
  order: DiscoverOrder;
}

const readLine = (row: UnknownRecord): OrderLine => ({
  ticketTypeId: textOf(row.ticketTypeId),
  quantity: numberOf(row.quantity) ?? 0,
  unitPrice: numberOf(row.unitPrice) ?? 0,
  chargedUnitPrice: numberOf(row.chargedUnitPrice),
  discountPercent: numberOf(row.discountPercent),
});

/**
 * The tickets have just been held. If their time seems to be over, the phone's clock is fast, and
 * only the back end knows the end.
 */
function readHoldEnd(value: unknown): string | undefined {
  const end = asText(value) ?? '';
  return Date.parse(end) > Date.now() ? end : undefined;
}

export function readOrder(value: unknown): DiscoverOrder {
  const order = asRecord(value);
  const totalAmount = numberOf(order.totalAmount);
  if (!Array.isArray(order.items) || totalAmount === null) throw new NoAnswerError();
  return {
    items: order.items.map(asRecord).map(readLine),
    currency: asText(order.currency) ?? 'HKD',
    reservedUntil: readHoldEnd(order.reservedUntil),
    ticketPaymentIntentId: textOf(order.ticketPaymentIntentId),
    discountCode: asText(order.discountCode),
    discountAmount: numberOf(order.discountAmount) ?? 0,
    discountPartial: order.discountPartial === true,
    baseAmount: numberOf(order.baseAmount) ?? 0,
    listBaseAmount: numberOf(order.listBaseAmount),
    serviceFeeRate: numberOf(order.serviceFeeRate),
    serviceFee: numberOf(order.serviceFee) ?? 0,
    totalAmount,
  };
}

export function readPurchase(payload: unknown): DiscoverPurchase {
  const purchase = asRecord(payload);
  return {
    ...purchase,
    orderKey: textOf(purchase.orderKey),
    payment: readPaymentIntent(purchase.payment),
    order: readOrder(purchase.order),
  };
}
