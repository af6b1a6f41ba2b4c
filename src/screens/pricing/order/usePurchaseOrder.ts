import { useNavigation } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { noTicks, onEverySecond } from '../../../components/useSecondsUntil';
import { popOwnRoute, replaceOwnRoute } from '../../../routing/ownRoute';
import {
  purchaseRight,
  QUEUE_REFRESH_MS,
  sessionAvailability,
  sessionDetails,
} from '../../../services/pricing/pricingQueries';
import { phaseOf } from '../../../services/pricing/purchaseRightPhase';
import { usePricingUserId } from '../../../stores/useEligiblePricingSessions';
import { useSignInHandoff } from '../../../stores/useSignInHandoff';
import { readInstant } from '../../../utils/instant';
import type { PricingRoute } from '../pricingRouting';
import { isFinishedState } from '../pricingRules';
import { useTurnActions } from './useTurnActions';

/** Re-renders the component once, when the time is reached. */
function useHasPassed(moment: string | undefined): boolean {
  const end = readInstant(moment)?.getTime();
  return useSyncExternalStore(
    end === undefined ? noTicks : onEverySecond,
    () => end !== undefined && end < Date.now(),
  );
}

/** The state of the purchase order. When the order is over, another screen replaces this one. */
export function usePurchaseOrder(sessionId: string, purchaseRightId: string) {
  const navigation = useNavigation();
  const userId = usePricingUserId();
  const hasIds = sessionId !== '' && purchaseRightId !== '';
  useSignInHandoff(hasIds ? { kind: 'purchaseOrder', sessionId, purchaseRightId } : undefined);

  const askedId = hasIds ? sessionId : '';
  const details = useQuery(sessionDetails(askedId, userId));
  const { data: right, isLoading, isFetching, error } = useQuery(purchaseRight(askedId, userId));
  const availability = useQuery({
    ...sessionAvailability(askedId, userId),
    refetchInterval: phaseOf(right) === 'waiting' && QUEUE_REFRESH_MS,
  });
  const session = details.data?.session;
  const status = session?.status;
  const isGraceOver = useHasPassed(right?.grace_expires_at);
  // An expired turn can still be used until its grace period ends, but a declined one can't.
  const hasGrace = right?.status === 'expired' && readInstant(right.grace_expires_at) !== null;
  const isTurnOver = isGraceOver || (phaseOf(right) === 'lost' && !hasGrace);
  const isOver = isTurnOver || right === null || isFinishedState(status);
  const actions = useTurnActions({ sessionId, purchaseRightId, isOver });

  function findEnding(): PricingRoute | 'back' | undefined {
    if (phaseOf(right) === 'bought' || actions.ending === 'paid') return { name: 'PricingSuccess' };
    // While a payment may still succeed, the turn isn't reported as expired.
    if (actions.isUndecided || isFetching || details.isLoading) return undefined;
    if (actions.ending === 'unclear') return 'back';
    if (isFinishedState(status)) {
      return { name: 'PricingSessionStatus', params: { sessionId, status } };
    }
    if (!isTurnOver && !actions.isTooLate) return undefined;
    // The status of a lost turn doesn't tell whether it was declined or has run out.
    const declined = actions.isDeclineUnclear && phaseOf(right) === 'lost';
    return { name: 'PricingExpired', params: { declined } };
  }

  const ending = findEnding();
  const leave = useEffectEvent(() => {
    if (ending === 'back') popOwnRoute(navigation);
    else if (ending) replaceOwnRoute(navigation, ending.name, ending.params);
  });
  const endingName = ending === 'back' ? ending : ending?.name;
  useEffect(() => leave(), [endingName]);

  return {
    isLoading: isLoading || details.isLoading || (hasIds && userId === ''),
    session,
    right,
    /** The error if the purchase right couldn't be loaded. */
    failure: right === undefined ? error : null,
    available: availability.data?.available,
    isTurnOver,
    actions,
  };
}
