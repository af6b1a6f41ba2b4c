import { getApiErrorStatus, isRefusal } from '../../services/api/errors';
import { keepPendingStep, type NextStep } from '../../services/session/pendingAuthNavigation';
import type { SessionUser } from '../../services/session/sessionUser';
import { stateRegistry } from '../../services/session/stateRegistry';
import { verifySignIn } from '../../services/session/verifySignIn';
import { logError } from '../../utils/logError';

/**
 * The results of all links verified since the start of the app, by token. A link works only once,
 * so a remounted screen gets the first request's result.
 */
const links = new Map<string, Promise<NextStep> | 'spent'>();

// The results hold access tokens, so a sign-out clears them.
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
  // The new session has cleared the result through `stateRegistry`, so it is stored again.
  links.set(token, Promise.resolve(step));
  keepPendingStep(step).catch((error: unknown) =>
    logError('[VerifyEmail]', 'Failed to keep the next step', error),
  );
  return step;
}

/**
 * Verifies a link once. Rejects at once if it was refused before or its result was cleared. After no
 * answer, the link may still be good, so it can be sent again.
 */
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
  step.catch((error: unknown) => {
    // 429 refuses any link for a while, whether or not it is good.
    const isSpent = isRefusal(error) && getApiErrorStatus(error) !== 429;
    if (isSpent) links.set(token, 'spent');
    else links.delete(token);
  });
  return step;
}
