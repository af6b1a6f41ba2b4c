import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  TextInput,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { FONT_FAMILIES } from '../../config/fonts';
import { borderRadius, colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { focusField } from '../../platform/keyboard';
import { ALERT } from '../../platform/liveRegions';
import { faintWhite } from '../styles/shared';

interface OtpInputProps {
  length?: number;
  onComplete: (code: string) => void;
  onChange?: (digits: string) => void;
  error?: string;
  autoFocus?: boolean;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<ViewStyle>;
  errorStyle?: StyleProp<TextStyle>;
}

/**
 * A row of boxes for a one-time code. A filled box is emptied when it gets the focus. To empty all
 * boxes, change the `key`.
 */
export function OtpInput({
  length = 6,
  onComplete,
  onChange,
  error = '',
  autoFocus = true,
  disabled = false,
  containerStyle,
  inputStyle,
  errorStyle,
}: OtpInputProps) {
  const { t } = useTranslation();
  const [cells, setCells] = useState(() => Array.from({ length }, () => ''));
  /** The current digits. State would be stale when two digits arrive before a re-render. */
  const latest = useRef(cells);
  const [focused, setFocused] = useState<number>();
  const fields = useRef<(ComponentRef<typeof TextInput> | null)[]>([]);

  const reportStart = useEffectEvent(() => onChange?.(''));
  useEffect(() => reportStart(), []);

  function change(next: string[]) {
    latest.current = next;
    setCells(next);
    onChange?.(next.join(''));
    if (!next.includes('')) onComplete(next.join(''));
  }

  const withDigit = (index: number, digit: string) =>
    latest.current.map((cell, place) => (place === index ? digit : cell));

  /** Empties a box and focuses it. */
  function moveTo(index: number) {
    if ((latest.current[index] ?? '') !== '') change(withDigit(index, ''));
    focusField(fields.current[index]);
  }

  function type(index: number, text: string) {
    if (disabled) return;
    const digits = text.replace(/[^0-9]/g, '');
    if (digits.length > 1) {
      // A pasted or autofilled code fills the boxes from the first one on, wherever it was entered.
      change(latest.current.map((_, place) => digits[place] ?? ''));
      fields.current[Math.min(digits.length, length) - 1]?.focus();
      return;
    }
    const next = withDigit(index, digits);
    change(next);
    if (digits === '' || index === length - 1) return;
    // If the digit just typed completed the code, the next box keeps its own digit.
    if (next.includes('')) moveTo(index + 1);
    else fields.current[index + 1]?.focus();
  }

  return (
    <View style={containerStyle}>
      <View style={look.row}>
        {cells.map((digit, index) => (
          <Pressable
            key={index}
            onPress={() => moveTo(index)}
            disabled={disabled}
            style={[
              look.box,
              focused === index && look.focused,
              error !== '' && look.failed,
              inputStyle,
            ]}
          >
            <Text style={[look.digit, digit !== '' && look.filled]} aria-hidden>
              {digit}
            </Text>
            <TextInput
              ref={(field) => {
                fields.current[index] = field;
              }}
              value={digit}
              onChangeText={(text) => type(index, text)}
              onKeyPress={({ nativeEvent }) => {
                if (nativeEvent.key === 'Backspace' && latest.current[index] === '' && index > 0) {
                  moveTo(index - 1);
                }
              }}
              onFocus={() => setFocused(index)}
              onBlur={() => setFocused((now) => (now === index ? undefined : now))}
              editable={!disabled}
              autoFocus={autoFocus && index === 0}
              // The first box accepts a whole pasted code, which may contain spaces.
              maxLength={index === 0 ? undefined : 1}
              autoComplete={index === 0 ? 'one-time-code' : 'off'}
              importantForAutofill={index === 0 ? 'yes' : 'no'}
              inputMode="numeric"
              selectTextOnFocus
              contextMenuHidden
              caretHidden
              aria-label={`${t('auth.enterOTP')} ${index + 1}`}
              style={look.field}
            />
          </Pressable>
        ))}
      </View>
      {error !== '' && (
        <Text style={[look.error, errorStyle]} {...ALERT}>
          {error}
        </Text>
      )}
    </View>
  );
}

const text = { fontFamily: FONT_FAMILIES.instrumentSans.regular, textAlign: 'center' } as const;

const look = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: spacing.sm },
  // On the narrowest phones the six boxes shrink to fit the row.
  box: {
    flexShrink: 1,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    borderRadius: borderRadius.md,
    backgroundColor: faintWhite,
  },
  focused: {
    borderWidth: 3,
    borderColor: colors.text.primary,
    backgroundColor: 'rgba(255, 255, 255, 0.15)',
  },
  failed: { borderColor: colors.error[500] },
  digit: { ...text, fontSize: 20, color: colors.text.subtle },
  filled: { color: colors.text.primary },
  field: { position: 'absolute', width: 1, height: 1, opacity: 0 },
  error: { ...text, marginTop: spacing.sm, fontSize: 14, color: colors.error[500] },
});
