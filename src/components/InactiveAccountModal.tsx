import { Linking } from 'react-native';

import { ENV } from '../config/env';
import { useTranslation } from '../i18n/i18n';
import { useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { ConfirmationModal } from './ConfirmationModal';

/** Tells somebody whose account was switched off why no code comes, and whom to ask. */
export function InactiveAccountModal() {
  const { t } = useTranslation();
  const { isInactiveAccountShown, closeInactiveAccount } = useAuthStore();

  async function contactOperator() {
    try {
      await Linking.openURL(ENV.OPERATOR_CONTACT_URL);
    } catch (error) {
      logError('[InactiveAccountModal] Failed to open the contact page:', error);
    }
    closeInactiveAccount();
  }

  return (
    <ConfirmationModal
      visible={isInactiveAccountShown}
      title={t('auth.accountInactivatedTitle')}
      message={t('auth.accountInactivatedMessage')}
      confirmText={t('auth.contactUsLinkText')}
      cancelText="OK"
      onConfirm={() => void contactOperator()}
      onCancel={closeInactiveAccount}
      onPressBeside={closeInactiveAccount}
    />
  );
}
