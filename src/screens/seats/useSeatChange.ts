import { useEffect, useState } from 'react';

import { useLatestState } from '../../components/useLatestState';
import { useOneAtATime } from '../../components/useOneAtATime';
import type { TextKey } from '../../i18n/textKeys';
import type { ChartHandle } from '../../platform/SeatChart';
import {
  blockOfOptions,
  seatChangeBlock,
  type SeatChangeBlock,
  type SeatChangeOptions,
  type SeatChangeResult,
} from '../../services/seats/seatChange';
import { seatingService } from '../../services/seats/seatingService';
import { readSeatingErrorCode, type MapSeat } from '../../services/seats/seatMapReaders';
import { SeatMove } from '../../services/seats/seatMove';
import { useChart } from './useChart';

type Phase =
  | { name: 'loading' }
  | { name: 'picking'; options: SeatChangeOptions; move: SeatMove }
  | { name: 'blocked'; block: SeatChangeBlock }
  | { name: 'changed'; seat: MapSeat };

async function loadPhase(ticketGuid: string): Promise<Phase> {
  try {
    const options = await seatingService.getSeatChangeOptions(ticketGuid);
    const block = blockOfOptions(options);
    if (block) return { name: 'blocked', block };
    return { name: 'picking', options, move: new SeatMove(ticketGuid, options) };
  } catch (error) {
    return { name: 'blocked', block: seatChangeBlock(readSeatingErrorCode(error)) };
  }
}

/** The state of a seat change. Another ticket needs another `key`, to drop late answers. */
export function useSeatChange(ticketGuid: string, onChanged: (result: SeatChangeResult) => void) {
  const [phase, setPhase] = useState<Phase>({ name: 'loading' });
  const [pick, setPick, latestPick] = useLatestState<MapSeat | null>(null);
  const [isReviewing, setReviewing] = useState(false);
  const [errorKey, setErrorKey] = useState<TextKey>();
  const { isBusy, run } = useOneAtATime();
  const chart = useChart();

  useEffect(() => {
    if (ticketGuid !== '') void loadPhase(ticketGuid).then(setPhase);
  }, [ticketGuid]);

  async function confirm() {
    if (!pick || phase.name !== 'picking') return;
    setErrorKey(undefined);
    const outcome = await phase.move.to(pick.objectId);
    setReviewing(false);
    if (outcome.kind === 'changed') {
      setPhase({ name: 'changed', seat: outcome.result.newSeat ?? pick });
      onChanged(outcome.result);
    } else if (outcome.kind === 'blocked') {
      setPhase({ name: 'blocked', block: outcome });
    } else {
      setErrorKey(outcome.messageKey);
      if (!outcome.clearPick) return;
      setPick(null);
      chart.deselect(pick.objectId);
    }
  }

  return {
    phase,
    pick,
    isReviewing,
    setReviewing,
    errorKey,
    isBusy,
    categories: chart.categories,
    confirm: () => void run(confirm),
    mapEvents: {
      onRendered: (handle: ChartHandle) => {
        chart.keep(handle);
        void chart.loadCategories();
      },
      onSeatSelected: (seat: MapSeat) => {
        const former = latestPick();
        setPick(seat);
        setErrorKey(undefined);
        if (former && former.objectId !== seat.objectId) chart.deselect(former.objectId);
      },
      onSeatDeselected: ({ objectId }: MapSeat) => {
        if (latestPick()?.objectId === objectId) setPick(null);
      },
    },
  };
}

export type SeatChange = ReturnType<typeof useSeatChange>;
