import { StyleSheet, Text, TextInput, View, type TextInputProps } from 'react-native';

import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { ALERT } from '../../platform/liveRegions';
import { Touchable } from '../Touchable';

interface DigitsFieldProps extends TextInputProps {
  label: string;
  error?: string;
  /** Adds a button that clears the field. */
  onClear?: () => void;
}

/** A field for card digits, styled for a white dialog. */
export function DigitsField({ label, error, onClear, ...input }: DigitsFieldProps) {
  const { t } = useTranslation();
  return (
    <View style={look.field}>
      <Text style={look.label}>{label}</Text>
      <View style={look.row}>
        <TextInput
          style={[look.input, error !== undefined && look.wrong]}
          aria-label={label}
          keyboardType="number-pad"
          autoCorrect={false}
          placeholderTextColor={colors.text.tertiary}
          {...input}
        />
        {onClear && input.value !== '' && (
          <Touchable
            style={look.clear}
            hitSlop={8}
            onPress={onClear}
            aria-label={t('common.clear', 'Clear')}
          >
            <Text style={look.cross}>×</Text>
          </Touchable>
        )}
      </View>
      {error !== undefined && (
        <Text style={look.error} {...ALERT}>
          {error}
        </Text>
      )}
    </View>
  );
}

const look = StyleSheet.create({
  field: { gap: 6, marginTop: 16 },
  label: { ...font('medium', 13, 18), color: colors.text.medium },
  row: { justifyContent: 'center' },
  input: {
    ...font('regular', 18),
    minHeight: 50,
    paddingLeft: 14,
    paddingRight: 44,
    borderWidth: 1,
    borderColor: colors.border.medium,
    borderRadius: borderRadius.md,
    color: colors.text.dark,
    backgroundColor: colors.background.input,
    outlineWidth: 0,
  },
  wrong: { borderColor: colors.error[700] },
  clear: { position: 'absolute', right: 8, width: 32, alignItems: 'center' },
  cross: { ...font('regular', 24, 32), color: colors.text.medium },
  error: { ...font('regular', 13, 18), color: colors.error[700] },
});
