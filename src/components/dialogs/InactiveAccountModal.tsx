import { useTranslation } from '../../i18n/i18n';
import { useAuthStore } from '../../stores/AuthStore';
import { openContactPage } from '../openContactPage';
import { ConfirmationModal } from './ConfirmationModal';

/** Explains that the account was deactivated, so no code was sent, and whom to contact. */
export function InactiveAccountModal() {
  const { t } = useTranslation();
  const { isInactiveAccountShown, closeInactiveAccount } = useAuthStore();

  async function contactOperator() {
    await openContactPage('[InactiveAccountModal]');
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
