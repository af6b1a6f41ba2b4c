import { keepPendingStep, type NextStep } from '../../services/session/pendingAuthNavigation';
import type { SessionUser } from '../../services/session/sessionUser';
import { stateRegistry } from '../../services/session/stateRegistry';
import { verifySignIn } from '../../services/session/verifySignIn';
import { logError } from '../../utils/logError';

/**
 * Every link that was sent to the back end since the app has started, as none is sent again, and what
 * it proves: also for a screen that is built again while the answer is on its way.
 */
const links = new Map<string, Promise<NextStep> | 'spent'>();

// Access tokens are among it.
stateRegistry.register('VerifiedLinks', async () =>
  links.forEach((_, token) => links.set(token, 'spent')),
);

interface SignInLink {
  token: string;
  email: string;
  isReset: boolean;
}

async function verify(
  { token, email, isReset }: SignInLink,
  onSignedIn: (user: SessionUser) => void,
): Promise<NextStep> {
  const step = await verifySignIn({ token, identifiers: { email }, signInMethod: 'link', isReset });
  if (step.isSignedIn) onSignedIn(step.user);
  // Making room for the new session has taken it away.
  links.set(token, Promise.resolve(step));
  keepPendingStep(step).catch((error: unknown) =>
    logError('[VerifyEmail]', 'Failed to keep the next step', error),
  );
  return step;
}

/** Verifies a link once. Fails for one that has failed before, or whose result was forgotten. */
export async function verifyLink(
  link: SignInLink,
  onSignedIn: (user: SessionUser) => void,
): Promise<NextStep> {
  const { token } = link;
  const known = links.get(token);
  if (known === 'spent') throw new Error('The link is expired: it was used before');
  if (known) return known;

  const step = verify(link, onSignedIn);
  links.set(token, step);
  step.catch(() => links.set(token, 'spent'));
  return step;
}
