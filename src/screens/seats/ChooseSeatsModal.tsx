import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { Button } from '../../components/Button';
import { Icon } from '../../components/icons';
import { Spinner } from '../../components/Spinner';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { ALERT, STATUS } from '../../platform/liveRegions';
import type { DiscoverPurchase } from '../../services/discover/discoverPurchase';
import {
  readCheckoutSeats,
  seatChoiceTicketGroups,
  type CheckoutSeats,
} from '../../services/seats/checkoutSeats';
import type { SeatMapConfig } from '../../services/seats/seatMapConfig';
import { pickedSeatLabel } from '../../services/seats/seatMapReaders';
import { firstText } from '../../utils/text';
import { SeatDialog } from './SeatDialog';
import { seatLook } from './seatLook';
import { SeatMap } from './SeatMap';
import { availableItems, colorItem } from './SeatMapLegend';
import { SeatPage, SeatPicker } from './SeatPage';
import { useSeatChoice, type SeatChoice } from './useSeatChoice';

/** The app sells only seats that aren't assigned to a partner's sales channel. */
const PUBLIC_SALE = ['NO_CHANNEL'];

interface ChooseSeatsModalProps {
  visible: boolean;
  purchase: DiscoverPurchase;
  /** Names by ticket type id. */
  lineNames?: Record<string, string>;
  config: SeatMapConfig;
  holdExpired?: boolean;
  /** Called on closing without a choice. The held seats stay. */
  onClose: () => void;
  onSeatsChosen: (purchase: DiscoverPurchase) => void;
  /** A choice got no answer, so it is unknown whether the old or the new seats are held. */
  onUnanswered?: () => void;
  /** The back end no longer accepts a seat choice for this hold. */
  onSeatChoiceClosed: () => void;
  onHoldLost: () => void;
}

/** Lets the buyer choose one seat for each held ticket. */
export function ChooseSeatsModal(props: ChooseSeatsModalProps) {
  const seats = readCheckoutSeats(props.purchase);
  if (!props.visible || seats === null || seats.eventKey === null) return null;
  return <ChooseSeatsPage {...props} seats={seats} eventKey={seats.eventKey} />;
}

function ChooseSeatsPage(
  props: ChooseSeatsModalProps & { seats: CheckoutSeats; eventKey: string },
) {
  const { seats, eventKey, config, lineNames = {}, onClose } = props;
  const { t } = useTranslation();
  const choice = useSeatChoice(props);
  const { phase, block, isBusy } = choice;

  const groups = seatChoiceTicketGroups(seats).map(({ ticketTypeId, count }) => ({
    name: firstText(lineNames[ticketTypeId], t('seating.ticketFallbackName')),
    count,
  }));
  const legend = [
    ...availableItems(choice.map.availableCategories, choice.categories, t),
    colorItem('selected', t('seating.legendSelected')),
    colorItem('mine', t('seating.legendYourCurrentSeats')),
    colorItem('unavailable', t('seating.legendUnavailable')),
  ];

  return (
    <SeatPage title={t('seating.chooseSeatsTitle')} isBusy={isBusy} onClose={onClose}>
      <SeatPicker
        lead={`${groups.map((group) => t('seating.ticketsOfType', group)).join(', ')}.`}
        info={
          seats.multipleTicketTypes
            ? t('seating.chooseInfoManyTypes')
            : t('seating.chooseInfoOneType', groups[0]!)
        }
        map={
          <>
            <SeatMap config={config} eventKey={eventKey} channels={PUBLIC_SALE} {...choice.map} />
            {phase === 'preparing' && (
              <View style={[StyleSheet.absoluteFill, look.preparing]}>
                <Spinner size="small" color={colors.text.inverse} />
              </View>
            )}
          </>
        }
        legend={phase === 'picking' ? legend : []}
      >
        {phase === 'unavailable' ? (
          <Text style={seatLook.muted} {...ALERT}>
            {t('seating.chooseUnavailable')}
          </Text>
        ) : (
          <ChosenSeatList choice={choice} />
        )}
        <Button
          variant="secondary"
          title={t('seating.keepCurrentSeats')}
          disabled={isBusy}
          style={isBusy && seatLook.faded}
          onPress={onClose}
        />
      </SeatPicker>
      {block && (
        <SeatDialog
          visible
          title={t('seating.chooseSeatsTitle')}
          message={t(block.messageKey)}
          confirmText={t('common.ok')}
          onConfirm={block.kind === 'closed' ? props.onSeatChoiceClosed : props.onHoldLost}
        />
      )}
    </SeatPage>
  );
}

function ChosenSeatList({ choice }: { choice: SeatChoice }) {
  const { t } = useTranslation();
  const { picks, hint, error, isBusy, canConfirm } = choice;
  return (
    <>
      <Text style={seatLook.muted} {...STATUS}>
        {t('seating.selectedCount', { selected: picks.selection.length, total: picks.max })}
      </Text>
      <ScrollView style={look.list}>
        {picks.selection.map((pick) => (
          <Touchable
            key={pick.objectId}
            style={look.line}
            disabled={isBusy}
            onPress={() => choice.remove(pick.objectId)}
            aria-label={t('seating.removeSeat', { seat: pickedSeatLabel(pick) })}
          >
            <Text style={[seatLook.seat, look.label]}>
              {pickedSeatLabel(pick)}
              {pick.held && <Text style={seatLook.muted}>{`  · ${t('seating.currentSeat')}`}</Text>}
            </Text>
            <Icon name="close" size={18} color={colors.text.tertiary} />
          </Touchable>
        ))}
      </ScrollView>
      {hint !== undefined && (
        <Text style={seatLook.muted} {...STATUS}>
          {hint}
        </Text>
      )}
      {error !== undefined && (
        <Text style={seatLook.error} {...STATUS}>
          {error}
        </Text>
      )}
      <Button
        variant="light"
        title={t('seating.confirmSeats')}
        disabled={!canConfirm && !isBusy}
        loading={isBusy}
        style={!canConfirm && !isBusy && seatLook.faded}
        onPress={choice.confirm}
      />
    </>
  );
}

const look = StyleSheet.create({
  // The spinner is in the corner, because the map shows its own messages in the middle.
  preparing: {
    alignItems: 'flex-end',
    padding: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
    pointerEvents: 'none',
  },
  list: { maxHeight: 120, flexGrow: 0 },
  line: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
});
