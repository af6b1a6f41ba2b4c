import { logError } from '../utils/logError';
import { canOpenLink, openLink } from './links';

interface OpenOptions {
  /** Opens nothing if the phone says that no app can open the URL. It can wrongly say so. */
  asksFirst?: boolean;
  /** An error line for that case. The URL follows. */
  refusal?: string;
}

/**
 * Opens a URL in the browser or its app. Returns whether that worked; an error is logged after
 * `failure`.
 */
export async function openAddress(
  address: string,
  failure: string,
  { asksFirst = false, refusal }: OpenOptions = {},
): Promise<boolean> {
  try {
    if (asksFirst && !(await canOpenLink(address))) {
      if (refusal !== undefined) logError(refusal, address);
      return false;
    }
    await openLink(address);
    return true;
  } catch (error) {
    logError(failure, error);
    return false;
  }
}
