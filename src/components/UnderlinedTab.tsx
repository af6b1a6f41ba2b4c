import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../config/fonts';
import { colors } from '../config/theme';
import { Touchable } from './Touchable';

interface UnderlinedTabProps {
  label: string;
  selected: boolean;
  inCapitals?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

export const UnderlinedTab = ({ label, selected, inCapitals, ...button }: UnderlinedTabProps) => (
  <Touchable
    role="tab"
    aria-selected={selected}
    onPress={button.onPress}
    style={[look.tab, selected && look.selected, button.style]}
  >
    <Text style={[look.label, selected && look.bright, inCapitals && look.capitals]}>{label}</Text>
  </Touchable>
);

const look = StyleSheet.create({
  tab: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  selected: { borderBottomColor: colors.text.inverse },
  label: { ...font('semibold', 14, 20), color: colors.text.tertiary },
  bright: { color: colors.text.inverse },
  capitals: { textTransform: 'uppercase' },
});
