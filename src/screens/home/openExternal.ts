import { canOpenLink, openLink } from '../../platform/links';
import { logError } from '../../utils/logError';

/** Opens a URL in the browser or its app. A failure is only logged. */
export async function openExternal(address: string, failureLine: string): Promise<void> {
  try {
    if (await canOpenLink(address)) await openLink(address);
    else logError('Cannot open URL:', address);
  } catch (error) {
    logError(failureLine, error);
  }
}
