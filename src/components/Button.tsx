import {
  ActivityIndicator,
  StyleSheet,
  Text,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { colors, spacing } from '../config/theme';
import { styles } from './styles/styles';
import { Touchable } from './Touchable';

const LOOKS = {
  primary: {
    body: styles['button-primary'],
    label: styles['button-text'],
    spinner: colors.text.inverse,
  },
  light: {
    body: styles['button-light'],
    label: styles['button-text-light'],
    spinner: colors.text.dark,
  },
  secondary: {
    body: styles['button-secondary'],
    label: styles['button-text-secondary'],
    spinner: colors.primary[500],
  },
};
const DISABLED = { body: styles['button-disabled'], label: styles['button-text-disabled'] };

/** The highest font scale for pill buttons: larger text would run out of their round ends. */
export const PILL_TEXT_GROWTH = 1.5;

interface ButtonProps {
  title: string;
  onPress?: () => void;
  variant?: keyof typeof LOOKS;
  disabled?: boolean;
  /** Shows a spinner and ignores taps, without the disabled style. */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

export function Button({
  title,
  onPress,
  variant = 'primary',
  disabled = false,
  loading = false,
  style,
  textStyle,
  testID,
  accessibilityLabel,
}: ButtonProps) {
  const variantStyle = LOOKS[variant];
  const { body, label } = disabled ? DISABLED : variantStyle;

  return (
    <Touchable
      style={[body, style]}
      pressedOpacity={0.8}
      onPress={onPress}
      disabled={disabled || loading}
      aria-busy={loading}
      aria-label={accessibilityLabel}
      testID={testID}
    >
      {loading && (
        <ActivityIndicator
          size="small"
          color={variantStyle.spinner}
          style={look.spinner}
          aria-hidden
        />
      )}
      <Text style={[label, textStyle]} maxFontSizeMultiplier={PILL_TEXT_GROWTH}>
        {title}
      </Text>
    </Touchable>
  );
}

const look = StyleSheet.create({ spinner: { marginRight: spacing.sm } });
