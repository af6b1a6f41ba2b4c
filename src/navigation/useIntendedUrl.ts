import { useEffect } from 'react';

import { navigate, navigationRef } from '../routing/navigationRef';
import { parseFoodBoothsLink } from '../services/links/foodBoothsLink';
import { useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { asRecord } from '../utils/record';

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

const lastSegment = (url: string) => url.split('/').at(-1)?.split('?')[0] ?? '';

function showsClaim(token: string): boolean {
  const route = navigationRef.getCurrentRoute();
  return route?.name === 'TicketClaim' && asRecord(route.params).token === token;
}

function openPricing(url: string): void {
  const [, orderOf, purchaseRightId] =
    /\/pricing\/session\/([^/]+)\/purchase-order\?purchaseRightId=([^&]+)/.exec(url) ?? [];
  const sessionId = /\/pricing\/session\/([^/?]+)/.exec(url)?.[1];

  if (orderOf !== undefined && purchaseRightId !== undefined) {
    const params = { sessionId: orderOf, purchaseRightId };
    tryToOpen(() => navigate('PricingPurchaseOrder', params), 'to PricingPurchaseOrder');
  } else if (sessionId !== undefined) {
    const params = { sessionId, invitationId: /[?&]invitationId=([^&]+)/.exec(url)?.[1] };
    tryToOpen(() => navigate('PricingUnderstanding', params), 'to PricingUnderstanding');
  } else {
    console.warn('[RootNavigator] The intended URL leads to no screen');
  }
}

/** Opens the screen of an intended URL. Returns false if that failed and the URL must be kept. */
function openIntendedUrl(url: string): boolean {
  const booths = parseFoodBoothsLink(url);
  if (booths) {
    navigate('FoodBoothsEntry', { event: booths.eventId, booth: booths.brandId });
    return true;
  }
  if (url.includes('/tickets/transfer-accept/')) {
    const ticketGuid = lastSegment(url);
    if (ticketGuid === '') return true;
    return tryToOpen(() => navigate('TicketClaim', { ticketGuid }), 'to TicketClaim');
  }
  if (url.includes('/claim')) {
    const token = lastSegment(url) === '' ? (url.split('=')[1] ?? '') : lastSegment(url);
    // The stored hand-off of the same claim has already opened it.
    if (showsClaim(token)) return true;
    return tryToOpen(() => navigate('TicketClaim', { token }), 'to TicketClaim');
  }
  openPricing(url);
  return true;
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
    if (intendedUrl.includes('/claim') && !isProcessingClaimLink) return;

    const timer = setTimeout(() => {
      if (navigationRef.isReady() && openIntendedUrl(intendedUrl)) setIntendedUrl(null);
    }, ROUTING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [intendedUrl, isInMain, isProcessingClaimLink, setIntendedUrl]);
}
