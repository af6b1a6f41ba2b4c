/*
 * Draws a money field whose text belongs to the parent: the value comes in as a prop and each
 * change goes out through onChangeText. Only the focus is local state. Focus and text together
 * decide whether the label floats, the placeholder shows and the border is highlighted, and a
 * press anywhere on the frame moves the focus into the text input.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';

import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { focusField } from '../../../platform/keyboard';
import { getCurrencyLabel, getCurrencySymbol } from '../../../utils/money';

interface PricingPriceInputProps {
  value: string;
  onChangeText: (text: string) => void;
  currency: string;
  placeholder: string;
  /**
   * Visible as small text only while the field is in use, and hidden from screen readers there,
   * because the input already carries it as its accessible name.
   */
  label: string;
}

/** An input for an amount of money, with a floating label. */
export function PricingPriceInput({
  value,
  onChangeText,
  currency,
  placeholder,
  label,
}: PricingPriceInputProps) {
  // The surrounding Pressable is neither accessible nor a tab stop, so keyboards and screen
  // readers meet one field; it needs this ref to pass a press on.
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [isFocused, setFocused] = useState(false);
  // An empty field without focus shows the placeholder. With focus it shows the label but no
  // symbol, and "840" keeps both label and symbol after the focus has gone.
  const isInUse = isFocused || value !== '';
  return (
    <Pressable
      style={[look.ring, isFocused && look.focusedRing]}
      onPress={() => focusField(input.current)}
      accessible={false}
      tabIndex={-1}
    >
      <View style={[look.frame, isInUse && look.usedFrame]}>
        <View style={look.grows}>
          {isInUse && (
            <Text style={look.label} aria-hidden>
              {label}
            </Text>
          )}
          <View style={look.line}>
            {value !== '' && <Text style={look.amount}>{getCurrencySymbol(currency)}</Text>}
            <TextInput
              ref={input}
              style={[look.amount, look.input]}
              value={value}
              onChangeText={onChangeText}
              onFocus={() => setFocused(true)}
              onBlur={() => setFocused(false)}
              placeholder={isInUse ? '' : placeholder}
              placeholderTextColor={colors.text.tertiary}
              aria-label={label}
              inputMode="decimal"
              maxLength={10}
              cursorColor={colors.text.inverse}
              selectionColor={colors.text.inverse}
              underlineColorAndroid="transparent"
            />
          </View>
        </View>
        <Text style={look.code}>{getCurrencyLabel(currency)}</Text>
      </View>
    </Pressable>
  );
}

/**
 * The ring's margin of -3 cancels its border of 3, and the border is there but transparent without
 * focus, so focusing doesn't move the layout.
 */
const look = StyleSheet.create({
  ring: { margin: -3, borderRadius: 15, borderWidth: 3, borderColor: 'transparent' },
  focusedRing: { borderColor: colors.text.muted },
  frame: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: colors.border.inactive,
  },
  usedFrame: { borderColor: colors.border.focused },
  grows: { flex: 1 },
  label: { ...font('regular', 11, 14), color: colors.text.tertiary },
  line: { flexDirection: 'row', alignItems: 'center' },
  amount: { ...font('regular', 16), color: colors.text.inverse },
  input: { flex: 1, minWidth: 0, padding: 0, outlineStyle: 'solid', outlineWidth: 0 },
  code: { ...font('medium', 14), color: colors.text.primary },
});
