import { openFromMessage, openTransferOffer, readMessageParams } from '../../routing/messageRoutes';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { resolveAutoclaimWalletTab } from '../../services/claim/autoclaimWalletTab';
import type { UnknownRecord } from '../../utils/record';
import { textOf } from '../../utils/text';

/** Goes where a notice leads, as a tap on its message would, but without announcing a ticket again. */
export async function followNotice(metadata: UnknownRecord, isWanted: () => boolean) {
  const { screen, notificationType } = metadata;
  const params = readMessageParams(metadata.params);
  if (openTransferOffer(metadata, params)) return;
  if (screen !== 'Wallet' || notificationType !== 'ticket-autoclaim') {
    return openFromMessage(screen, params);
  }

  const initialTab = await resolveAutoclaimWalletTab(textOf(params.eventId ?? metadata.eventId));
  void refreshHoldings('tickets');
  if (isWanted()) openFromMessage(screen, { ...params, initialTab });
}
