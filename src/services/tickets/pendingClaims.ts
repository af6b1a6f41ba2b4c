/*
 * Fetches the pending claims and turns them into wallet tickets. The event fields are first lifted
 * out of each claim's nested ticket type, because the content lookup works on flat items. Event
 * content and holders are then looked up side by side and merged into the claims before
 * `mapTickets` builds the tickets.
 */
import { asRecord, isRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { userService } from '../user/userService';
import { readClaimRows } from './ticketClaims';
import { bookingIdOf, lookUp, mapTickets, readTicketContent } from './ticketContent';
import { orTicketsError } from './ticketErrors';
import type { UserEventItem, WalletTicket } from './ticketRecord';

/**
 * Serves as filter, lookup key and key for reading the result, so the three can't drift apart.
 */
const holderOf = (item: UserEventItem) => textOf(item.intended_holder_sub);

async function fetchPendingClaims(): Promise<WalletTicket[]> {
  const list = readClaimRows(await apiClient.get('/api/ticket-claim/pending-claims'));
  const claims = list.filter(isRecord).map((claim) => {
    const { event_id, event_name, venue } = asRecord(claim.ticketType);
    const eventServiceId = textOf(event_id);
    return { ...claim, eventServiceId, eventTitle: event_name, eventLocation: venue };
  });
  const [content, holders] = await Promise.all([
    readTicketContent(claims),
    lookUp(
      claims.filter((claim) => holderOf(claim) !== ''),
      holderOf,
      (claim) => userService.getUserById(holderOf(claim)),
    ),
  ]);
  const described = claims.map((claim) => {
    // If no event is found, the title and place from the claim itself are used. A holder who
    // wasn't found leaves the name blank, and `trim` removes the space when one half of the name
    // is missing.
    const event = content.events.get(bookingIdOf(claim));
    const { firstName, lastName, email } = holders.get(holderOf(claim)) ?? {};
    return {
      ...claim,
      eventTitle: firstText(event?.title, textOf(claim.eventTitle)),
      eventLocation: firstText(event?.locationName, textOf(claim.eventLocation)),
      holderName: `${firstText(firstName)} ${firstText(lastName)}`.trim(),
      holderEmail: email,
    };
  });
  return mapTickets(described, content);
}

/** The tickets that haven't been claimed yet, each with its event and its intended holder. */
export const getPendingClaims = () =>
  orTicketsError('Failed to fetch the pending claims', fetchPendingClaims);
