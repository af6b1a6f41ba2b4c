/*
 * Takes an invitation's payment from the press to the alert and the refetch of the wallet. `pay`
 * rejects unsuitable presses and marks the start, then `run` checks the card conditions, starts
 * the order as a mutation and acts on its outcome. The mutation's state is shared through the
 * query client, so a screen that is opened again can see a payment begun earlier.
 */
import { useMutation, useMutationState } from '@tanstack/react-query';
import { useRef, useState } from 'react';

import { useCardCheck } from '../../../components/payments/useCardCheck';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { payForInvite, type InvitePurchase } from '../../../services/bookings/payForInvite';
import { rsvpService } from '../../../services/bookings/rsvpPaymentService';
import { hasCardRule, type PurchaseCondition } from '../../../services/commerce/purchaseConditions';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { logError } from '../../../utils/logError';
import { type InviteOutcome, outcomeOfFailure, PAYMENT_OUTCOMES } from './inviteOutcomes';
import { quantityWithin } from './inviteQuantity';

export interface PayableInvite {
  paymentDue?: boolean;
  inviteId?: string;
  maxTicketsPerGuest?: number | null;
  purchaseConditions?: PurchaseCondition[];
}

/** Pays for the tickets, and returns what follows. Never rejects. */
async function payOrder(purchase: InvitePurchase): Promise<InviteOutcome> {
  try {
    return PAYMENT_OUTCOMES[await payForInvite(purchase)];
  } catch (failure) {
    logError('[InvitePayment]', 'The payment did not get through', failure);
    return outcomeOfFailure(failure);
  }
}

/**
 * The mutation and the filter below must use the same key, or a payment would not be found after
 * the screen is reopened.
 */
const mutationKey = ['invite-payment'];

/**
 * Pays invitations, one at a time. If the screen closes, the payment continues and its alert still
 * shows. The screen must render `modal`.
 */
export function useInvitePayment() {
  const { check, modal } = useCardCheck();
  // Covers the time before the mutation starts, while the conditions are fetched and checked.
  const [startedId, setStartedId] = useState<string | null>(null);
  // A ref, because a second tap can arrive before the state above is rendered.
  const isRunning = useRef(false);
  const { mutateAsync: startPayment } = useMutation({
    mutationKey,
    mutationFn: payOrder,
    retry: false,
  });
  // Includes a payment that was started before the screen was closed and opened again.
  const [runningId] = useMutationState({
    filters: { mutationKey, status: 'pending' },
    select: ({ state }) => (state.variables as InvitePurchase).inviteId,
  });

  // A function, so that the ref is read at the moment of the call and not at the last render.
  const isPaying = () => isRunning.current || runningId !== undefined;

  /** Resolves with true if the invitation is paid. */
  async function run(inviteId: string, known: PurchaseCondition[], quantity: number) {
    // Taken before the first wait, so that a change of session during any later step is noticed.
    const buyer = currentSession();
    const isBuyerPresent = () => isCurrentSession(buyer);
    // The latest conditions win. If the request fails or returns none, those that came with the
    // invitation apply.
    const latest = await rsvpService.getInviteConditions(inviteId).catch(() => []);
    const conditions = latest.length > 0 ? latest : known;
    const conditionInputs = await check({
      conditions,
      precheck: (typed) => rsvpService.precheckInvite(inviteId, typed, quantity),
      isWanted: isBuyerPresent,
    });
    // Null ends the attempt before any order is started, without an alert.
    if (conditionInputs === null) return false;

    const cardsOnly = hasCardRule(conditions);
    const outcome = await startPayment({ inviteId, quantity, conditionInputs, cardsOnly });
    const { refresh, tell, isPaid = false } = outcome;
    // The result belongs to the buyer who paid: after a change of session there is no alert, no
    // refetch and no `onPaid`.
    if (!isBuyerPresent()) return false;
    if (refresh === 'before') await refreshHoldings('tickets');
    tell();
    if (refresh === 'after') await refreshHoldings('tickets');
    return isPaid;
  }

  function pay(invite: PayableInvite, onPaid?: () => void, quantity = 1): void {
    const { paymentDue, inviteId = '', maxTicketsPerGuest, purchaseConditions = [] } = invite;
    // An ignored press does nothing at all, not even call `onPaid`. The guard must come before the
    // flag is set, as it reads that flag.
    if (paymentDue !== true || inviteId === '' || isPaying()) return;
    isRunning.current = true;
    setStartedId(inviteId);
    // The quantity is limited again here, whatever the caller passes. `finally` clears the marks
    // even if `run` throws; otherwise this mount could not pay again.
    void run(inviteId, purchaseConditions, quantityWithin(quantity, maxTicketsPerGuest))
      .then((isPaid) => isPaid && onPaid?.())
      .finally(() => {
        isRunning.current = false;
        setStartedId(null);
      });
  }

  return { pay, payingInviteId: startedId ?? runningId ?? null, isPaying, modal };
}
