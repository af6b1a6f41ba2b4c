import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { useTranslation } from '../../i18n/i18n';

export function TransferSentDialog({ email, onDone }: { email: string; onDone: () => void }) {
  const { t } = useTranslation();
  return (
    <ConfirmationModal
      visible
      title={t('wallet.transferSent')}
      message={t('wallet.transferSentMessage', { email })}
      confirmText={t('common.okay')}
      onConfirm={onDone}
    />
  );
}
