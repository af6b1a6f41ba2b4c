import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { Icon } from '../../../components/icons';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';

interface FoldingCardProps {
  title: string;
  startsOpen: boolean;
  children: ReactNode;
}

/** A collapsible card. A tap on its title expands or collapses it. */
export function FoldingCard({ title, startsOpen, children }: FoldingCardProps) {
  const [isOpen, setOpen] = useState(startsOpen);
  return (
    <View style={[purchaseLook.card, look.card]}>
      <Touchable style={look.header} onPress={() => setOpen(!isOpen)} aria-expanded={isOpen}>
        <Text style={look.title}>{title}</Text>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} color={colors.text.primary} />
      </Touchable>
      {isOpen && <View style={look.body}>{children}</View>}
    </View>
  );
}

const look = StyleSheet.create({
  card: { padding: 0 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  title: { ...font('semibold', 15, 20), flex: 1, color: colors.text.inverse },
  body: { gap: 8, padding: 16, paddingTop: 0 },
});
