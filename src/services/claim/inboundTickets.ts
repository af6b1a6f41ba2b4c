import { isFilled } from '../../utils/text';
import type { WalletTicket } from '../tickets/ticketRecord';

type Claim = Pick<WalletTicket, 'id' | 'rawStatus' | 'intendedHolderSub'>;

/**
 * True for a pending ticket that was claimed before, which means that another person has sent it.
 */
export const isInboundP2pClaimTicket = ({ rawStatus, intendedHolderSub }: Claim): boolean =>
  rawStatus?.toLowerCase() === 'claimed' && isFilled(intendedHolderSub);

/**
 * The GUIDs of all tickets that another person has sent: those of the offers, and those that the
 * tickets' own fields reveal.
 */
export function mergeInboundGuids(tickets: Claim[], offerGuids: string[] = []): Set<string> {
  const sent = tickets.filter(isInboundP2pClaimTicket).map(({ id }) => id);
  return new Set([...offerGuids, ...sent.filter(isFilled)]);
}
