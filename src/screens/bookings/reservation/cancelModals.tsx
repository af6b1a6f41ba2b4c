/*
 * Provides the two dialogs around a cancellation: one asks for confirmation, the other reports
 * that it is done. Both are controlled by the parent, which holds their visibility and does the
 * cancelling, and neither keeps state of its own.
 */
import { Text } from 'react-native';

import { ConfirmationModal } from '../../../components/dialogs/ConfirmationModal';
import { Dialog, DialogButton } from '../../../components/dialogs/Dialog';
import { styles } from '../../../components/styles/styles';
import { useTranslation } from '../../../i18n/i18n';

interface CancelReservationModalProps {
  visible: boolean;
  onConfirm: () => void;
  onCancel: () => void;
  /**
   * While true, both buttons are disabled, so a second press cannot send another request. It does
   * not hold back the dialog's own close request, which also calls `onCancel`.
   */
  isCancelling?: boolean;
}

export function CancelReservationModal({
  visible,
  onConfirm,
  onCancel,
  isCancelling = false,
}: CancelReservationModalProps) {
  const { t } = useTranslation();
  return (
    <Dialog
      visible={visible}
      title={t('rsvp.cancelReservationTitle')}
      onRequestClose={onCancel}
      buttons={
        <>
          <DialogButton
            title={isCancelling ? t('rsvp.cancelling') : t('rsvp.yesCancelReservation')}
            disabled={isCancelling}
            onPress={onConfirm}
          />
          <DialogButton
            title={t('rsvp.noKeepIt')}
            outlined
            disabled={isCancelling}
            onPress={onCancel}
          />
        </>
      }
    >
      <Text style={styles['modal-message']}>{t('rsvp.cancelReservationMessage')}</Text>
    </Dialog>
  );
}

/**
 * Has no cancel handler, as there is nothing left to decide: `onOkay` should make the parent hide
 * it.
 */
export function ReservationCancelledModal(props: { visible: boolean; onOkay: () => void }) {
  const { t } = useTranslation();
  return (
    <ConfirmationModal
      visible={props.visible}
      title={t('rsvp.reservationCancelled')}
      message={t('rsvp.reservationCancelledMessage')}
      confirmText={t('common.okay')}
      onConfirm={props.onOkay}
    />
  );
}
