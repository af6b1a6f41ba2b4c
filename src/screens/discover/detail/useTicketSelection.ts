import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { showCardNotEligible } from '../../../components/payments/cardAlerts';
import { useCardCheck } from '../../../components/payments/useCardCheck';
import {
  TICKET_PREFIX_FLOW,
  useForgetPrefixOnLeave,
} from '../../../components/payments/useForgetPrefixOnLeave';
import { useLatestState } from '../../../components/useLatestState';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { navigate } from '../../../routing/navigationRef';
import type { DiscoverFeedItem } from '../../../services/discover/discoverFeed';
import { discoverService } from '../../../services/discover/discoverService';
import {
  takeCardPrefixRejected,
  type ConditionInputs,
} from '../../../services/payments/cardPrefix';
import { isNewPurchase, watchPaidTickets } from '../cart/leftCarts';
import { readReservationError, type DiscoverPurchaseError } from './reservationError';
import {
  cartOf,
  quantityOf,
  withFirst,
  withOneLess,
  withOneMore,
  withoutTypes,
  type TicketSelection,
} from './selectionRules';
import { conditionsOf, describeLines, type ListedTicket } from './ticketOffer';

/** The selection of tickets, from the first tap until they are held and the cart opens. */
export function useTicketSelection(
  item: DiscoverFeedItem,
  tickets: ListedTicket[],
  eventCap: number | null,
) {
  const navigation = useNavigation();
  // Card checks are asynchronous, so their results are applied to the latest selection.
  const [selection, select, latest] = useLatestState<TicketSelection>({});
  /** Counts the decrements by type, which cancel an increment whose card check is running. */
  const decrements = useRef<Record<string, number>>({});
  const heldAnswers = useRef<ConditionInputs>({});
  const [error, setError] = useState<DiscoverPurchaseError | null>(null);
  const reservation = useOneAtATime();

  const { check, forget, modal } = useCardCheck(() => {
    heldAnswers.current = {};
  });
  useForgetPrefixOnLeave('DiscoverDetail', TICKET_PREFIX_FLOW, forget);
  const onFocus = useEffectEvent(() => {
    if (takeCardPrefixRejected()) forget();
  });
  useEffect(() => navigation.addListener('focus', () => onFocus()), [navigation]);

  const onPaid = useEffectEvent((ids: string[]) => select(withoutTypes(latest(), ids)));
  useEffect(() => watchPaidTickets((ids) => onPaid(ids)), []);

  const chosen = () => tickets.filter((ticket) => quantityOf(latest(), ticket) > 0);

  async function add(ticket: ListedTicket, rule: typeof withOneMore) {
    const before = decrements.current[ticket.id];
    const answers = await check({
      conditions: conditionsOf(ticket),
      answers: heldAnswers.current,
      precheck: (digits) =>
        discoverService.precheckPurchase([{ ticketTypeId: ticket.id, quantity: 1 }], digits),
      isWanted: () => decrements.current[ticket.id] === before,
    });
    if (answers === null) return;
    heldAnswers.current = answers;
    select(rule(latest(), ticket, eventCap));
  }

  function decrement(ticket: ListedTicket) {
    decrements.current[ticket.id] = (decrements.current[ticket.id] ?? 0) + 1;
    select(withOneLess(latest(), ticket));
  }

  async function reserve(conditionInputs: ConditionInputs) {
    const cart = cartOf(latest());
    // Ignores a second tap while the cart screen is opening.
    if (cart.length === 0 || !navigation.isFocused()) return;
    const lines = describeLines(chosen(), eventCap);
    try {
      if (!(await isNewPurchase(cart)) || !navigation.isFocused()) return;
      const purchase = await discoverService.startPurchase({ cart, conditionInputs });
      if (navigation.isFocused()) {
        const eventTitle = item.title ?? undefined;
        navigate('DiscoverCart', { purchase, eventTitle, ...lines, conditionInputs });
      } else {
        await discoverService.cancelPurchase(purchase.order.ticketPaymentIntentId);
      }
    } catch (failure) {
      if (!navigation.isFocused()) return;
      const reason = readReservationError(failure, tickets);
      if (reason !== 'cardRefused') return setError(reason);
      forget();
      showCardNotEligible();
    }
  }

  async function checkout() {
    const answers = await check({
      conditions: chosen().flatMap(conditionsOf),
      answers: heldAnswers.current,
      precheck: (digits) => discoverService.precheckPurchase(cartOf(latest()), digits),
      onlyIfUnanswered: true,
    });
    if (answers === null) return;
    heldAnswers.current = answers;
    await reservation.run(() => reserve(answers));
  }

  return {
    selection,
    addFirst: (ticket: ListedTicket) => void add(ticket, withFirst),
    increment: (ticket: ListedTicket) => void add(ticket, withOneMore),
    decrement,
    checkout: () => void checkout(),
    isReserving: reservation.isBusy,
    error,
    clearError: () => setError(null),
    cardDialog: modal,
  };
}
