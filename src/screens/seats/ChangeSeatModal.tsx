import { StyleSheet, Text, View } from 'react-native';

import { Button } from '../../components/Button';
import { Loading } from '../../components/Loading';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import type { SeatChangeOptions, SeatChangeResult } from '../../services/seats/seatChange';
import type { SeatMapConfig } from '../../services/seats/seatMapConfig';
import { pickedSeatLabel } from '../../services/seats/seatMapReaders';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { firstText } from '../../utils/text';
import { SeatChangeDialog } from './SeatChangeDialog';
import { seatLook } from './seatLook';
import { SeatMap } from './SeatMap';
import { availableItems, colorItem } from './SeatMapLegend';
import { SeatPage, SeatPicker } from './SeatPage';
import { useSeatChange, type SeatChange } from './useSeatChange';

interface ChangeSeatModalProps {
  visible: boolean;
  ticket: WalletTicket | null | undefined;
  config: SeatMapConfig;
  onClose: () => void;
  /** Called as soon as the seat has changed, before the user closes the message. */
  onSeatChanged: (result: SeatChangeResult) => void;
}

/** Moves a ticket to another seat in its area. Its QR code stays the same. */
export function ChangeSeatModal(props: ChangeSeatModalProps) {
  const { i18n } = useTranslation();
  if (!props.visible) return null;
  return <ChangeSeatPage key={`${props.ticket?.ticketGuid} ${i18n.language}`} {...props} />;
}

function ChangeSeatPage({ ticket, config, onClose, onSeatChanged }: ChangeSeatModalProps) {
  const { t } = useTranslation();
  const change = useSeatChange(ticket?.ticketGuid ?? '', onSeatChanged);
  const { phase } = change;
  return (
    <SeatPage title={t('seating.changeSeatTitle')} isBusy={change.isBusy} onClose={onClose}>
      {phase.name === 'loading' && <Loading color={colors.text.inverse} style={look.loading} />}
      {phase.name === 'picking' && ticket && (
        <NewSeatPicker ticket={ticket} config={config} options={phase.options} change={change} />
      )}
      <SeatChangeDialog change={change} onClose={onClose} />
    </SeatPage>
  );
}

interface NewSeatPickerProps {
  ticket: WalletTicket;
  config: SeatMapConfig;
  options: SeatChangeOptions;
  change: SeatChange;
}

function NewSeatPicker({ ticket, config, options, change }: NewSeatPickerProps) {
  const { t } = useTranslation();
  const { currentSeat, categoryKeys } = options;
  const { pick, errorKey } = change;
  const name = firstText(ticket.ticketTypeName, ticket.ticketType);
  const current = firstText(
    currentSeat && pickedSeatLabel(currentSeat),
    ticket.seatInfo,
    ticket.seat && pickedSeatLabel({ ...ticket.seat, objectId: ticket.seat.label }),
  );

  return (
    <SeatPicker
      lead={t('seating.oneFreeChange')}
      info={name === '' ? t('seating.changeInfo') : t('seating.changeInfoWithType', { name })}
      map={
        <SeatMap
          config={{ ...config, region: options.region ?? config.region }}
          eventKey={options.eventKey ?? ''}
          interactive
          mySeats={currentSeat ? [currentSeat.objectId] : []}
          availableCategories={categoryKeys}
          channels={options.channelKeys}
          {...change.mapEvents}
        />
      }
      legend={[
        colorItem('mine', t('seating.legendYourSeat')),
        colorItem('selected', t('seating.legendNewSeat')),
        ...availableItems(categoryKeys, change.categories, t),
        colorItem('unavailable', t('seating.legendUnavailable')),
      ]}
    >
      <View style={look.row}>
        <Text style={seatLook.muted}>{t('seating.currentSeat')}</Text>
        <Text style={[seatLook.seat, look.value]}>{current}</Text>
      </View>
      <View style={look.row} {...STATUS}>
        <Text style={seatLook.muted}>{t('seating.newSeat')}</Text>
        <Text style={[seatLook.seat, look.value, !pick && look.awaited]}>
          {pick ? pickedSeatLabel(pick) : t('seating.tapASeat')}
        </Text>
      </View>
      {errorKey !== undefined && (
        <Text style={seatLook.error} {...STATUS}>
          {t(errorKey)}
        </Text>
      )}
      <Button
        variant="light"
        title={t('seating.reviewChange')}
        disabled={!pick || change.isBusy}
        style={!pick && seatLook.faded}
        onPress={() => change.setReviewing(true)}
      />
    </SeatPicker>
  );
}

const look = StyleSheet.create({
  loading: { backgroundColor: 'transparent' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  value: { flex: 1, textAlign: 'right' },
  awaited: { color: colors.text.tertiary },
});
