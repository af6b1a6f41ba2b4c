import { path } from '../../utils/path';
import { apiClient } from '../api/apiClient';
import { unwrapOrThrow } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import { normalizeChosenSeats, type ChosenSeats } from './checkoutSeats';
import {
  normalizeSeatChangeOptions,
  normalizeSeatChangeResult,
  type SeatChangeOptions,
  type SeatChangeResult,
} from './seatChange';

/**
 * The seat requests. Errors aren't converted: `readSeatingErrorCode` and `readSeatingErrorLabels`
 * read them.
 */
export class SeatingService {
  /** Replaces the held seats with the given ones. */
  async chooseCheckoutSeats(holdId: string, objectLabels: string[]): Promise<ChosenSeats> {
    const url = path`/api/discover/reservations/${holdId}/seats`;
    const chosen = normalizeChosenSeats(unwrapOrThrow(await apiClient.post(url, { objectLabels })));
    // Without this error, the cart would still show the old seats, which may no longer be held.
    if (chosen.seats.length === 0) throw new NoAnswerError();
    return chosen;
  }

  async getSeatChangeOptions(ticketGuid: string): Promise<SeatChangeOptions> {
    const body = await apiClient.get(path`/api/tickets/${ticketGuid}/seat-change/options`);
    return normalizeSeatChangeOptions(unwrapOrThrow(body));
  }

  async changeSeat(ticketGuid: string, objectLabel: string): Promise<SeatChangeResult> {
    const body = await apiClient.post(path`/api/tickets/${ticketGuid}/seat-change`, {
      objectLabel,
    });
    return normalizeSeatChangeResult(unwrapOrThrow(body));
  }
}

export const seatingService = new SeatingService();
