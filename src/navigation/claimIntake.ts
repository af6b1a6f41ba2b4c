import { openTransferOffer } from '../routing/messageRoutes';
import { getCurrentRouteName } from '../routing/navigationRef';
import { showAutoclaimModal } from '../services/claim/autoclaimPresenter';
import type { UnknownRecord } from '../utils/record';
import { asText, textOf } from '../utils/text';

/** Links and tapped messages that tell of a ticket which was placed or sent. */

const given = (value: unknown) => asText(textOf(value));

function announce(read: (field: string) => unknown): void {
  showAutoclaimModal({
    ticketGuid: given(read('ticketGuid')),
    eventId: given(read('eventId')),
    eventName: given(read('eventName')),
    notificationId: given(read('notificationId')),
    inboxId: given(read('inboxId')),
  });
}

/** Tells whether the link was one of an auto-claim. */
export function handleAutoclaimLink(url: string): boolean {
  if (!url.includes('/tickets/autoclaim')) return false;
  try {
    const query = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1] ?? '');
    announce((field) => query.get(field));
    return true;
  } catch {
    console.warn('[RootNavigator] An auto-claim link could not be read');
    return false;
  }
}

/** Tells whether the message was one of an auto-claim or of a transfer. `params` are its own, read. */
export function handleClaimMessage(message: UnknownRecord, params: UnknownRecord): boolean {
  const { notificationType, notificationId, inboxId } = message;
  if (notificationType !== 'ticket-autoclaim') return openTransferOffer(message, params);
  const fields: UnknownRecord = { ...params, notificationId, inboxId };
  const isClaiming = ['TicketClaim', 'TransferAccept'].includes(getCurrentRouteName() ?? '');
  if (!isClaiming) announce((field) => fields[field]);
  return true;
}
