import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

import { colors } from '../../config/theme';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';

interface TextActionProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

/** A button that looks like underlined text, with a touch area large enough for a finger. */
export const TextAction = ({
  title,
  onPress,
  disabled = false,
  style,
  testID,
}: TextActionProps) => (
  <Touchable style={look.area} hitSlop={10} onPress={onPress} disabled={disabled} testID={testID}>
    <Text style={[styles['text-body'], look.words, disabled && look.disabled, style]}>{title}</Text>
  </Touchable>
);

const look = StyleSheet.create({
  area: { alignSelf: 'center', justifyContent: 'center', minHeight: 24 },
  words: { color: colors.text.tertiary, textAlign: 'center', textDecorationLine: 'underline' },
  disabled: { color: colors.text.muted },
});
