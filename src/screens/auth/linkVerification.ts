import { keepPendingStep, type NextStep } from '../../services/session/pendingAuthNavigation';
import type { SessionUser } from '../../services/session/sessionUser';
import { stateRegistry } from '../../services/session/stateRegistry';
import { verifySignIn } from '../../services/session/verifySignIn';
import { logError } from '../../utils/logError';

/** Every link that was sent to the back end since the app has started. None is sent again. */
const sent = new Set<string>();

/** What they have proved, also for a screen that is built again while the answer is on its way. */
const steps = new Map<string, Promise<NextStep>>();

// Access tokens are among it.
stateRegistry.register('VerifiedLinks', async () => steps.clear());

interface SignInLink {
  token: string;
  email: string;
  isReset: boolean;
}

async function verify(
  { token, email, isReset }: SignInLink,
  onSignedIn: (user: SessionUser) => void,
): Promise<NextStep> {
  const step = await verifySignIn({ token, identifiers: { email }, wayIn: 'link', isReset });
  if (step.isSignedIn) onSignedIn(step.user);
  // Making room for the new session has cleared the map.
  steps.set(token, Promise.resolve(step));
  keepPendingStep(step).catch((error: unknown) =>
    logError('[VerifyEmail]', 'Failed to keep the next step', error),
  );
  return step;
}

/** Verifies a link once. Fails for one that has failed before, or whose result was forgotten. */
export function verifyLink(
  link: SignInLink,
  onSignedIn: (user: SessionUser) => void,
): Promise<NextStep> {
  const { token } = link;
  const known = steps.get(token);
  if (known) return known;
  if (sent.has(token)) return Promise.reject(new Error('The link is expired: it was used before'));

  sent.add(token);
  const step = verify(link, onSignedIn);
  steps.set(token, step);
  step.catch(() => steps.delete(token));
  return step;
}
