import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { borderRadius, colors, spacing, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { CodeEntry } from './codeEntry';

const SIDES = 48;
const SMALLEST = 32;

export const codeBoxGap = (windowWidth: number) => (windowWidth < 375 ? spacing.xs : spacing.sm);

export function largestCodeBox(windowWidth: number): number {
  if (windowWidth < 375) return 45;
  return windowWidth < 414 ? 50 : 55;
}

/** A side of one of eight boxes that share the width. */
export function codeBoxSize(windowWidth: number): number {
  const fitting = Math.floor((windowWidth - SIDES - 7 * codeBoxGap(windowWidth)) / 8);
  return Math.max(SMALLEST, Math.min(largestCodeBox(windowWidth), fitting));
}

interface CodeBoxesProps {
  entry: CodeEntry;
  size: number;
  gap: number;
  autoFocus?: boolean;
}

export function CodeBoxes({ entry, size, gap, autoFocus = false }: CodeBoxesProps) {
  const { t } = useTranslation();
  const [focused, setFocused] = useState<number>();

  return (
    <View style={[look.row, { gap }]}>
      {entry.digits.map((digit, index) => (
        <TextInput
          key={index}
          ref={(box) => entry.register(index, box)}
          value={digit}
          // No longest text: a code may be pasted with blanks, and into any box.
          onChangeText={(text) => entry.enter(index, text)}
          onKeyPress={({ nativeEvent }) => {
            if (nativeEvent.key === 'Backspace') entry.stepBack(index);
          }}
          onFocus={() => setFocused(index)}
          onBlur={() => setFocused((now) => (now === index ? undefined : now))}
          editable={!entry.isLocked}
          autoFocus={autoFocus && index === 0}
          selectTextOnFocus
          inputMode="numeric"
          autoComplete={index === 0 ? 'one-time-code' : 'off'}
          importantForAutofill={index === 0 ? 'yes' : 'no'}
          underlineColorAndroid="transparent"
          cursorColor={colors.text.inverse}
          maxFontSizeMultiplier={1.3}
          aria-label={`${t('auth.enterOTP')} ${index + 1}`}
          style={[
            look.box,
            { width: size, height: size },
            digit !== '' && look.filled,
            focused === index && look.focused,
          ]}
        />
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  box: {
    // On the narrowest phones the boxes share the row.
    flexShrink: 1,
    minWidth: 0,
    padding: 0,
    borderWidth: 2,
    borderColor: colors.text.tertiary,
    borderRadius: borderRadius.md,
    backgroundColor: colors.background.secondary,
    fontFamily: typography.fontFamily.primary,
    fontSize: typography.fontSize.xxl,
    color: colors.text.primary,
    textAlign: 'center',
    // The border tells the focus, so the browser's own outline goes.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  filled: { borderColor: colors.text.primary },
  focused: { borderColor: colors.border.focused },
});
