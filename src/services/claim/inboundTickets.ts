import { isFilled } from '../../utils/text';
import type { WalletTicket } from '../tickets/ticketRecord';

type Claim = Pick<WalletTicket, 'id' | 'rawStatus' | 'intendedHolderSub'>;

/** A ticket that waits to be claimed although somebody has claimed it before: that person sent it. */
export const isInboundP2pClaimTicket = ({ rawStatus, intendedHolderSub }: Claim): boolean =>
  rawStatus?.toLowerCase() === 'claimed' && isFilled(intendedHolderSub);

/** The GUIDs of offers, and of the tickets that show by themselves that somebody sent them. */
export function mergeInboundGuids(tickets: Claim[], offerGuids: string[] = []): Set<string> {
  const sent = tickets.filter(isInboundP2pClaimTicket).map(({ id }) => id);
  return new Set([...offerGuids, ...sent.filter(isFilled)]);
}
