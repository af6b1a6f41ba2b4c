import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, componentTokens, spacing, typography } from '../../config/theme';
import { Icon } from '../icons';
import { Touchable } from '../Touchable';

interface CheckboxProps {
  checked: boolean;
  /** Called on a press; the caller updates `checked`. */
  onToggle: () => void;
  label?: string;
  /** Shown instead of the label. */
  labelComponent?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>;
  disabled?: boolean;
  boxStyle?: StyleProp<ViewStyle>;
  iconSize?: number;
  /** The accessibility label, for a checkbox without a `label`. */
  'aria-label'?: string;
}

export function Checkbox({
  checked,
  onToggle,
  label = '',
  labelComponent,
  containerStyle,
  disabled = false,
  boxStyle,
  iconSize = 18,
  'aria-label': name,
}: CheckboxProps) {
  return (
    <Touchable
      style={[look.row, containerStyle]}
      onPress={onToggle}
      disabled={disabled}
      role="checkbox"
      aria-label={name}
      aria-checked={checked}
    >
      <View style={[look.box, checked && look.checked, boxStyle]}>
        {checked && <Icon name="checkmark" size={iconSize} color={colors.text.inverse} />}
      </View>
      <View style={look.label}>
        {labelComponent ?? (label !== '' && <Text style={look.text}>{label}</Text>)}
      </View>
    </Touchable>
  );
}

const { size, borderRadius, borderWidth } = componentTokens.checkbox;

const look = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingVertical: spacing.sm,
  },
  box: {
    width: size,
    height: size,
    marginRight: spacing.sm,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius,
    borderWidth,
    borderColor: colors.text.subtle,
    backgroundColor: colors.background.card,
  },
  checked: { borderColor: colors.text.dark, backgroundColor: colors.text.dark },
  label: { flex: 1 },
  text: {
    fontFamily: typography.fontFamily.secondary,
    fontSize: typography.fontSize.lg,
    fontWeight: typography.fontWeight.regular,
    lineHeight: 18,
    color: colors.text.dark,
  },
});
