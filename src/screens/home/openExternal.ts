import { canOpenLink, openLink } from '../../platform/links';
import { logError } from '../../utils/logError';

/** Hands an address to the browser or to its app. When that fails, only the log hears of it. */
export async function openExternal(address: string, failureLine: string): Promise<void> {
  try {
    if (await canOpenLink(address)) await openLink(address);
    else logError('Cannot open URL:', address);
  } catch (error) {
    logError(failureLine, error);
  }
}
