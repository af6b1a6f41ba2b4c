import { StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

interface ChoiceButtonProps {
  label: string;
  /** A small line under the label. */
  note?: string;
  isChosen: boolean;
  /** The user has booked this option already. */
  isHeld?: boolean;
  disabled: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A radio button for a date, a time slot or an answer. */
export function ChoiceButton(props: ChoiceButtonProps) {
  const { label, note, isChosen, isHeld = false, disabled, onPress, style } = props;
  const words = [disabled && look.greyWords, isChosen && look.chosenWords];
  return (
    <Touchable
      role="radio"
      aria-checked={isChosen}
      disabled={disabled}
      onPress={onPress}
      style={[
        look.button,
        disabled && look.grey,
        isHeld && look.held,
        isChosen && look.chosen,
        style,
      ]}
    >
      <Text style={[look.label, words, isChosen && look.bold]}>{label}</Text>
      {note !== undefined && <Text style={[look.note, words]}>{note}</Text>}
    </Touchable>
  );
}

const look = StyleSheet.create({
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 6,
    borderWidth: 1,
    borderColor: colors.border.inactive,
    borderRadius: 12,
  },
  grey: { borderColor: colors.gray[900], backgroundColor: colors.background.secondary },
  held: { borderColor: colors.text.medium, backgroundColor: colors.background.inset },
  chosen: { borderColor: colors.text.inverse, backgroundColor: colors.text.inverse },
  label: { ...font('medium', 14, 20), color: colors.text.inverse, textAlign: 'center' },
  bold: font('semibold', 14, 20),
  note: { ...font('regular', 11, 14), color: colors.text.primary },
  greyWords: { color: colors.text.secondary },
  chosenWords: { color: colors.text.dark },
});
