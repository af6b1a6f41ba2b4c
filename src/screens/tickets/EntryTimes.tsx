/*
 * Draws entry dates and times for a bundle of tickets. The `entryTimeGroups` of the first ticket
 * choose the layout: without groups, each ticket gets a row headed by its own type, and with
 * groups, tickets stand under the group's name. Both layouts format dates and times with the same
 * two helpers.
 */
import { StyleSheet, Text, View } from 'react-native';

import { describeEntryDate } from '../../components/tickets/ticketDescription';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { NO_TIME } from '../../services/tickets/ticketTexts';

/**
 * Only an empty string counts as no time. Other texts are shown unchanged.
 */
const timeOf = ({ displayTime }: WalletTicket) => (displayTime === '' ? NO_TIME : displayTime);

interface EntryTimesProps {
  /** The first ticket of the bundle, whose card is in the wallet. */
  ticket: WalletTicket;
  /**
   * The rows use `ticketGuid` as their key, so it has to differ within a bundle.
   */
  bundle: WalletTicket[];
}

/** The entry times of a bundle's tickets, grouped as in the CMS, or else one by one. */
export function EntryTimes({ ticket, bundle }: EntryTimesProps) {
  const { t } = useTranslation();
  if (ticket.entryTimeGroups.length === 0) {
    return (
      <View style={look.list}>
        {bundle.map((one) => (
          <View key={one.ticketGuid} style={look.row}>
            <View style={look.left}>
              <Text style={look.name}>{one.ticketType} (HKT)</Text>
              <Text style={look.value}>{describeEntryDate(one)}</Text>
            </View>
            <View style={look.right}>
              <Text style={look.name}>{t('booking.time')}</Text>
              <Text style={[look.value, look.time]}>{timeOf(one)}</Text>
            </View>
          </View>
        ))}
      </View>
    );
  }

  // Tickets are matched by `ticketTypeId`, in the order of the bundle. With groups for the ids [1,
  // 2] and [3], a bundle of types 1, 3 and 2 gives two members and then one.
  const groups = ticket.entryTimeGroups.map(({ groupName, ticketTypeIds }) => ({
    groupName,
    members: bundle.filter(({ ticketTypeId }) => ticketTypeIds.includes(ticketTypeId)),
  }));
  // Groups that match no ticket of this bundle are left out, so no heading stands alone. The index
  // will do as a key, since the groups hold no state.
  return (
    <View style={look.list}>
      {groups
        .filter(({ members }) => members.length > 0)
        .map(({ groupName, members }, index) => (
          <View key={index}>
            <Text style={look.name}>{groupName} (HKT)</Text>
            {members.map((one) => (
              <View key={one.ticketGuid} style={look.row}>
                <Text style={look.value}>{describeEntryDate(one)}</Text>
                <Text style={[look.value, look.time]}>{timeOf(one)}</Text>
              </View>
            ))}
          </View>
        ))}
    </View>
  );
}

const look = StyleSheet.create({
  list: { gap: 12 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  left: { flexShrink: 1 },
  right: { flexShrink: 1, alignItems: 'flex-end' },
  name: { ...font('regular', 12, 17), color: colors.text.tertiary },
  value: { ...font('semibold', 16, 22), color: colors.text.primary },
  time: { flexShrink: 1, textAlign: 'right' },
});
