import { Text } from 'react-native';

import { Dialog, DialogButton } from '../../components/dialogs/Dialog';
import { styles } from '../../components/styles/styles';
import { useTranslation } from '../../i18n/i18n';

interface ExistingWishlistModalProps {
  visible: boolean;
  /** The old wishlist is being deleted, so the dialog can't be closed. */
  isBusy: boolean;
  onContinue: () => void;
  onCancel: () => void;
}

export function ExistingWishlistModal({
  visible,
  isBusy,
  onContinue,
  onCancel,
}: ExistingWishlistModalProps) {
  const { t } = useTranslation();
  return (
    <Dialog
      visible={visible}
      title={t('shop.alreadyCreatedWishlist')}
      onRequestClose={() => !isBusy && onCancel()}
      buttons={
        <>
          <DialogButton title={t('shop.yesContinue')} onPress={onContinue} busy={isBusy} />
          <DialogButton title={t('shop.close')} onPress={onCancel} disabled={isBusy} outlined />
        </>
      }
    >
      <Text style={styles['modal-message']}>{t('shop.submittingWillDelete')}</Text>
    </Dialog>
  );
}
