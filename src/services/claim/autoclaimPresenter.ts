/**
 * The operator can place tickets in a wallet unasked, and says so by a message or a link. These can
 * come before anybody is signed in, so the newest notice waits here until it may be shown.
 */

export interface AutoclaimPayload {
  ticketGuid?: string;
  eventId?: string;
  eventName?: string;
  /** Of the push message. */
  notificationId?: string;
  inboxId?: string;
}

export interface AutoclaimModalHandle {
  show: (payload: AutoclaimPayload) => void;
  hide: () => void;
}

let handle: AutoclaimModalHandle | null = null;
let queued: AutoclaimPayload | undefined;
let canPresent = false;
let isVisible = false;

/** Tells whether a notice was waiting and its time had come. */
export function tryPresentQueuedAutoclaim(): boolean {
  if (!canPresent || !queued) return false;
  if (!handle) {
    console.warn('[AutoclaimModal] show called before provider mounted; payload queued');
    return true;
  }
  const payload = queued;
  queued = undefined;
  handle.show(payload);
  return true;
}

/** Shows the notice now or as soon as that is allowed. A newer one takes its place. */
export function showAutoclaimModal(payload: AutoclaimPayload): void {
  queued = payload;
  tryPresentQueuedAutoclaim();
}

/** When it is no longer allowed, a notice on the screen is dropped; one that waits stays. */
export function setAutoclaimCanPresent(isAllowed: boolean): void {
  canPresent = isAllowed;
  if (isAllowed) tryPresentQueuedAutoclaim();
  else handle?.hide();
}

export function clearQueuedAutoclaimModal(): void {
  queued = undefined;
}

/** True from the call that shows it, so also before it is drawn. */
export const isAutoclaimModalVisible = (): boolean => isVisible;

/** For the provider alone. */
export function setAutoclaimModalVisible(visible: boolean): void {
  isVisible = visible;
}

/** For the provider alone. */
export function setAutoclaimModalImperativeRef(mounted: AutoclaimModalHandle | null): void {
  handle = mounted;
  isVisible = false;
}
