/*
 * Decides which top-ups the list shows, with which status and in which order. It works on plain
 * data without any state: the top-ups are first filtered by kind and ticket, then given the status
 * for the selected ticket, and sorted last, because the order depends on that status.
 */
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import type { TopUp } from '../../services/topup/topUpRecord';
import { getPointsPackageAmount, isPointsTopUp } from '../../utils/topUpFees';

type Ticket = Pick<WalletTicket, 'ticketGuid' | 'ticketTypeId'>;
type Origin = TopUp['eligible_origin_tickets'][number];

interface ListScope {
  isPoints: boolean;
  /** The ticket to upgrade. */
  selectedTicket?: Ticket;
  /** The user's tickets that are being transferred to someone else. */
  leaving: Ticket[];
}

const STATUS_ORDER = ['AVAILABLE', 'CONFLICTING', 'MAX_ACQUIRED'];

/**
 * A status outside the order, such as UNAVAILABLE, gets rank 3 and goes last. The -1 of `indexOf`
 * alone would put it first.
 */
const rankOf = ({ status }: TopUp) =>
  STATUS_ORDER.includes(status) ? STATUS_ORDER.indexOf(status) : STATUS_ORDER.length;

/**
 * Another ticket of the same type matches too. The check for an empty type keeps tickets without a
 * type from matching each other.
 */
const isOrLike = (origin: Origin, { ticketGuid, ticketTypeId }: Ticket) =>
  origin.ticket_guid === ticketGuid ||
  (ticketTypeId !== '' && origin.tickettype_id === ticketTypeId);

/**
 * A top-up that names no origin tickets isn't bound to any and passes every test.
 */
const hasOrigin = ({ eligible_origin_tickets: origins }: TopUp, fits: (o: Origin) => boolean) =>
  origins.length === 0 || origins.some(fits);

/** The sorted list: available top-ups first, and points packages by size. */
export function listTopUps(
  topUps: TopUp[],
  { isPoints, selectedTicket, leaving }: ListScope,
): TopUp[] {
  // Larger packages come first within a rank. Upgrades all count as 0 and so keep their incoming
  // order there.
  const valueOf = (topUp: TopUp) => (isPoints ? (getPointsPackageAmount(topUp) ?? 0) : 0);
  return topUps
    .filter(
      (topUp) =>
        isPointsTopUp(topUp) === isPoints &&
        hasOrigin(topUp, (origin) => !leaving.some((ticket) => isOrLike(origin, ticket))) &&
        (!selectedTicket || hasOrigin(topUp, (origin) => isOrLike(origin, selectedTicket))),
    )
    .map((topUp) => {
      // The ticket's own status replaces the general one in a copy, so the given top-ups aren't
      // changed.
      const status = topUp.per_origin_ticket[selectedTicket?.ticketGuid ?? '']?.status;
      return status === undefined ? topUp : { ...topUp, status };
    })
    .sort((a, b) => (rankOf(a) === rankOf(b) ? valueOf(b) - valueOf(a) : rankOf(a) - rankOf(b)));
}
