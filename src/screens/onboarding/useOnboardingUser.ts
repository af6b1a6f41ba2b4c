import { personId, type SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';

/**
 * The user whom a sign-up step edits. The route's record can be outdated when the user returns to a
 * step, so the session's record of the same person takes precedence.
 */
export function useOnboardingUser(ofRoute: SessionUser | undefined): SessionUser | null {
  const { user } = useAuthStore();
  return !ofRoute || (user && personId(user) === personId(ofRoute)) ? user : ofRoute;
}
