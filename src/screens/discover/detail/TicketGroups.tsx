import { useRef, type ComponentRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import {
  groupTicketsByCategory,
  type TicketCategory,
} from '../../../services/content/sales/ticketCategories';
import type { ListedTicket } from './ticketOffer';

type Block = ComponentRef<typeof View> | null;

interface TicketGroupsProps {
  tickets: ListedTicket[];
  categories: TicketCategory[];
  eventCap: number | null;
  /** Called by a category button, to scroll to its group. */
  onJump: (group: Block) => void;
  drawTicket: (ticket: ListedTicket) => ReactNode;
}

/** The ticket types of an event, grouped by category. */
export function TicketGroups({
  tickets,
  categories,
  eventCap,
  onJump,
  drawTicket,
}: TicketGroupsProps) {
  const { t } = useTranslation();
  const blocks = useRef<Block[]>([]);
  const groups = groupTicketsByCategory(tickets, categories);
  const isTitled = groups.some(({ title }) => title !== null);

  return (
    <View style={look.stack}>
      <View>
        <Text style={look.title} role="heading">
          {t('discover.selectTicketType')}
        </Text>
        {eventCap !== null && (
          <Text style={purchaseLook.hint}>{t('discover.eventCapHint', { count: eventCap })}</Text>
        )}
      </View>
      {isTitled && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={look.pillRow}
          contentContainerStyle={look.pills}
        >
          {groups.map(({ title }, index) => (
            <Touchable
              key={index}
              style={look.pill}
              onPress={() => onJump(blocks.current[index] ?? null)}
            >
              <Text style={purchaseLook.text}>{title ?? t('discover.otherTickets')}</Text>
            </Touchable>
          ))}
        </ScrollView>
      )}
      {groups.map((group, index) => (
        <View
          key={index}
          ref={(block) => {
            blocks.current[index] = block;
          }}
          style={look.stack}
          collapsable={false}
        >
          {isTitled && (
            <Text style={[purchaseLook.heading, look.groupTitle]} role="heading">
              {group.title ?? t('discover.otherTickets')}
            </Text>
          )}
          {group.tickets.map(drawTicket)}
        </View>
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  stack: { gap: 14 },
  title: { ...font('semibold', 20, 28), color: colors.text.inverse },
  /** The row of category buttons is as wide as the screen. */
  pillRow: { flexGrow: 0, marginHorizontal: -16 },
  pills: { gap: 8, paddingHorizontal: 16 },
  pill: {
    paddingVertical: 9,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: colors.border.dark,
    borderRadius: 99,
  },
  groupTitle: { marginTop: 6 },
});
