import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { openFromMessage, readMessageParams } from '../../routing/messageRoutes';
import { navigate, walletTabParams } from '../../routing/navigationRef';
import { resolveAutoclaimWalletTab } from '../../services/claim/autoclaimWalletTab';
import type { UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';

/** Goes where a notice leads, as a tap on its message would, but without announcing a ticket again. */
export async function followNotice(metadata: UnknownRecord, isWanted: () => boolean) {
  const { screen, notificationType } = metadata;
  const params = readMessageParams(metadata.params);

  if (screen === 'TransferAccept' || notificationType === 'ticket-transfer-offer') {
    const ticketGuid = asText(params.ticketGuid) ?? asText(metadata.ticketGuid);
    if (ticketGuid !== undefined) navigate('TicketClaim', { ticketGuid });
  } else if (screen === 'Wallet' && notificationType === 'ticket-autoclaim') {
    const eventId = asText(textOf(params.eventId ?? metadata.eventId));
    const tab = await resolveAutoclaimWalletTab(eventId);
    void queryClient.invalidateQueries({ queryKey: QUERY_KEYS.ticketsRoot });
    if (isWanted()) openFromMessage(screen, { ...params, ...walletTabParams(tab) });
  } else {
    openFromMessage(screen, params);
  }
}
