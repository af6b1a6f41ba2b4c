import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Dialog, DialogButton } from '../../../components/dialogs/Dialog';
import { styles } from '../../../components/styles/styles';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import { describeFailure } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { isBookingLimit } from '../../../services/tickets/eventSlots';
import { ticketsService } from '../../../services/tickets/ticketsService';
import { firstText } from '../../../utils/text';
import { Facts } from '../bookingParts';
import { BookingUnavailableModal } from './BookingUnavailableModal';

/** Shows the chosen slot and books it. */
export function BookingConfirmationScreen({
  route,
  navigation,
}: ScreenProps<'BookingConfirmation'>) {
  const { slotInfo } = route.params;
  const { timeSlot, bookingId, eventTitle } = slotInfo;
  const { t } = useTranslation();
  const reservation = useOneAtATime();
  const [failure, setFailure] = useState<string>();
  const [isAtLimit, setAtLimit] = useState(false);

  const reserve = async () => {
    setFailure(undefined);
    try {
      const { ticket_guid: ticketGuid } = await ticketsService.reserveSlot(timeSlot.id, bookingId);
      await refreshHoldings('tickets', 'slots');
      replaceOwnRoute(navigation, 'BookingSuccess', { ticketGuid, eventTitle, slotInfo });
    } catch (error) {
      if (isBookingLimit(error)) setAtLimit(true);
      else setFailure(describeFailure(error, 'Failed to complete reservation'));
      // The slot may be full, or the booking may have succeeded with its answer lost.
      void refreshHoldings('tickets', 'slots');
    }
  };

  return (
    <>
      <Dialog
        visible
        animationType="slide"
        title={t('booking.confirmBookingTitle')}
        onRequestClose={() => navigation.goBack()}
        buttons={
          <>
            {/* Next to the buttons, as on a small phone the end of the text is out of view. */}
            {failure !== undefined && (
              <Text style={look.failure} {...ALERT}>{`❌ ${failure}`}</Text>
            )}
            <DialogButton
              title={t('booking.confirmBooking')}
              busy={reservation.isBusy}
              onPress={() => void reservation.run(reserve)}
              testID="booking-confirm"
            />
            <DialogButton
              title={t('booking.back')}
              outlined
              disabled={reservation.isBusy}
              onPress={() => navigation.goBack()}
            />
          </>
        }
      >
        <Text style={styles['modal-message']}>{t('booking.doubleCheck')}</Text>
        <Facts
          onCard
          rows={[
            [t('booking.venue'), firstText(slotInfo.eventLocation, t('booking.eventVenue'))],
            [t('booking.date'), slotInfo.dateFormatted],
            [t('booking.timeSlot'), `${timeSlot.startTime} - ${timeSlot.endTime}`],
          ]}
        />
        <View style={look.reminder}>
          <Text style={[look.small, look.bold]}>{t('booking.reminder')}</Text>
          <Text style={look.small}>{t('booking.reminderAutoCancel')}</Text>
          <Text style={look.small}>{t('booking.reminderOnePersonOnly')}</Text>
        </View>
      </Dialog>
      <BookingUnavailableModal
        visible={isAtLimit}
        onViewBooking={() => {
          setAtLimit(false);
          navigate('RSVPBookings');
        }}
        onClose={() => setAtLimit(false)}
      />
    </>
  );
}

const look = StyleSheet.create({
  reminder: { gap: 4, marginTop: 16 },
  small: { ...font('regular', 13, 18), color: colors.text.medium },
  bold: font('semibold', 13, 18),
  failure: {
    ...font('medium', 14, 20),
    color: styles['modal-title-error'].color,
    textAlign: 'center',
  },
});
