import { asRecord, type UnknownRecord } from '../utils/record';
import { asText, textOf } from '../utils/text';
import { navigate } from './navigationRef';
import { isRouteName } from './routeNavigators';

/** The `params` of a message or notice: a record or its JSON. Anything else counts as none. */
export function readMessageParams(params: unknown): UnknownRecord {
  try {
    return asRecord(typeof params === 'string' ? JSON.parse(params) : params);
  } catch {
    return {};
  }
}

/** A message may name a navigator, and in its parameters the screen inside. */
const screensWithin = ({ screen, params }: UnknownRecord): unknown[] =>
  screen === undefined ? [] : [screen, ...screensWithin(asRecord(params))];

let lastOpened: unknown[] = [];

/** A link's query becomes the parameters of its screen, as unchecked as those of a message. */
export function noteOpenedFromOutside(screen: string, params: unknown): void {
  lastOpened = screensWithin({ screen, params });
}

/** Opens the screen that a message or notice names, if there is one. Nobody has checked `params`. */
export function openFromMessage(screen: unknown, params: UnknownRecord): void {
  if (!isRouteName(screen)) {
    console.warn('[Messages] A message names an unknown screen:', screen);
    return;
  }
  noteOpenedFromOutside(screen, params);
  // The wallet takes the same tab a second time only with a new time.
  const isWalletTab = screen === 'Wallet' && params.initialTab !== undefined;
  const given = isWalletTab ? { ...params, tabRequestedAt: Date.now() } : params;
  navigate(screen, given as never);
}

/** Tells whether a message or notice was one of a transfer. `params` are its own, read. */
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
