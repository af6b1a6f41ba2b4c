import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

interface WalletHeaderProps {
  title: string;
  upgradeLabel: string;
  /** Only who has a ticket can add to it. */
  hasTickets: boolean;
  onUpgrade: () => void;
}

export function WalletHeader({ title, upgradeLabel, hasTickets, onUpgrade }: WalletHeaderProps) {
  const insets = useSafeAreaInsets();
  return (
    <View style={[look.bar, { paddingTop: insets.top + 12 }]}>
      <Text style={look.title} numberOfLines={1} role="heading">
        {title}
      </Text>
      <Touchable
        style={[look.upgrade, !hasTickets && look.disabled]}
        onPress={onUpgrade}
        disabled={!hasTickets}
      >
        <Text style={[look.upgradeLabel, !hasTickets && look.disabledLabel]} numberOfLines={2}>
          {upgradeLabel}
        </Text>
      </Touchable>
    </View>
  );
}

const GREY = '#808080';

const look = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingBottom: 12,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
    borderBottomColor: '#333333',
    backgroundColor: '#000000',
  },
  title: {
    flexShrink: 0,
    ...font('display', 35, 44),
    color: colors.text.inverse,
  },
  upgrade: {
    flexShrink: 1,
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: colors.text.inverse,
    borderRadius: 99,
  },
  upgradeLabel: { ...font('medium', 12, 16), color: colors.text.inverse, textAlign: 'center' },
  disabled: { opacity: 0.5, borderColor: GREY },
  disabledLabel: { color: GREY },
});
