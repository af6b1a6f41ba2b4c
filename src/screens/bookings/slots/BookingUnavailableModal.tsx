import { ConfirmationModal } from '../../../components/dialogs/ConfirmationModal';
import { useTranslation } from '../../../i18n/i18n';

interface BookingUnavailableModalProps {
  visible: boolean;
  onViewBooking: () => void;
  onClose: () => void;
}

/** Tells users who already have a booking that they can't have a second one. */
export function BookingUnavailableModal(props: BookingUnavailableModalProps) {
  const { t } = useTranslation();
  return (
    <ConfirmationModal
      visible={props.visible}
      isError
      title={t('rsvp.bookingUnavailable')}
      message={t('rsvp.bookingUnavailableMessage')}
      confirmText={t('booking.viewBooking')}
      cancelText={t('booking.close')}
      onConfirm={props.onViewBooking}
      onCancel={props.onClose}
    />
  );
}
