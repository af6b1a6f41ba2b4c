/**
 * The notice about tickets that the operator has assigned to the user. It is triggered by a push
 * message or a link, which can arrive before the sign-in, so the latest notice is queued until it
 * can be shown.
 */

export interface AutoclaimPayload {
  ticketGuid?: string;
  eventId?: string;
  /** The id of the push message. */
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

/** Shows the queued notice. Returns false if there is none, or it isn't allowed yet. */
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

/** Shows the notice now, or queues it until that is allowed. A newer notice replaces it. */
export function showAutoclaimModal(payload: AutoclaimPayload): void {
  queued = payload;
  tryPresentQueuedAutoclaim();
}

/**
 * Allows or forbids the notice. Forbidding closes a visible notice for good, but keeps a queued
 * one.
 */
export function setAutoclaimCanPresent(isAllowed: boolean): void {
  canPresent = isAllowed;
  if (isAllowed) tryPresentQueuedAutoclaim();
  else handle?.hide();
}

export function clearQueuedAutoclaimModal(): void {
  queued = undefined;
}

/** True as soon as the notice is triggered, even before it is rendered. */
export const isAutoclaimModalVisible = (): boolean => isVisible;

/** For the provider alone. */
export function setAutoclaimModalVisible(visible: boolean): void {
  isVisible = visible;
}

/**
 * For the provider alone. Returns the function that removes the handle, unless a newer provider has
 * replaced it.
 */
export function setAutoclaimModalImperativeRef(mounted: AutoclaimModalHandle | null): () => void {
  handle = mounted;
  isVisible = false;
  return () => {
    if (handle === mounted) setAutoclaimModalImperativeRef(null);
  };
}
