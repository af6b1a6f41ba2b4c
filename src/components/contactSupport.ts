import { ENV } from '../config/env';
import { i18n } from '../i18n/i18n';
import { openAddress } from '../platform/openAddress';
import { showAppAlert } from './dialogs/AppAlert';

/** Opens the operator's contact page, or shows an alert if it can't. `tag` is for the log. */
export async function contactSupport(tag: string): Promise<void> {
  const failure = `${tag} The contact page could not be opened`;
  if (await openAddress(ENV.OPERATOR_CONTACT_URL, failure, { asksFirst: true })) return;
  showAppAlert(
    i18n.t('common.error'),
    i18n.t('profile.contactSupportFallback', 'Please open the contact page in your browser.'),
  );
}
