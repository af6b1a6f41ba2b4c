/*
 * Reads the stored hand-offs once the user has a full account and the session has loaded, and
 * again whenever `watchHandoffs` calls back. After a delay, each one is turned into a navigation.
 * A hand-off leaves the store only when its navigation reports success, so a failed one is still
 * there for the next read.
 */
import { useEffect, useEffectEvent } from 'react';

import { navigate, navigationRef } from '../routing/navigationRef';
import {
  dropHandoff,
  type Handoff,
  readHandoffs,
  watchHandoffs,
} from '../services/session/handoffs';
import { useAuthStore } from '../stores/AuthStore';
import { intendClaim } from './linkIntake';
import { ROUTING_DELAY_MS, tryToOpen } from './useIntendedUrl';

/**
 * The result of `tryToOpen` decides whether the caller drops the hand-off.
 */
function openHandoff(handoff: Handoff): boolean {
  switch (handoff.kind) {
    case 'claim':
      return tryToOpen(
        () => navigate('TicketClaim', { token: handoff.token }),
        'with pending token',
      );
    case 'pricingSession': {
      // `kind` only selects the case, so it is kept out of the screen's params.
      const { kind: _kind, ...params } = handoff;
      return tryToOpen(() => navigate('PricingUnderstanding', params), 'to PricingUnderstanding');
    }
    case 'purchaseOrder': {
      const { kind: _kind, ...params } = handoff;
      return tryToOpen(() => navigate('PricingPurchaseOrder', params), 'to PricingPurchaseOrder');
    }
  }
}

/** Opens the hand-offs: links that were opened before the sign-in or the installation. */
export function usePendingHandoffs(hasFullAccount: boolean): void {
  const session = useAuthStore();
  const isDue = hasFullAccount && !session.isLoading;
  // As long as the claim is the intended URL, no transfer offer is shown over it.
  const announceClaim = useEffectEvent((token: string) => intendClaim(token, session));

  useEffect(() => {
    if (!isDue) return;
    let isCancelled = false;
    let timer: ReturnType<typeof setTimeout> | undefined;

    async function openAll() {
      const handoffs = await readHandoffs();
      // The effect may have been cleaned up during the read. Its `clearTimeout` can't stop a timer
      // that is only set afterwards.
      if (isCancelled || handoffs.length === 0) return;
      // Reads can follow each other within the delay. The newer list replaces the waiting one, so
      // that one hand-off isn't opened by two timers.
      clearTimeout(timer);
      timer = setTimeout(() => {
        // Nothing is dropped here, so the hand-offs stay stored.
        if (!navigationRef.isReady()) return;
        for (const handoff of handoffs) if (openHandoff(handoff)) void dropHandoff(handoff.kind);
      }, ROUTING_DELAY_MS);
      // Runs before the timer fires, so the claim is already announced during the delay.
      for (const handoff of handoffs) if (handoff.kind === 'claim') announceClaim(handoff.token);
    }

    void openAll();
    const stopWatching = watchHandoffs(() => void openAll());
    return () => {
      isCancelled = true;
      clearTimeout(timer);
      stopWatching();
    };
  }, [isDue]);
}
