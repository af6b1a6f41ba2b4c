import { asRecord, type UnknownRecord } from '../utils/record';
import { asText, textOf } from '../utils/text';
import { navigate } from './navigationRef';
import { noteOpenedFromOutside, paramsFromOutside, type RouteFields } from './outsideRoutes';
import { isNavigator, isRouteName } from './routeNavigators';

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

/**
 * Opens the screen that a push message or an inbox notice names, if it is one of `routes`: by
 * default those that anybody may open. `params` are unchecked. Those of a navigator name the screen
 * within it.
 */
export function openFromMessage(
  screen: unknown,
  params: UnknownRecord,
  routes?: RouteFields,
): void {
  while (isNavigator(screen) && params.screen !== undefined) {
    screen = params.screen;
    params = asRecord(params.params);
  }
  const taken = paramsFromOutside(screen, params, routes);
  if (!taken || !isRouteName(screen)) {
    console.warn('[Messages] A message names a screen that it can’t open:', screen);
    return;
  }
  noteOpenedFromOutside(screen);
  // The wallet only selects the same tab again if this time is a new one.
  if (screen === 'Wallet' && taken.initialTab !== undefined) taken.tabRequestedAt = Date.now();
  navigate(screen, taken as never);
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
