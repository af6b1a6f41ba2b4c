import { useEffect, useRef } from 'react';

import { useOnForeground } from '../platform/foreground';
import { presentPendingTransferOfferIfNeeded } from '../screens/claim/presentPendingTransferOffer';
import {
  clearQueuedAutoclaimModal,
  setAutoclaimCanPresent,
} from '../services/claim/autoclaimPresenter';
import {
  markPendingTransferPresentationSettled,
  markPendingTransferPresentationUnsettled,
  resetDismissedTransferOffers,
} from '../services/claim/pendingTransferPresentation';
import { getProfileGaps } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';

/** Waits until the first screen is shown and its transition has ended. */
const OFFER_DELAY_MS = 700;

/** Decides when the user is told about tickets that were assigned or transferred to them. */
export function useClaimPrompts(): void {
  const { isAuthenticated, isLoading, user, intendedUrl } = useAuthStore();
  const isReady = isAuthenticated && !isLoading && getProfileGaps(user).isComplete;
  // A link that is still to be opened takes precedence over transfer offers.
  const isFree = isReady && intendedUrl === null;

  const wasAuthenticated = useRef(isAuthenticated);
  useEffect(() => {
    if (wasAuthenticated.current && !isAuthenticated) {
      resetDismissedTransferOffers();
      clearQueuedAutoclaimModal();
    }
    wasAuthenticated.current = isAuthenticated;
  }, [isAuthenticated]);

  useEffect(() => setAutoclaimCanPresent(isReady), [isReady]);

  useEffect(() => {
    if (isLoading) return;
    if (!isFree) return markPendingTransferPresentationSettled();
    markPendingTransferPresentationUnsettled();
    const timer = setTimeout(() => void presentPendingTransferOfferIfNeeded(), OFFER_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isFree, isLoading, isAuthenticated]);

  useOnForeground(() => {
    if (isFree) void presentPendingTransferOfferIfNeeded();
  });
}
