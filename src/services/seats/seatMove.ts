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

/**
 * Moves one ticket to another seat. After an attempt without an answer, it checks the ticket before
 * it tells the user that the old seat is unchanged.
 */
export class SeatMove {
  /** The seats of attempts without an answer: the ticket may have been moved to any of them. */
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
      // Also checked after a refusal: an earlier attempt may have succeeded without an answer, and
      // be the reason for it.
      return this.unanswered.size === 0 ? failure : this.checkTicket(failure);
    }
  }

  private async checkTicket(failure: SeatChangeFailure): Promise<SeatMoveOutcome> {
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
