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

function open(handoff: Handoff): boolean {
  switch (handoff.kind) {
    case 'claim':
      return tryToOpen(
        () => navigate('TicketClaim', { token: handoff.token }),
        'with pending token',
      );
    case 'pricingSession': {
      const { kind: _kind, ...params } = handoff;
      return tryToOpen(() => navigate('PricingUnderstanding', params), 'to PricingUnderstanding');
    }
    case 'purchaseOrder': {
      const { kind: _kind, ...params } = handoff;
      return tryToOpen(() => navigate('PricingPurchaseOrder', params), 'to PricingPurchaseOrder');
    }
  }
}

/** Goes on where a link left off before the sign-in or the installation. */
export function usePendingHandoffs(hasFullAccount: boolean): void {
  const session = useAuthStore();
  const isDue = hasFullAccount && !session.isLoading;
  // While a claim is intended, no other offer is put before it.
  const announceClaim = useEffectEvent((token: string) => intendClaim(token, session));

  useEffect(() => {
    if (!isDue) return;
    let isOver = false;
    let timer: ReturnType<typeof setTimeout> | undefined;

    async function followAll() {
      const handoffs = await readHandoffs();
      if (isOver || handoffs.length === 0) return;
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (!navigationRef.isReady()) return;
        for (const handoff of handoffs) if (open(handoff)) void dropHandoff(handoff.kind);
      }, ROUTING_DELAY_MS);
      for (const handoff of handoffs) if (handoff.kind === 'claim') announceClaim(handoff.token);
    }

    void followAll();
    const stopWatching = watchHandoffs(() => void followAll());
    return () => {
      isOver = true;
      clearTimeout(timer);
      stopWatching();
    };
  }, [isDue]);
}
