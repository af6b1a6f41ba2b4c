/*
 * Reads the purchase conditions of an invitation, has the buyer's card digits checked, and starts
 * the paid checkout, all through the back end's API. The answers to the conditions go out twice,
 * with the precheck and again with the checkout. The service keeps nothing between these calls, so
 * the caller passes the invitation's id and the answers each time.
 */
import { i18n } from '../../i18n/i18n';
import { genIdempotencyKey } from '../../utils/genIdempotencyKey';
import { path } from '../../utils/path';
import { asRecord, type UnknownRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrapOrThrow } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import { asPurchaseConditions, type PurchaseCondition } from '../commerce/purchaseConditions';
import type { ConditionInputs } from '../payments/cardPrefix';
import { type PaymentIntent, readPaymentIntent } from '../payments/paymentSession';

export interface InviteCheckout {
  payment: PaymentIntent;
  order: { currency: string; totalAmount: number };
  orderKey: string;
  /** The held tickets, for `discoverService.cancelPurchase`. */
  hold: { ticketPaymentIntentId: string };
}

interface CheckoutOptions {
  /** A repeated request with the same key gets the same order. */
  idempotencyKey?: string;
  customer?: UnknownRecord;
  quantity?: number;
}

function readCheckout(payload: unknown): InviteCheckout {
  const { payment, order, orderKey, hold } = asRecord(payload);
  const currency = textOf(asRecord(order).currency);
  const totalAmount = numberOf(asRecord(order).totalAmount);
  // Only null fails, so a total of 0 isn't refused here. The order key and the hold's id aren't
  // checked and can be empty text.
  if (currency === '' || totalAmount === null) throw new NoAnswerError();
  return {
    payment: readPaymentIntent(payment),
    order: { currency, totalAmount },
    orderKey: textOf(orderKey),
    hold: { ticketPaymentIntentId: textOf(asRecord(hold).ticketPaymentIntentId) },
  };
}

/** The back end defaults to one ticket. */
const quantityField = (quantity: number) => (quantity > 1 ? { quantity } : {});

/** The payment of invitations that have a price. Errors keep the back end's answer and code. */
export class RsvpService {
  /**
   * The default key is made anew for each call, so a caller that repeats a request must pass the
   * first key again to get the same order.
   */
  async startInviteCheckout(
    inviteId: string,
    conditionInputs: ConditionInputs = {},
    { idempotencyKey = genIdempotencyKey(), customer, quantity = 1 }: CheckoutOptions = {},
  ): Promise<InviteCheckout> {
    // Spreading false adds nothing, so empty inputs are left out. The language comes after the
    // customer's fields and replaces theirs: the customer's own if filled, then the app's, then
    // English.
    const body = await apiClient.post(path`/api/rsvp/invites/${inviteId}/checkout`, {
      ...(Object.keys(conditionInputs).length > 0 && { conditionInputs }),
      ...quantityField(quantity),
      idempotencyKey,
      customer: {
        ...customer,
        language: firstText(textOf(customer?.language), i18n.language, 'en'),
      },
    });
    return readCheckout(unwrapOrThrow(body));
  }

  async getInviteConditions(inviteId: string): Promise<PurchaseCondition[]> {
    const body = asRecord(await apiClient.get(path`/api/rsvp/invites/${inviteId}/conditions`));
    // The list can be at the top level or under `data`. An empty list at the top level counts as
    // found.
    return asPurchaseConditions(body.conditions ?? asRecord(body.data).conditions);
  }

  /** Rejects unless the card's digits are accepted. */
  async precheckInvite(
    inviteId: string,
    conditionInputs: ConditionInputs,
    quantity = 1,
  ): Promise<void> {
    // A quantity of 3 is sent as such; 1 sends no field.
    const request = { conditionInputs, ...quantityField(quantity) };
    throwIfRefused(await apiClient.post(path`/api/rsvp/invites/${inviteId}/precheck`, request));
  }
}

export const rsvpService = new RsvpService();
