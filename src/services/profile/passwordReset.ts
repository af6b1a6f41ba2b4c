import { API_CONFIG, DEEP_LINK_CONFIG } from '../../config/constants';
import { isInForeground, watchForeground } from '../../platform/foreground';
import { answerWithin } from '../../utils/answerWithin';
import { asRecord } from '../../utils/record';
import { getApiErrorStatus, NO_ANSWER_MESSAGE } from '../api/errors';
import type { MagicLinkParams } from '../session/authAnswers';
import { authService } from '../session/authService';
import type { SessionUser } from '../session/sessionUser';
import { stateRegistry } from '../session/stateRegistry';

const ACTIVE_WAIT_MS = 2000;
const RETRY_PAUSE_MS = 400;
const MAX_RETRIES = 2;
const TIME_OUT_CODES: unknown[] = ['ECONNABORTED', 'ETIMEDOUT'];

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

/**
 * Verifies a code or link, but doesn't store the answer's tokens: the password is changed in the
 * current session.
 */
export const verifyResetToken = async (token: string, email: string): Promise<SessionUser> =>
  (await authService.verifyMagicLinkOnly({ token, email, redirectURI })).user;

/**
 * Waits until the app is in the foreground. While a link is opening the app, Android drops its
 * network requests.
 */
export async function waitUntilAppIsActive(): Promise<void> {
  if (isInForeground()) return;
  let stopWatching: (() => void) | undefined;
  const active = new Promise<void>((resolve) => {
    stopWatching = watchForeground((isInFront) => isInFront && resolve());
  });
  await answerWithin(active, ACTIVE_WAIT_MS);
  stopWatching?.();
}

/**
 * True if the request never reached the back end. A time-out has the same message, but the request
 * may have arrived and used up the link.
 */
export function isDroppedRequest(error: unknown): boolean {
  const { response, status, code, message } = asRecord(error);
  if (response !== undefined || status !== undefined || TIME_OUT_CODES.includes(code)) return false;
  return code === 'ERR_NETWORK' || message === NO_ANSWER_MESSAGE;
}

async function verifyWhenActive(token: string, email: string): Promise<SessionUser> {
  for (let retries = 0; ; retries += 1) {
    await waitUntilAppIsActive();
    try {
      return await verifyResetToken(token, email);
    } catch (error) {
      if (!isDroppedRequest(error) || retries === MAX_RETRIES) throw error;
      console.log('[ProfileResetVerify] The request was dropped while the app was inactive');
      await new Promise((resume) => setTimeout(resume, RETRY_PAUSE_MS));
    }
  }
}

/** The verifications by the link's token, running or successful. */
const links = new Map<string, Promise<SessionUser>>();

// The results hold personal data, so a sign-out clears them.
stateRegistry.register('VerifiedResetLinks', async () => links.clear());

/** Verifies a link only once, even if it is opened again. After a failure it can be retried. */
export function verifyResetLink(token: string, email: string): Promise<SessionUser> {
  const known = links.get(token);
  if (known) return known;

  const verification = verifyWhenActive(token, email);
  links.set(token, verification);
  verification.catch(() => links.get(token) === verification && links.delete(token));
  return verification;
}
