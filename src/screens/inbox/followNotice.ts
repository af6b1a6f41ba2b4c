import { openFromMessage, openTransferOffer, readMessageParams } from '../../routing/messageRoutes';
import { NOTICE_ROUTES } from '../../routing/outsideRoutes';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { resolveAutoclaimWalletTab } from '../../services/claim/autoclaimWalletTab';
import type { UnknownRecord } from '../../utils/record';
import { textOf } from '../../utils/text';

/**
 * Opens the screen that a notice links to, as a tap on its push message would, but without showing
 * the auto-claim dialog again.
 */
export async function followNotice(metadata: UnknownRecord, isWanted: () => boolean) {
  const { screen, notificationType } = metadata;
  const params = readMessageParams(metadata.params);
  if (openTransferOffer(metadata, params)) return;
  if (screen !== 'Wallet' || notificationType !== 'ticket-autoclaim') {
    return openFromMessage(screen, params, NOTICE_ROUTES);
  }

  const initialTab = await resolveAutoclaimWalletTab(textOf(params.eventId ?? metadata.eventId));
  void refreshHoldings('tickets');
  if (isWanted()) openFromMessage(screen, { ...params, initialTab });
}
