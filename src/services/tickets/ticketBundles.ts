import { readInstant } from '../../utils/instant';
import { isSlotBooking } from './ticketFilters';
import type { WalletTicket } from './ticketRecord';

/** The main ticket of a bundle, with the counts for its card. */
export interface CardTicket extends WalletTicket {
  /** The number of tickets in the bundle, including this one. */
  bundleCount: number;
  /** The number of tickets that can still be scanned. */
  scannableCount: number;
}

const isActive = ({ status }: WalletTicket) => status === 'active';

/**
 * The cards of the tickets tab: one per ticket, without those that belong to another ticket's
 * bundle.
 */
export function listCards(tickets: WalletTicket[]): CardTicket[] {
  const inWallet = tickets.filter((ticket) => !isSlotBooking(ticket) && !ticket.isRSVPEvent);
  const cameWith = new Map<string, WalletTicket[]>();
  for (const ticket of inWallet) {
    const { originTicketGuid: origin } = ticket;
    if (origin !== undefined) cameWith.set(origin, [...(cameWith.get(origin) ?? []), ticket]);
  }
  return inWallet
    .filter(({ originTicketGuid }) => originTicketGuid === undefined)
    .map((main) => {
      const visible = main.visibleSubTicketTypeIds;
      const others = (cameWith.get(main.ticketGuid) ?? []).filter(
        ({ ticketTypeId }) => visible.length === 0 || visible.includes(ticketTypeId),
      );
      const bundle = [main, ...others];
      return {
        ...main,
        bundleCount: bundle.length,
        scannableCount: bundle.filter(isActive).length,
      };
    });
}

const codeOf = (ticketTypeId: string) => ticketTypeId.trim().toUpperCase();

/** All tickets of a bundle, sorted by when they can be used. */
export function listBundle(main: WalletTicket, tickets: WalletTicket[]): WalletTicket[] {
  const visible = main.visibleSubTicketTypeIds.map(codeOf);
  const bundle = tickets.filter(
    ({ ticketGuid, originTicketGuid, ticketTypeId, rsvpBooking }) =>
      !rsvpBooking &&
      (ticketGuid === main.ticketGuid ||
        (originTicketGuid === main.ticketGuid &&
          (visible.length === 0 || visible.includes(codeOf(ticketTypeId))))),
  );
  return sortTicketsByRelevance(bundle, main.ticketGuid);
}

const timeOf = (instant: string | undefined) => readInstant(instant)?.getTime() ?? 0;

/**
 * Sorts the main ticket first if it is active, then active tickets, then those that aren't over,
 * and then by start time.
 */
export function sortTicketsByRelevance(tickets: WalletTicket[], mainGuid: string): WalletTicket[] {
  const now = Date.now();
  const ranked = tickets.map((ticket) => {
    const start = timeOf(ticket.eventDate);
    const isOver = Math.max(start, timeOf(ticket.slotEndDate)) < now;
    const isFirst = ticket.ticketGuid === mainGuid && isActive(ticket);
    return { ticket, ranks: [!isFirst, !isActive(ticket), isOver, start].map(Number) };
  });
  return ranked
    .sort((a, b) => {
      const place = a.ranks.findIndex((rank, index) => rank !== b.ranks[index]);
      return (a.ranks[place] ?? 0) - (b.ranks[place] ?? 0);
    })
    .map(({ ticket }) => ticket);
}
