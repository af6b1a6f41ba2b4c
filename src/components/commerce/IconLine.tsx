import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { hasText } from '../../utils/text';
import { Icon, type IconName } from '../icons';

interface IconLineProps {
  icon: IconName;
  /** If it is empty, nothing is rendered. */
  text: string | null | undefined;
  numberOfLines?: number;
}

/** A line with an icon, for the date or place of an event. */
export const IconLine = ({ icon, text, numberOfLines }: IconLineProps) =>
  hasText(text) && (
    <View style={look.row}>
      <Icon name={icon} size={16} color={colors.text.tertiary} />
      <Text style={look.text} numberOfLines={numberOfLines}>
        {text}
      </Text>
    </View>
  );

const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...font('regular', 14, 20), flex: 1, color: colors.text.primary },
});
