import type { PricingRoutes } from '../../../routing/routes/pricing';
import { usePricingUserId } from '../../../stores/useEligiblePricingSessions';
import { useSignInHandoff } from '../../../stores/useSignInHandoff';
import { asText, textOf } from '../../../utils/text';

/**
 * Reads the ids from a session's link. Signed-out users are sent to the sign-in first, and then to
 * the session's rules.
 */
export function useSessionLink(params: PricingRoutes['PricingUnderstanding']) {
  const sessionId = textOf(params.sessionId);
  const invitationId = asText(params.invitationId);
  const userId = usePricingUserId();
  const { switchAccount } = useSignInHandoff(
    sessionId === '' ? undefined : { kind: 'pricingSession', sessionId, invitationId },
  );
  const isSigningIn = sessionId !== '' && userId === '';
  return { sessionId, invitationId, userId, isSigningIn, switchAccount };
}
