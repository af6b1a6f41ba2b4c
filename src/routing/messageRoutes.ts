import { asRecord, type UnknownRecord } from '../utils/record';
import { asText, textOf } from '../utils/text';
import { navigate } from './navigationRef';
import { isRouteName } from './routeNavigators';

/**
 * Reads the `params` of a push message or an inbox notice: an object, or one as JSON. Anything else
 * returns an empty object.
 */
export function readMessageParams(params: unknown): UnknownRecord {
  try {
    return asRecord(typeof params === 'string' ? JSON.parse(params) : params);
  } catch {
    return {};
  }
}

/** The screens that a message names: a navigator, and the nested screen in its parameters. */
const screensWithin = ({ screen, params }: UnknownRecord): unknown[] =>
  screen === undefined ? [] : [screen, ...screensWithin(asRecord(params))];

let lastOpened: unknown[] = [];

/**
 * Remembers which screen a link or a message has opened. Its parameters are unchecked outside
 * input: if the screen crashes on them, `MessageScreenGuard` closes it.
 */
export function noteOpenedFromOutside(screen: string, params: unknown): void {
  lastOpened = screensWithin({ screen, params });
}

/**
 * Opens the screen that a push message or an inbox notice names, if it exists. `params` are
 * unchecked.
 */
export function openFromMessage(screen: unknown, params: UnknownRecord): void {
  if (!isRouteName(screen)) {
    console.warn('[Messages] A message names an unknown screen:', screen);
    return;
  }
  noteOpenedFromOutside(screen, params);
  // The wallet only selects the same tab again if this time is a new one.
  const isWalletTab = screen === 'Wallet' && params.initialTab !== undefined;
  const given = isWalletTab ? { ...params, tabRequestedAt: Date.now() } : params;
  navigate(screen, given as never);
}

/**
 * Opens the ticket of a transfer offer. Returns false for any other message. `params` are the
 * message's own, as `readMessageParams` returns them.
 */
export function openTransferOffer(message: UnknownRecord, params: UnknownRecord): boolean {
  const { notificationType, screen } = message;
  if (notificationType !== 'ticket-transfer-offer' && screen !== 'TransferAccept') return false;
  const ticketGuid = asText(textOf(params.ticketGuid)) ?? asText(textOf(message.ticketGuid));
  if (ticketGuid !== undefined) navigate('TicketClaim', { ticketGuid });
  return true;
}

export const wasOpenedFromMessage = (screen: string): boolean => lastOpened.includes(screen);

export function forgetOpenedFromMessage(): void {
  lastOpened = [];
}
