import { currentSession, isCurrentSession } from './storedSession';

/**
 * For a list that can be requested again before the first answer has arrived. The result is called
 * at the start of each request.
 */
export function createRequestOrder() {
  let requestCount = 0;
  /** The number of the latest request that was answered. */
  let latestAnswered = 0;

  return () => {
    const session = currentSession();
    const number = (requestCount += 1);
    /** False once a later request was answered, or the session has ended. */
    const isNewest = () => isCurrentSession(session) && number >= latestAnswered;
    /** Returns whether the answer may replace the stored list. From then on, earlier ones can't. */
    const accept = () => {
      if (!isNewest()) return false;
      latestAnswered = number;
      return true;
    };
    return { isNewest, accept };
  };
}
