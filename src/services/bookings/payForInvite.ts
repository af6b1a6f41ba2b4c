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

type InvitePurpose = Extract<PaymentPurpose, { kind: 'invitation' }>;

/** The checkouts without an answer, by invitation id. They are sent again with the same key. */
const lostCheckouts = new Map<string, { idempotencyKey: string; quantity: number }>();
stateRegistry.register('LostInviteCheckouts', async () => lostCheckouts.clear());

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
  await restorePayments();
  if (!isCurrentSession(buyer)) return 'aborted';

  const begun = findPayment(subject)?.purpose;
  const purpose: InvitePurpose = begun?.kind === 'invitation' ? begun : { kind: 'invitation' };

  async function release(): Promise<void> {
    const { holdId } = purpose;
    purpose.holdId = undefined;
    forgetPayment(subject);
    if (holdId !== undefined) await discoverService.cancelPurchase(holdId);
  }

  async function order(): Promise<PaymentSession> {
    // The payment of a former order has failed, or its sheet has.
    await release();
    const lost = lostCheckouts.get(inviteId);
    const options =
      lost?.quantity === quantity ? lost : { idempotencyKey: genIdempotencyKey(), quantity };
    lostCheckouts.set(inviteId, options);
    const checkout = await rsvpService.startInviteCheckout(inviteId, conditionInputs, options);
    lostCheckouts.delete(inviteId);
    purpose.holdId = checkout.hold.ticketPaymentIntentId;
    return createPaymentSession({
      payment: checkout.payment,
      orderId: checkout.orderKey,
      currency: checkout.order.currency,
      amount: checkout.order.totalAmount,
      cardsOnly,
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
    if (!isPaidOutcome(end)) await release();
    return end;
  } catch (failure) {
    // After these answers, the next checkout is a new one.
    const isOver = ['INVITE_ALREADY_PAID', 'CONDITION_FAILED'].includes(inviteRefusalCode(failure));
    if (isOver && isCurrentSession(buyer)) lostCheckouts.delete(inviteId);
    throw failure;
  }
}
