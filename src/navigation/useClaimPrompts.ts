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

/** The first screen has settled by then. */
const OFFER_DELAY_MS = 700;

/** Decides when tickets that were placed or sent may be put before the visitor. */
export function useClaimPrompts(): void {
  const { isAuthenticated, isLoading, user, intendedUrl } = useAuthStore();
  const isReady = isAuthenticated && !isLoading && getProfileGaps(user).isComplete;
  // Where the visitor wanted to go comes first.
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
