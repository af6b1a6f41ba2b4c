import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../../components/Button';
import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import { describeFailure } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { ticketsService } from '../../../services/tickets/ticketsService';
import { pageLook } from '../bookingParts';
import { CancelReservationModal, ReservationCancelledModal } from './cancelModals';

interface ReservationCancelProps {
  ticketGuid: string;
  /** Called when the user has confirmed the message that it is cancelled. */
  onDone: () => void;
}

/** Cancels a reservation, after a confirmation. */
export function ReservationCancel({ ticketGuid, onDone }: ReservationCancelProps) {
  const { t } = useTranslation();
  const [dialog, setDialog] = useState<'question' | 'cancelled'>();
  const cancellation = useOneAtATime();

  const cancel = async () => {
    try {
      await ticketsService.cancelReservation(ticketGuid);
      await refreshHoldings('tickets', 'slots');
      setDialog('cancelled');
    } catch (error) {
      setDialog(undefined);
      const fallback = 'Failed to cancel reservation. Please try again.';
      showAppAlert(t('common.error'), describeFailure(error, fallback));
      // The cancellation may have succeeded with its answer lost.
      void refreshHoldings('tickets', 'slots');
    }
  };

  return (
    <View style={look.section}>
      <Button
        title={t('booking.cancelReservation')}
        loading={cancellation.isBusy}
        onPress={() => setDialog('question')}
      />
      <Text style={pageLook.hint}>{t('booking.cancelHint')}</Text>
      <CancelReservationModal
        visible={dialog === 'question'}
        isCancelling={cancellation.isBusy}
        onConfirm={() => void cancellation.run(cancel)}
        onCancel={() => setDialog(undefined)}
      />
      <ReservationCancelledModal
        visible={dialog === 'cancelled'}
        onOkay={() => {
          setDialog(undefined);
          onDone();
        }}
      />
    </View>
  );
}

const look = StyleSheet.create({ section: { gap: 8 } });
