import { useRef, useState } from 'react';

import { useCardCheck } from '../../../components/payments/useCardCheck';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { rsvpService } from '../../../services/bookings/rsvpPaymentService';
import { hasCardRule, type PurchaseCondition } from '../../../services/commerce/purchaseConditions';
import { discoverService } from '../../../services/discover/discoverService';
import { payForTickets } from '../../../services/discover/ticketPayment';
import type { ConditionInputs } from '../../../services/payments/cardPrefix';
import { createPaymentSession } from '../../../services/payments/paymentSession';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { genIdempotencyKey } from '../../../utils/genIdempotencyKey';
import { logError } from '../../../utils/logError';
import { type InviteOutcome, outcomeOfFailure, PAYMENT_OUTCOMES } from './inviteOutcomes';
import { quantityWithin } from './inviteQuantity';

export interface PayableInvite {
  paymentDue?: boolean;
  inviteId?: string;
  maxTicketsPerGuest?: number | null;
  purchaseConditions?: PurchaseCondition[];
}

interface InviteOrder {
  inviteId: string;
  quantity: number;
  answers: ConditionInputs;
  cardsOnly: boolean;
}

/** By invitation id: the idempotency key of an order whose outcome isn't known yet. */
type OrderKeys = Map<string, { key: string; quantity: number }>;

function keyFor(keys: OrderKeys, { inviteId, quantity }: InviteOrder): string {
  const kept = keys.get(inviteId);
  const key = kept?.quantity === quantity ? kept.key : genIdempotencyKey();
  keys.set(inviteId, { key, quantity });
  return key;
}

/** Runs the checkout and the payment until the outcome is confirmed. Never rejects. */
async function payOrder(order: InviteOrder, keys: OrderKeys, isBuyerPresent: () => boolean) {
  const { inviteId, quantity, answers, cardsOnly } = order;
  let holdId = '';

  async function start() {
    const options = { idempotencyKey: keyFor(keys, order), quantity };
    const checkout = await rsvpService.startInviteCheckout(inviteId, answers, options);
    holdId = checkout.hold.ticketPaymentIntentId;
    const { payment, orderKey: orderId } = checkout;
    const { currency, totalAmount: amount } = checkout.order;
    return createPaymentSession({ payment, orderId, currency, amount, cardsOnly });
  }
  async function release() {
    keys.delete(inviteId);
    if (isBuyerPresent()) await discoverService.cancelPurchase(holdId);
  }

  let outcome: InviteOutcome;
  try {
    const onReplace = () => release().then(start);
    outcome = PAYMENT_OUTCOMES[await payForTickets({ session: await start(), onReplace })];
  } catch (failure) {
    logError('[InvitePayment]', 'The payment did not get through', failure);
    outcome = outcomeOfFailure(failure);
  }
  if (outcome.order === 'release') await release();
  else if (outcome.order === 'drop') keys.delete(inviteId);
  return outcome;
}

/**
 * Pays invitations, one at a time. If the screen closes, the payment continues and its alert still
 * shows. The screen must render `modal`.
 */
export function useInvitePayment() {
  const { check, modal } = useCardCheck();
  const [keys] = useState<OrderKeys>(() => new Map());
  const [payingInviteId, setPayingInviteId] = useState<string | null>(null);
  // A ref, because a second tap can arrive before the state above is rendered.
  const isRunning = useRef(false);

  /** Resolves with true if the invitation is paid. */
  async function run(inviteId: string, known: PurchaseCondition[], quantity: number) {
    const buyer = currentSession();
    const isBuyerPresent = () => isCurrentSession(buyer);
    const latest = await rsvpService.getInviteConditions(inviteId).catch(() => []);
    const conditions = latest.length > 0 ? latest : known;
    const answers = await check({
      conditions,
      precheck: (typed) => rsvpService.precheckInvite(inviteId, typed, quantity),
      isWanted: isBuyerPresent,
    });
    if (answers === null) return false;

    const order = { inviteId, quantity, answers, cardsOnly: hasCardRule(conditions) };
    const { refresh, tell, isPaid = false } = await payOrder(order, keys, isBuyerPresent);
    if (!isBuyerPresent()) return false;
    if (refresh === 'before') await refreshHoldings('tickets');
    tell();
    if (refresh === 'after') await refreshHoldings('tickets');
    return isPaid;
  }

  function pay(invite: PayableInvite, onPaid?: () => void, quantity = 1): void {
    const { paymentDue, inviteId = '', maxTicketsPerGuest, purchaseConditions = [] } = invite;
    if (paymentDue !== true || inviteId === '' || isRunning.current) return;
    isRunning.current = true;
    setPayingInviteId(inviteId);
    void run(inviteId, purchaseConditions, quantityWithin(quantity, maxTicketsPerGuest))
      .then((isPaid) => isPaid && onPaid?.())
      .finally(() => {
        isRunning.current = false;
        setPayingInviteId(null);
      });
  }

  return { pay, payingInviteId, isPaying: () => isRunning.current, modal };
}
