import { ENV } from '../config/env';
import { i18n } from '../i18n/i18n';
import { canOpenLink, openLink } from '../platform/links';
import { logError } from '../utils/logError';
import { showAppAlert } from './dialogs/AppAlert';

/** Opens the operator's contact page, or shows an alert if it can't. `tag` is for the log. */
export async function contactSupport(tag: string): Promise<void> {
  try {
    if (await canOpenLink(ENV.OPERATOR_CONTACT_URL)) {
      await openLink(ENV.OPERATOR_CONTACT_URL);
      return;
    }
  } catch (error) {
    logError(tag, 'The contact page could not be opened', error);
  }
  showAppAlert(
    i18n.t('common.error'),
    i18n.t('profile.contactSupportFallback', 'Please open the contact page in your browser.'),
  );
}
