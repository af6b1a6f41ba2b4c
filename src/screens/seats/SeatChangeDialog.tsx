import { StyleSheet, Text, View } from 'react-native';

import { contactSupport } from '../../components/contactSupport';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { seatMoveLines } from '../../services/seats/seatChange';
import { pickedSeatLabel, type MapSeat } from '../../services/seats/seatMapReaders';
import { SeatDialog } from './SeatDialog';
import type { SeatChange } from './useSeatChange';

/** The dialog for the current phase of a seat change. */
export function SeatChangeDialog({ change, onClose }: { change: SeatChange; onClose: () => void }) {
  const { t } = useTranslation();
  const { phase } = change;

  switch (phase.name) {
    case 'loading':
      return null;
    case 'picking':
      return (
        <SeatDialog
          visible={change.isReviewing}
          title={t('seating.confirmChangeTitle')}
          message={t('seating.confirmChangeBody')}
          confirmText={t('seating.confirmChange')}
          onConfirm={change.confirm}
          confirmLoading={change.isBusy}
          cancelText={t('common.cancel')}
          onCancel={() => change.setReviewing(false)}
        >
          <View style={look.move}>
            <MoveEnd caption={t('seating.moveFrom')} seat={phase.options.currentSeat} />
            <Text style={look.top} aria-hidden>
              →
            </Text>
            <MoveEnd caption={t('seating.moveTo')} seat={change.pick} />
          </View>
        </SeatDialog>
      );
    case 'blocked': {
      const { noSeats, messageKey, partner = '' } = phase.block;
      const message = t(messageKey, { partner });
      return noSeats ? (
        <SeatDialog
          visible
          title={t('seating.noSeatsTitle')}
          message={message}
          confirmText={t('seating.contactSupport')}
          onConfirm={() => void contactSupport('[ChangeSeatModal]')}
          cancelText={t('common.close')}
          onCancel={onClose}
        />
      ) : (
        <SeatDialog
          visible
          title={t('seating.changeSeatTitle')}
          message={message}
          confirmText={t('common.close')}
          onConfirm={onClose}
        />
      );
    }
    case 'changed':
      return (
        <SeatDialog
          visible
          title={t('seating.seatChangedTitle')}
          message={t('seating.seatChangedBody', { seat: pickedSeatLabel(phase.seat) })}
          confirmText={t('common.ok')}
          onConfirm={onClose}
        />
      );
  }
}

function MoveEnd({ caption, seat }: { caption: string; seat: MapSeat | null }) {
  const { top, bottom } = seatMoveLines(seat);
  return (
    <View style={look.end}>
      <Text style={look.small}>{caption}</Text>
      <Text style={look.top}>{top}</Text>
      {bottom !== '' && <Text style={look.small}>{bottom}</Text>}
    </View>
  );
}

const look = StyleSheet.create({
  move: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 12 },
  end: {
    flex: 1,
    alignSelf: 'stretch',
    gap: 2,
    padding: 10,
    borderRadius: 12,
    backgroundColor: colors.background.input,
  },
  top: { ...font('semibold', 17, 23), color: colors.text.dark, textAlign: 'center' },
  small: { ...font('regular', 13, 18), color: colors.text.medium, textAlign: 'center' },
});
