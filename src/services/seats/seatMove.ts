import { isRefusal } from '../api/errors';
import { refreshHoldings } from '../api/refreshHoldings';
import {
  seatChangeFailure,
  type SeatChangeFailure,
  type SeatChangeOptions,
  type SeatChangeResult,
} from './seatChange';
import { seatingService } from './seatingService';
import { readSeatingErrorCode } from './seatMapReaders';

export type SeatMoveOutcome = { kind: 'changed'; result: SeatChangeResult } | SeatChangeFailure;

const UNKNOWN: SeatChangeFailure = {
  kind: 'retry',
  messageKey: 'auth.errorMessages.connectionIssue',
  clearPick: false,
};

/** The attempts to move one ticket. Nobody is told that the old seat stands before that is known. */
export class SeatMove {
  /** The seats that were asked for without an answer: each may be the ticket's by now. */
  private readonly unanswered = new Set<string>();

  constructor(
    private readonly ticketGuid: string,
    private readonly before: SeatChangeOptions,
  ) {}

  async to(objectId: string): Promise<SeatMoveOutcome> {
    try {
      const result = await seatingService.changeSeat(this.ticketGuid, objectId);
      return { kind: 'changed', result };
    } catch (error) {
      const failure = seatChangeFailure(readSeatingErrorCode(error));
      const isExplained = failure.messageKey !== 'seating.errorSeatChangeFailed';
      if (!isExplained && !isRefusal(error)) this.unanswered.add(objectId);
      // Also after a refusal: an earlier attempt that did arrive may be its very reason.
      return this.unanswered.size === 0 ? failure : this.findOut(failure);
    }
  }

  private async findOut(failure: SeatChangeFailure): Promise<SeatMoveOutcome> {
    const { ticketGuid } = this;
    void refreshHoldings('tickets');
    const now = await seatingService.getSeatChangeOptions(ticketGuid).catch(() => null);
    if (!now?.currentSeat) return UNKNOWN;

    const { currentSeat: newSeat, changesUsed, changesLeft } = now;
    if (!this.unanswered.has(newSeat.objectId)) return failure;
    const oldSeat = this.before.currentSeat;
    return { kind: 'changed', result: { ticketGuid, oldSeat, newSeat, changesUsed, changesLeft } };
  }
}
