/*
 * Draws a line about seat changes, with a button if the seat can be changed now. Two rules from
 * the seat service decide separately on the line and on the button, so the line can appear without
 * the button. A press only hands the ticket to the parent.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { canChangeSeat, showsSeatChangeLine } from '../../services/seats/seatChange';
import { areSeatMapsEnabled } from '../../services/seats/seatMapConfig';
import type { WalletTicket } from '../../services/tickets/ticketRecord';

interface SeatChangeLineProps {
  ticket: WalletTicket;
  onChangeSeat: (ticket: WalletTicket) => void;
}

/** Shows below the QR code how often the seat can still be changed. */
export function SeatChangeLine({ ticket, onChangeSeat }: SeatChangeLineProps) {
  const { t } = useTranslation();
  // Read once per render, so that both rules judge by the same setting.
  const isEnabled = areSeatMapsEnabled();
  if (!showsSeatChangeLine(ticket, isEnabled)) return null;

  // A ticket without `seatChange` counts as 0 and gets the text for no free changes. With 2 left,
  // the other text receives 2 as its `count`.
  const count = ticket.seatChange?.changesLeft ?? 0;
  return (
    <View style={look.line} testID="seat-change-bar">
      <Text style={look.text}>
        {t('seating.seatChangesOpen')}
        {'\n'}
        {count > 0 ? t('seating.freeChangesLeft', { count }) : t('seating.noFreeChangesLeft')}
      </Text>
      {canChangeSeat(ticket, isEnabled) && (
        <Touchable
          style={look.button}
          onPress={() => onChangeSeat(ticket)}
          testID="change-seat-button"
        >
          <Text style={look.label}>{t('seating.changeSeatTitle')}</Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * The button's radius of 99 is far more than half its minimum height of 44, so its ends are fully
 * round.
 */
const look = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingTop: 12,
  },
  text: {
    flexShrink: 1,
    ...font('regular', 13, 18),
    color: colors.text.primary,
  },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: colors.text.primary,
    borderRadius: 99,
  },
  label: { ...font('semibold', 14), color: colors.text.primary },
});
