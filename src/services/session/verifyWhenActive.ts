import { isInForeground, watchForeground } from '../../platform/foreground';
import { answerWithin } from '../../utils/answerWithin';
import { asRecord } from '../../utils/record';
import { NO_ANSWER_MESSAGE } from '../api/errors';

const ACTIVE_WAIT_MS = 2000;
const RETRY_PAUSE_MS = 400;
const MAX_RETRIES = 2;
const TIME_OUT_CODES: unknown[] = ['ECONNABORTED', 'ETIMEDOUT'];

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

/**
 * Sends the token of a link that has opened the app. Repeats the request only if it was dropped,
 * because a link works once.
 */
export async function verifyWhenActive<Answer>(verify: () => Promise<Answer>): Promise<Answer> {
  for (let retries = 0; ; retries += 1) {
    await waitUntilAppIsActive();
    try {
      return await verify();
    } catch (error) {
      if (!isDroppedRequest(error) || retries === MAX_RETRIES) throw error;
      console.log('[Links] The request was dropped while the app was inactive');
      await new Promise((resume) => setTimeout(resume, RETRY_PAUSE_MS));
    }
  }
}
