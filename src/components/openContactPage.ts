import { ENV } from '../config/env';
import { openLink } from '../platform/links';
import { logError } from '../utils/logError';

/** Where the operator helps. Never fails; `tag` tells the log who asked. */
export async function openContactPage(tag: string): Promise<void> {
  try {
    await openLink(ENV.OPERATOR_CONTACT_URL);
  } catch (error) {
    logError(tag, 'Failed to open the contact page', error);
  }
}
