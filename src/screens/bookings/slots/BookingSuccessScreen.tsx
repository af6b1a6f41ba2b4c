import { Text } from 'react-native';

import { Dialog, DialogButton } from '../../../components/dialogs/Dialog';
import { styles } from '../../../components/styles/styles';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { openWallet } from '../../../routing/navigationRef';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import { refreshHoldings } from '../../../services/api/refreshHoldings';

/** Confirms a booked slot. */
export function BookingSuccessScreen({ route, navigation }: ScreenProps<'BookingSuccess'>) {
  const { t } = useTranslation();
  const { ticketGuid } = route.params;

  const showBookings = () => {
    void refreshHoldings('tickets');
    openWallet('bookings');
  };
  const showBooking = () => {
    // Without a ticket id in the answer, the booking is only in the list.
    if (ticketGuid === '') return showBookings();
    void refreshHoldings('tickets');
    replaceOwnRoute(navigation, 'ReservationDetail', route.params);
  };

  return (
    <Dialog
      visible
      title={t('booking.bookingConfirmed')}
      onRequestClose={() => navigation.goBack()}
      buttons={
        <>
          <DialogButton title={t('booking.viewBooking')} onPress={showBooking} />
          <DialogButton title={t('booking.close')} onPress={showBookings} outlined />
        </>
      }
    >
      <Text style={styles['modal-message']}>{t('booking.bookingConfirmedMessage')}</Text>
    </Dialog>
  );
}
