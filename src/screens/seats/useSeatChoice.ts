import { useRef, useState } from 'react';

import { useIsMounted } from '../../components/useIsMounted';
import { useLatestState } from '../../components/useLatestState';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import type { ChartHandle } from '../../platform/SeatChart';
import { isRefusal } from '../../services/api/errors';
import type { DiscoverPurchase } from '../../services/discover/discoverPurchase';
import {
  applyChosenSeats,
  seatChoiceFailure,
  type CheckoutSeats,
  type SeatChoiceFailure,
} from '../../services/seats/checkoutSeats';
import { seatingService } from '../../services/seats/seatingService';
import {
  pickedSeatLabel,
  readSeatingErrorCode,
  readSeatingErrorLabels,
  type MapSeat,
} from '../../services/seats/seatMapReaders';
import {
  allSeatCategories,
  keptHeldSeats,
  pickSeat,
  seatCategoriesByTicketType,
  seatPickReady,
  seatsFitTickets,
  startSeatPick,
  unpickSeat,
  withHeldCategories,
  type CategoriesByTicketType,
  type SeatCategories,
} from '../../services/seats/seatPick';
import { useChart } from './useChart';

interface SeatChoiceInputs {
  purchase: DiscoverPurchase;
  seats: CheckoutSeats;
  holdExpired?: boolean;
  onSeatsChosen: (purchase: DiscoverPurchase) => void;
  onUnanswered?: () => void;
}

/** The state of a seat choice, from opening to closing the page. */
export function useSeatChoice({ purchase, seats, holdExpired, ...events }: SeatChoiceInputs) {
  const { t } = useTranslation();
  const chart = useChart();
  const [picks, setPicks, latestPicks] = useLatestState(startSeatPick(seats));
  /** The seat categories allowed for each ticket type. Undefined while loading; null if unknown. */
  const [byType, setByType] = useState<CategoriesByTicketType | null>();
  const [error, setError] = useState<string>();
  const [block, setBlock] = useState<SeatChoiceFailure>();
  const { isBusy, run } = useOneAtATime();
  const isPrepared = useRef(false);
  const isOpen = useIsMounted();

  const listsCategories = seats.categoryKeys.length > 0;
  const isPicking = listsCategories || Boolean(byType);
  const isReady = seatPickReady(picks);
  const fits = isReady && (!byType || seatsFitTickets(picks.selection, seats, byType));
  const canConfirm = isPicking && fits && !holdExpired;

  /** Derives the allowed seat categories of each ticket type from the held seats. */
  async function prepare() {
    const categories: SeatCategories = new Map();
    await Promise.all(
      seats.heldObjectIds.map(async (objectId) => {
        const key = await chart.findCategory(objectId);
        if (key !== undefined) categories.set(objectId, key);
      }),
    );
    await chart.loadCategories();
    setPicks(withHeldCategories(latestPicks(), categories));
    setByType(seatCategoriesByTicketType(seats, categories));
  }

  function remove(...objectIds: string[]) {
    setPicks(objectIds.reduce(unpickSeat, latestPicks()));
    chart.deselect(...objectIds);
  }

  function showFailure(cause: unknown) {
    const failure = seatChoiceFailure(readSeatingErrorCode(cause), readSeatingErrorLabels(cause));
    const { kind, messageKey, takenLabels = [] } = failure;
    if (kind !== 'retry') return setBlock(failure);
    // Without an answer, it is unknown which seats are held.
    if (messageKey === 'seating.errorSeatChoiceFailed' && !isRefusal(cause)) {
      events.onUnanswered?.();
      return setError(t('auth.errorMessages.connectionIssue'));
    }
    const taken = picks.selection.filter(({ objectId }) => takenLabels.includes(objectId));
    if (takenLabels.length > 0) remove(...takenLabels);
    setError([t(messageKey), ...taken.map(pickedSeatLabel)].join('\n'));
  }

  async function confirm() {
    if (!canConfirm) return;
    setError(undefined);
    try {
      const chosen = await seatingService.chooseCheckoutSeats(
        purchase.order.ticketPaymentIntentId,
        picks.selection.map(({ objectId }) => objectId),
      );
      if (isOpen()) events.onSeatsChosen(applyChosenSeats(purchase, chosen));
    } catch (cause) {
      showFailure(cause);
    }
  }

  function hint(): string | undefined {
    if (holdExpired) return t('seating.errorHoldExpired');
    if (!isPicking) return undefined;
    if (picks.selection.length < picks.max && picks.held.length === 0) {
      return t('seating.tapSeatsHint', { count: picks.max });
    }
    return isReady && !fits ? t('seating.seatsDontFit') : undefined;
  }

  return {
    phase: isPicking ? 'picking' : byType === undefined ? 'preparing' : 'unavailable',
    picks,
    hint: hint(),
    error,
    block,
    isBusy,
    canConfirm,
    categories: chart.categories,
    remove,
    confirm: () => void run(confirm),
    map: {
      interactive: isPicking,
      mySeats: keptHeldSeats(picks),
      availableCategories:
        byType && !listsCategories ? allSeatCategories(byType) : seats.categoryKeys,
      maxSelectedObjects: picks.max,
      onRendered: (handle: ChartHandle) => {
        chart.keep(handle);
        if (!isPrepared.current) void prepare();
        isPrepared.current = true;
      },
      onSeatSelected: (seat: MapSeat) => {
        const { state, evicted } = pickSeat(latestPicks(), seat);
        setError(undefined);
        setPicks(state);
        if (evicted !== null) chart.deselect(evicted);
      },
      onSeatDeselected: ({ objectId }: MapSeat) => setPicks(unpickSeat(latestPicks(), objectId)),
    },
  } as const;
}

export type SeatChoice = ReturnType<typeof useSeatChoice>;
