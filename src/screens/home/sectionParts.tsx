import { StyleSheet, Text, View } from 'react-native';

import { Icon } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

/** Shared parts of the home screen's sections. */

export const HOME_SIDE_PADDING = 16;

interface SectionHeadingProps {
  title: string;
  /** Adds a link with an arrow at the right end. */
  more?: { label: string; onPress: () => void };
}

export const SectionHeading = ({ title, more }: SectionHeadingProps) => (
  <View style={look.headingRow}>
    <Text style={look.heading} role="heading">
      {title}
    </Text>
    {more && (
      <Touchable hitSlop={10} aria-label={more.label} onPress={more.onPress}>
        <Icon name="arrow-forward" size={24} color={colors.text.inverse} />
      </Touchable>
    )}
  </View>
);

export const sectionLook = StyleSheet.create({ section: { gap: 14 } });

const look = StyleSheet.create({
  headingRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  heading: { ...font('semibold', 26, 32), flex: 1, color: colors.text.inverse },
});
