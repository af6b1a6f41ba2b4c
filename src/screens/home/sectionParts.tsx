import { StyleSheet, Text, View } from 'react-native';

import { PILL_TEXT_GROWTH } from '../../components/Button';
import { Icon } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';

/** What the sections of the home screen have in common. */

export const HOME_SIDE_PADDING = 16;

interface SectionHeadingProps {
  title: string;
  /** With an arrow at the right that leads to more. */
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

/** The white button of a card. */
export const CardButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Touchable style={look.button} pressedOpacity={0.85} onPress={onPress}>
    <Text style={look.buttonLabel} numberOfLines={1} maxFontSizeMultiplier={PILL_TEXT_GROWTH}>
      {title}
    </Text>
  </Touchable>
);

export const sectionLook = StyleSheet.create({
  section: { gap: 14 },
  card: {
    gap: 16,
    padding: 16,
    borderWidth: 1,
    borderColor: '#303030',
    borderRadius: borderRadius.xl,
    backgroundColor: colors.background.secondary,
  },
  cardTitle: { ...font('semibold', 18, 24), color: colors.text.inverse },
});

const look = StyleSheet.create({
  headingRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  heading: { ...font('semibold', 26, 32), flex: 1, color: colors.text.inverse },
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: borderRadius.full,
    backgroundColor: colors.background.card,
  },
  buttonLabel: { ...font('semibold', 16, 22), color: colors.text.dark },
});
