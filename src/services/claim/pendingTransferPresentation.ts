import { isFilled } from '../../utils/text';

/**
 * Transfer offers open by themselves. This module remembers which ones the user has dismissed, and
 * whether the check for new offers has finished ("settled"), which the tutorial waits for.
 */

const dismissedOffers = new Set<string>();
const listeners = new Set<() => void>();
let isSettled = false;

const notify = () => listeners.forEach((listener) => listener());

function setSettled(settled: boolean): void {
  if (isSettled === settled) return;
  isSettled = settled;
  notify();
}

export const isPendingTransferPresentationSettled = (): boolean => isSettled;
export const markPendingTransferPresentationSettled = (): void => setSettled(true);
export const markPendingTransferPresentationUnsettled = (): void => setSettled(false);

/** Returns the unsubscribe function. */
export function subscribePendingTransferPresentationSettled(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Stops an offer from opening by itself until the next sign-in. */
export function dismissPendingTransferOffer(ticketGuid: string | undefined): void {
  if (isFilled(ticketGuid)) dismissedOffers.add(ticketGuid);
}

export const isTransferOfferDismissed = (ticketGuid: string): boolean =>
  dismissedOffers.has(ticketGuid);

export function resetDismissedTransferOffers(): void {
  dismissedOffers.clear();
  isSettled = false;
  notify();
}

const BUSY_ROUTES = ['TransferAccept', 'TicketClaim', 'Auth', 'TransferTicket'];

export const shouldDeferPendingTransferPresentation = (
  routeName: string | undefined,
  isAutoclaimVisible = false,
): boolean => isAutoclaimVisible || BUSY_ROUTES.includes(routeName ?? '');
