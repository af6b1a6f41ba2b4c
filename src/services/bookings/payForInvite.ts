import { genIdempotencyKey } from '../../utils/genIdempotencyKey';
import { asText } from '../../utils/text';
import { getApiErrorBody } from '../api/errors';
import { discoverService } from '../discover/discoverService';
import { isPaidOutcome } from '../discover/paymentStatus';
import { payForHeldTickets, type TicketPaymentEnd } from '../discover/ticketPayment';
import type { ConditionInputs } from '../payments/cardPrefix';
import {
  findPayment,
  forgetPayment,
  type PaymentPurpose,
  restorePayments,
} from '../payments/openPayments';
import { createPaymentSession, type PaymentSession } from '../payments/paymentSession';
import { stateRegistry } from '../session/stateRegistry';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { rsvpService } from './rsvpPaymentService';

export interface InvitePurchase {
  inviteId: string;
  quantity: number;
  conditionInputs: ConditionInputs;
  cardsOnly: boolean;
}

/**
 * "in_progress": an open payment blocks this one, because its status can't be read or because it is
 * for another quantity.
 */
export type InvitePaymentEnd = TicketPaymentEnd | 'in_progress';

interface InviteOrder {
  idempotencyKey: string;
  quantity: number;
  /** Missing until the back end has answered. */
  holdId?: string;
}

/** The orders without a known outcome, by invitation id. */
const orders = new Map<string, InviteOrder>();
stateRegistry.register('InviteOrders', async () => orders.clear());

/** The code of a refused checkout. It is in either of two fields. */
export function inviteRefusalCode(failure: unknown): string {
  const { error, code } = getApiErrorBody(failure);
  return asText(error) ?? asText(code) ?? '';
}

/**
 * Holds the tickets of an invitation and pays for them. An open payment is read first, and its
 * tickets are only released if it wasn't charged. Rejects if no payment could be created, or if the
 * sheet failed.
 */
export async function payForInvite(purchase: InvitePurchase): Promise<InvitePaymentEnd> {
  const { inviteId, quantity, conditionInputs, cardsOnly } = purchase;
  const subject = `invite ${inviteId}`;
  const buyer = currentSession();
  const purpose: PaymentPurpose & { kind: 'invitation' } = { kind: 'invitation' };

  async function release(): Promise<void> {
    const { holdId } = orders.get(inviteId) ?? {};
    orders.delete(inviteId);
    forgetPayment(subject);
    if (holdId !== undefined) await discoverService.cancelPurchase(holdId);
  }

  async function order(): Promise<PaymentSession> {
    // An order that was answered is only placed again if its payment has failed.
    if (orders.get(inviteId)?.holdId !== undefined) await release();
    const lost = orders.get(inviteId);
    const current: InviteOrder =
      lost?.quantity === quantity ? lost : { idempotencyKey: genIdempotencyKey(), quantity };
    orders.set(inviteId, current);
    const checkout = await rsvpService.startInviteCheckout(inviteId, conditionInputs, current);
    purpose.holdId = current.holdId = checkout.hold.ticketPaymentIntentId;
    return createPaymentSession({
      payment: checkout.payment,
      orderId: checkout.orderKey,
      currency: checkout.order.currency,
      amount: checkout.order.totalAmount,
      cardsOnly,
    });
  }

  await restorePayments();
  const begun = findPayment(subject)?.purpose;
  if (begun?.kind === 'invitation' && !orders.has(inviteId)) {
    // The app was restarted since the tickets were held.
    orders.set(inviteId, {
      idempotencyKey: genIdempotencyKey(),
      quantity,
      holdId: begun.holdId,
    });
  }

  try {
    const terms = { quantity, conditionInputs };
    const end = await payForHeldTickets({ subject, purpose, terms, order, onReplace: order });
    if (!isCurrentSession(buyer)) return end;
    if (end === 'processing') {
      const open = findPayment(subject);
      return open?.isRead === true && open.terms?.quantity === quantity ? end : 'in_progress';
    }
    if (isPaidOutcome(end)) orders.delete(inviteId);
    else await release();
    return end;
  } catch (failure) {
    // These end the order. After any other failure, the same one is sent again.
    const isOver = ['INVITE_ALREADY_PAID', 'CONDITION_FAILED'].includes(inviteRefusalCode(failure));
    if (isOver && isCurrentSession(buyer)) orders.delete(inviteId);
    throw failure;
  }
}
