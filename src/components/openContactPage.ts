import { ENV } from '../config/env';
import { openLink } from '../platform/links';
import { logError } from '../utils/logError';

/** Opens the operator's contact page. Never rejects; a failure is logged with `tag`. */
export async function openContactPage(tag: string): Promise<void> {
  try {
    await openLink(ENV.OPERATOR_CONTACT_URL);
  } catch (error) {
    logError(tag, 'Failed to open the contact page', error);
  }
}
