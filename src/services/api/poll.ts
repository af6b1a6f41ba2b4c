import { logError } from '../../utils/logError';
import { currentSession, isCurrentSession } from '../session/storedSession';

type PollLimit =
  | {
      attempts: number;
      /** Also pause between the last attempt and giving up. */
      pauseAfterLast?: boolean;
    }
  | {
      /**
       * Counted from the start of the poll. The first attempt always runs; no other starts after
       * this time.
       */
      deadlineMs: number;
    };

export type PollOptions = PollLimit & {
  pauseMs: number;
  /**
   * Called with the error of a failed read and its attempt, from 1. By default the error is logged.
   */
  onError?: (error: unknown, attempt: number) => void;
  sleep?: (milliseconds: number) => Promise<void>;
  now?: () => number;
};

const sleepFor = (milliseconds: number) =>
  new Promise<void>((resolve) => setTimeout(resolve, milliseconds));

const logFailedRead = (error: unknown, attempt: number) =>
  logError('[Poll]', `Attempt ${attempt} failed`, error);

/**
 * Calls `read` until it returns a result, which is anything but undefined (`false` is one). A read
 * that fails counts as an attempt without a result, so the poll never rejects.
 *
 * Returns undefined when the limit is reached. It also does so when the session has changed, so
 * that it isn't continued with the next user's token, and its result isn't shown to them.
 *
 * To poll without a limit, use a query's `refetchInterval`.
 */
export async function poll<Verdict>(
  read: (attempt: number) => Promise<Verdict | undefined>,
  options: PollOptions,
): Promise<Verdict | undefined> {
  const { pauseMs, onError = logFailedRead, sleep = sleepFor, now = Date.now } = options;
  const session = currentSession();
  const deadline = 'deadlineMs' in options ? now() + options.deadlineMs : Infinity;
  const { attempts, pauseAfterLast = false } =
    'attempts' in options ? options : { attempts: Infinity };

  for (let attempt = 1; attempt <= attempts && isCurrentSession(session); attempt += 1) {
    let verdict: Verdict | undefined;
    try {
      verdict = await read(attempt);
    } catch (error) {
      if (isCurrentSession(session)) onError(error, attempt);
    }
    if (!isCurrentSession(session)) return undefined;
    if (verdict !== undefined) return verdict;

    if (now() + pauseMs > deadline) return undefined;
    if (attempt < attempts || pauseAfterLast) await sleep(pauseMs);
  }
  return undefined;
}
