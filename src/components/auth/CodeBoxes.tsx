import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { borderRadius, colors, spacing, typography } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { CodeEntry } from './codeEntry';

const SIDE_MARGINS = 48;
const MIN_BOX_SIZE = 32;

export const codeBoxGap = (windowWidth: number) => (windowWidth < 375 ? spacing.xs : spacing.sm);

export function largestCodeBox(windowWidth: number): number {
  if (windowWidth < 375) return 45;
  return windowWidth < 414 ? 50 : 55;
}

/** The side length of a box, so that eight boxes fit in a row. */
export function codeBoxSize(windowWidth: number): number {
  const fitting = Math.floor((windowWidth - SIDE_MARGINS - 7 * codeBoxGap(windowWidth)) / 8);
  return Math.max(MIN_BOX_SIZE, Math.min(largestCodeBox(windowWidth), fitting));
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
          // No `maxLength`: a code may be pasted with spaces, and into any box.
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
    // On the narrowest phones the boxes shrink to fit the row.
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
    // The border shows the focus, so the browser's own outline is switched off.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  filled: { borderColor: colors.text.primary },
  focused: { borderColor: colors.border.focused },
});
