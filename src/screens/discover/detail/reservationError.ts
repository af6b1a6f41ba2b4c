import { numberOf } from '../../../services/api/answerFields';
import { getApiErrorBody } from '../../../services/api/errors';
import {
  findTicketType,
  type TicketTypeOnSale,
} from '../../../services/discover/ticketAvailability';
import { isConditionFailure } from '../../../services/payments/cardPrefix';
import { textOf } from '../../../utils/text';
import { refusalText } from '../refusalText';

/** Why the back end couldn't reserve the tickets. */
export type DiscoverPurchaseError =
  | { kind: 'soldOut' | 'notEnough'; ticketName?: string; available: number }
  | { kind: 'limit'; ticketName?: string; maxPerUser: number }
  | { kind: 'eventLimit'; maxTicketsPerPerson: number }
  | { kind: 'generic'; rawMessage?: string };

export function readReservationError(
  failure: unknown,
  types: TicketTypeOnSale[],
): DiscoverPurchaseError | 'cardRefused' {
  const body = getApiErrorBody(failure);
  const ticketName = findTicketType(types, textOf(body.tickettype_id))?.name;

  const maxTicketsPerPerson = numberOf(body.max_tickets_per_person);
  if (maxTicketsPerPerson !== null) return { kind: 'eventLimit', maxTicketsPerPerson };
  const maxPerUser = numberOf(body.max_per_user);
  if (maxPerUser !== null) return { kind: 'limit', ticketName, maxPerUser };
  const available = numberOf(body.available);
  if (available !== null) {
    return { kind: available > 0 ? 'notEnough' : 'soldOut', ticketName, available };
  }
  if (isConditionFailure(failure)) return 'cardRefused';
  return { kind: 'generic', rawMessage: refusalText(failure) };
}
