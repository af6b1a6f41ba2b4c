import { API_CONFIG, DEEP_LINK_CONFIG } from '../../config/constants';
import { getApiErrorStatus } from '../api/errors';
import type { MagicLinkParams } from '../session/authAnswers';
import { authService } from '../session/authService';
import type { SessionUser } from '../session/sessionUser';
import { stateRegistry } from '../session/stateRegistry';
import { verifyWhenActive } from '../session/verifyWhenActive';

const redirectURI = DEEP_LINK_CONFIG.APP_ROOT;

export type ResetMode = 'otp' | 'magiclink';

/** Without a `mode`, the back end chooses between a code and a link. */
export const resetEmailRequest = (email: string, mode?: ResetMode): MagicLinkParams => ({
  email: email.toLowerCase(),
  returnUrl: `${API_CONFIG.BASE_URL}/profile/reset/verify?reset=true`,
  redirectURI,
  mode,
});

/** Sends the first e-mail. Returns true if it contains a code, and false for a link. */
export async function startPasswordReset(email: string): Promise<boolean> {
  try {
    return (await authService.requestMagicLink(resetEmailRequest(email))).mode === 'otp';
  } catch (error) {
    // An unknown address is treated like a known one, so that nobody can find out who has an
    // account.
    if (getApiErrorStatus(error) === 404) return true;
    throw error;
  }
}

/** The e-mail addresses of the users whom a code or link has verified, in lower case. */
const verifiedEmails = new Set<string>();

/**
 * Verifies a code or link, but doesn't store the answer's tokens: the password is changed in the
 * current session.
 */
export async function verifyResetToken(token: string, email: string): Promise<SessionUser> {
  const { user } = await authService.verifyMagicLinkOnly({ token, email, redirectURI });
  verifiedEmails.add(user.email.toLowerCase());
  return user;
}

/** True if a code or link has verified the user with this address since the start of the app. */
export const isVerifiedForReset = (email: string): boolean =>
  verifiedEmails.has(email.toLowerCase());

/** The verifications by the link's token, running or successful. */
const links = new Map<string, Promise<SessionUser>>();

// The results hold personal data, so a sign-out clears them.
stateRegistry.register('VerifiedResetLinks', async () => {
  links.clear();
  verifiedEmails.clear();
});

/** Verifies a link only once, even if it is opened again. After a failure it can be retried. */
export function verifyResetLink(token: string, email: string): Promise<SessionUser> {
  const known = links.get(token);
  if (known) return known;

  const verification = verifyWhenActive(() => verifyResetToken(token, email));
  links.set(token, verification);
  verification.catch(() => links.get(token) === verification && links.delete(token));
  return verification;
}
