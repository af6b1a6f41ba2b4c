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

/** Without a mode the back end chooses between code and link. */
export const resetEmailRequest = (email: string, mode?: ResetMode): MagicLinkParams => ({
  email: email.toLowerCase(),
  returnUrl: `${API_CONFIG.BASE_URL}/profile/reset/verify?reset=true`,
  redirectURI,
  mode,
});

/** Sends the first e-mail, and tells whether it holds a code. */
export async function startPasswordReset(email: string): Promise<boolean> {
  try {
    return (await authService.requestMagicLink(resetEmailRequest(email))).mode === 'otp';
  } catch (error) {
    // Nobody learns from here whether an address has an account.
    if (getApiErrorStatus(error) === 404) return true;
    throw error;
  }
}

/** The tokens of the answer are dropped: the password is set under the session that is there. */
export const verifyResetToken = async (token: string, email: string): Promise<SessionUser> =>
  (await authService.verifyMagicLinkOnly({ token, email, redirectURI })).user;

/** The system drops requests of an app that a link is only just bringing to the front. */
export async function waitUntilAppIsActive(): Promise<void> {
  if (isInForeground()) return;
  let stopWatching: (() => void) | undefined;
  const active = new Promise<void>((resolve) => {
    stopWatching = watchForeground((isInFront) => isInFront && resolve());
  });
  await answerWithin(active, ACTIVE_WAIT_MS);
  stopWatching?.();
}

/** A request that timed out reads the same, but may have arrived and spent the link. */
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

/** The links that are being verified or have been, by their token. */
const links = new Map<string, Promise<SessionUser>>();

// The results say who the visitor is, so sign-out clears them.
stateRegistry.register('VerifiedResetLinks', async () => links.clear());

/** Verifies a link once, however often it is followed. One that failed is sent again. */
export function verifyResetLink(token: string, email: string): Promise<SessionUser> {
  const known = links.get(token);
  if (known) return known;

  const verification = verifyWhenActive(token, email);
  links.set(token, verification);
  verification.catch(() => links.get(token) === verification && links.delete(token));
  return verification;
}
