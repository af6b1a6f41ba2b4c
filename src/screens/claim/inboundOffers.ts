import type { TransferOffer } from '../../services/claim/claimRecords';
import { mergeInboundGuids } from '../../services/claim/inboundTickets';
import { mapEventToTicket, type WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { displayLabel } from '../../utils/displayLabel';

/** The tickets to show, and which of them another user has sent. */
export interface InboundOffers {
  ordered: WalletTicket[];
  pendingGuids: Set<string>;
  offersByGuid: Map<string, TransferOffer>;
}

export type InboundPresentation =
  { kind: 'terminal'; status: string } | { kind: 'empty' } | ({ kind: 'ready' } & InboundOffers);

/** Builds a ticket from a transfer offer, for one that isn't among the pending claims. */
export function ticketFromOffer(offer: TransferOffer): WalletTicket {
  const { ticketGuid, ticketNumber, isB2b, eventId } = offer;
  const name = displayLabel(offer.ticketTypeName);
  return {
    ...mapEventToTicket({ ticketGuid, humanReadableId: ticketNumber, is_b2b: isB2b, eventId }),
    eventTitle: name,
    ticketType: name,
    ticketTypeName: name,
    eventDate: '',
    showDateOnTicket: false,
  };
}

export const senderLabel = (offer: TransferOffer | undefined): string =>
  offer ? `${offer.sender.firstName} ${offer.sender.lastName}`.trim() : '';

/** The text key for why an offer can no longer be accepted. */
export function inboundTerminalCopyKey(status: string) {
  if (status === 'expired') return 'wallet.transferOfferExpiredBody';
  if (status === 'withdrawn') return 'wallet.transferOfferWithdrawnBody';
  if (status === 'claimed') return 'wallet.transferOfferClaimedBody';
  return 'wallet.transferOfferUnavailableTitle';
}

/** The pending offers by ticket id, or undefined if the request fails. */
export async function readPendingOffers(): Promise<Map<string, TransferOffer> | undefined> {
  try {
    const offers = await ticketsService.listPendingTransferOffers();
    const pending = offers.filter(({ status }) => status === 'pending');
    return new Map(pending.map((offer) => [offer.ticketGuid, offer]));
  } catch {
    console.warn('[TicketClaimScreen] The transfer offers could not be read');
    return undefined;
  }
}

export const withRequestedFirst = (tickets: WalletTicket[], firstGuid: string | undefined) => [
  ...tickets.filter(({ id }) => id === firstGuid),
  ...tickets.filter(({ id }) => id !== firstGuid),
];

/** Finds the claimable tickets that others have sent; the requested one is first. Never rejects. */
export async function resolveInboundPresentation(
  claimable: WalletTicket[],
  inboundGuid: string | undefined,
): Promise<InboundPresentation> {
  const offers = await readPendingOffers();
  const offersByGuid = offers ?? new Map<string, TransferOffer>();
  const ordered = offers ? withRequestedFirst(claimable, inboundGuid) : [...claimable];

  if (offers && inboundGuid !== undefined && ordered[0]?.id !== inboundGuid) {
    const offer = await ticketsService.getTransferOffer(inboundGuid).catch(() => undefined);
    if (offer?.status !== 'pending') {
      return { kind: 'terminal', status: offer?.status ?? 'withdrawn' };
    }
    offersByGuid.set(offer.ticketGuid, offer);
    ordered.unshift(ticketFromOffer(offer));
  }
  if (ordered.length === 0) return { kind: 'empty' };
  const pendingGuids = mergeInboundGuids(claimable, [...offersByGuid.keys()]);
  return { kind: 'ready', ordered, pendingGuids, offersByGuid };
}
