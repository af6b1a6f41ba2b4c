import { useEffect } from 'react';

import type { RouteName } from '../routing/appRoutes';
import { navigate, navigationRef } from '../routing/navigationRef';
import { useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { asRecord, type UnknownRecord } from '../utils/record';
import { findLinkedScreen } from './linking';

/** The delay before a link's screen opens, so that the main navigator has mounted. */
export const ROUTING_DELAY_MS = 500;

/** Returns false and logs `failure` if the navigation throws. */
export function tryToOpen(open: () => void, failure: string): boolean {
  try {
    open();
    return true;
  } catch (error) {
    logError(`❌ [RootNavigator] Failed to navigate ${failure}:`, error);
    return false;
  }
}

function showsClaim(token: unknown): boolean {
  const route = navigationRef.getCurrentRoute();
  return route?.name === 'TicketClaim' && asRecord(route.params).token === token;
}

function openScreen(name: RouteName, params: UnknownRecord = {}): boolean {
  // The stored hand-off of the same claim has already opened it.
  if (params.token !== undefined && showsClaim(params.token)) return true;
  return tryToOpen(() => navigate(name, params as never), `to ${name}`);
}

/**
 * Opens the intended URL as soon as the main stack is shown. A guest can open it too: a screen that
 * needs an account leads to the sign-in, as it does for a direct link.
 */
export function useIntendedUrl(hasFullAccount: boolean): void {
  const { intendedUrl, isGuest, isLoading, isProcessingClaimLink, setIntendedUrl } = useAuthStore();
  const isInMain = !isLoading && (isGuest || hasFullAccount);

  useEffect(() => {
    if (intendedUrl === null || !isInMain) return;
    const { name, params } = findLinkedScreen(intendedUrl) ?? {};
    if (name === 'TicketClaim' && !isProcessingClaimLink) return;
    const screen = name === 'TransferAccept' ? 'TicketClaim' : name;

    const timer = setTimeout(() => {
      if (!navigationRef.isReady()) return;
      if (screen === undefined || openScreen(screen, params)) setIntendedUrl(null);
    }, ROUTING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [intendedUrl, isInMain, isProcessingClaimLink, setIntendedUrl]);
}
