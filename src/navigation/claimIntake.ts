import { openTransferOffer } from '../routing/messageRoutes';
import { getCurrentRouteName } from '../routing/navigationRef';
import { showAutoclaimModal } from '../services/claim/autoclaimPresenter';
import type { UnknownRecord } from '../utils/record';
import { asText, textOf } from '../utils/text';

/** Handles links and push messages about tickets that were assigned or sent to the user. */

const textOrUndefined = (value: unknown) => asText(textOf(value));

function showNotice(read: (field: string) => unknown): void {
  showAutoclaimModal({
    ticketGuid: textOrUndefined(read('ticketGuid')),
    eventId: textOrUndefined(read('eventId')),
    notificationId: textOrUndefined(read('notificationId')),
    inboxId: textOrUndefined(read('inboxId')),
  });
}

/** Returns false if the link isn't about an auto-claim. */
export function handleAutoclaimLink(url: string): boolean {
  if (!url.includes('/tickets/autoclaim')) return false;
  try {
    const query = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1] ?? '');
    showNotice((field) => query.get(field));
    return true;
  } catch {
    console.warn('[RootNavigator] An auto-claim link could not be read');
    return false;
  }
}

/**
 * Returns false if the message is about neither an auto-claim nor a transfer. `params` are the
 * message's parsed parameters.
 */
export function handleClaimMessage(message: UnknownRecord, params: UnknownRecord): boolean {
  const { notificationType, notificationId, inboxId } = message;
  if (notificationType !== 'ticket-autoclaim') return openTransferOffer(message, params);
  const fields: UnknownRecord = { ...params, notificationId, inboxId };
  const isClaiming = ['TicketClaim', 'TransferAccept'].includes(getCurrentRouteName() ?? '');
  if (!isClaiming) showNotice((field) => fields[field]);
  return true;
}
