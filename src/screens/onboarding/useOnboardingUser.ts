import { personId, type SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';

/**
 * Whom a step is about. A route keeps the record that it was opened with; whoever comes back to it
 * has saved more since, so the session's record of the same person goes first.
 */
export function useOnboardingUser(ofRoute: SessionUser | undefined): SessionUser | null {
  const { user } = useAuthStore();
  return !ofRoute || (user && personId(user) === personId(ofRoute)) ? user : ofRoute;
}
