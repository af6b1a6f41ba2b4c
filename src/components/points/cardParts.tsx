import { StyleSheet, Text } from 'react-native';

import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { PILL_TEXT_GROWTH } from '../Button';
import { Touchable } from '../Touchable';

/** Shared parts of the cards on the home screen. */

export const CardButton = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Touchable style={look.button} pressedOpacity={0.85} onPress={onPress}>
    <Text style={look.buttonLabel} numberOfLines={1} maxFontSizeMultiplier={PILL_TEXT_GROWTH}>
      {title}
    </Text>
  </Touchable>
);

export const cardLook = StyleSheet.create({
  card: {
    gap: 16,
    padding: 16,
    borderWidth: 1,
    borderColor: colors.border.section,
    borderRadius: borderRadius.xl,
    backgroundColor: colors.background.secondary,
  },
  title: { ...font('semibold', 18, 24), color: colors.text.inverse },
});

const look = StyleSheet.create({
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
