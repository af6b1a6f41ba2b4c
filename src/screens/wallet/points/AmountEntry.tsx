/*
 * Lets the user type a number of points or pick one from the chips, and shows its worth in money.
 * The value is owned by the parent: typing and chips both go through `onChange`, and the text
 * comes back as `value`. If the card can't pay, the field turns read-only and a tap on it calls
 * `onInactive` instead of focusing the input.
 */
import { useRef, useState, type ComponentRef } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';

import { TavoIcon } from '../../../components/points/TavoIcon';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { focusField } from '../../../platform/keyboard';
import { formatMoneyAmount, majorFromPts, ptsToMinor } from '../../../utils/money';
import { firstText } from '../../../utils/text';
import { canCardPay, obstacleTo, type PayableCard } from './payByPointsRules';

const QUICK_AMOUNTS = [1, 2, 4, 10];
/**
 * Applied twice: `maxLength` limits the raw text, and the slice limits what is left once other
 * characters are removed.
 */
const MAX_DIGITS = 8;

interface AmountEntryProps {
  card: PayableCard | null;
  /** The number of points, as typed. */
  value: string;
  /**
   * Receives digits only, so a pasted '1,250' arrives as '1250'. It may be empty, and nothing here
   * compares a typed amount with the balance.
   */
  onChange: (digits: string) => void;
  /** Called on a tap while the card can't pay. */
  onInactive: () => void;
}

/** The input for the points to pay, with their value in money and buttons for common amounts. */
export function AmountEntry({ card, value, onChange, onInactive }: AmountEntryProps) {
  const { t } = useTranslation();
  // Lets a tap anywhere in the field, such as on its label, focus the input.
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [isFocused, setFocused] = useState(false);
  const canPay = canCardPay(card);
  // The fallback serves only the displayed worth. Without a card the chips are disabled before
  // their amounts are converted.
  const currency = card?.currency ?? 'HKD';
  // An empty or zero input is converted as 1 point, so the line then shows the rate. With '25' it
  // shows the worth of 25.
  const converted = Math.max(1, Number(value));
  // The values that the translated texts insert, for the conversion line and the chips alike.
  const valueOf = (points: number) => ({
    amount: formatMoneyAmount(majorFromPts(points)),
    currency,
  });

  return (
    <View style={look.entry}>
      <Pressable
        style={[look.field, isFocused && look.focused, !canPay && look.faded]}
        onPress={canPay ? () => focusField(input.current) : onInactive}
        accessible={false}
        tabIndex={-1}
        testID="amount-field"
      >
        <Text style={look.label}>{t('payByPoints.enterAmount')}</Text>
        <View style={[look.row, look.wraps, !canPay && look.untouchable]}>
          <View style={look.row}>
            <View>
              {/* This invisible text gives the input the width of its digits. */}
              <Text style={[look.figure, look.ruler]} aria-hidden>
                {firstText(value, '0')}
              </Text>
              <TextInput
                ref={input}
                style={[look.figure, look.input]}
                value={value}
                onChangeText={(text) => onChange(text.replace(/\D/g, '').slice(0, MAX_DIGITS))}
                onFocus={() => setFocused(true)}
                onBlur={() => setFocused(false)}
                readOnly={!canPay}
                maxLength={MAX_DIGITS}
                keyboardType="number-pad"
                placeholder="0"
                placeholderTextColor={colors.text.secondary}
                aria-label={t('payByPoints.enterAmount')}
              />
            </View>
            <TavoIcon height={24} />
          </View>
          <View style={look.row}>
            <Text style={look.conversion}>{formatMoneyAmount(converted)}</Text>
            <TavoIcon size={12} />
            <Text style={look.conversion}>
              {t('payByPoints.conversionEquals', valueOf(converted))}
            </Text>
          </View>
        </View>
      </Pressable>
      <View style={look.chips}>
        {QUICK_AMOUNTS.map((points) => {
          // Each chip is checked on its own, in the minor units of the card's currency, so one
          // card may allow 2 points but not 10. A chip is active only if `obstacleTo` finds no
          // reason against its amount.
          const disabled = !card || obstacleTo(card, ptsToMinor(points, currency)) !== undefined;
          // The highlight compares texts, so '4' marks the chip for 4 but '04' marks none.
          return (
            <Touchable
              key={points}
              style={[look.chip, value === `${points}` && look.focused, disabled && look.faded]}
              onPress={() => onChange(String(points))}
              disabled={disabled}
              testID={`amount-chip-${points}`}
            >
              <Text style={look.chipPoints}>{points}</Text>
              <Text style={look.chipWorth}>{t('payByPoints.chipHkd', valueOf(points))}</Text>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * Spread first in the field and the chips. `focused` follows them in the style arrays, and so
 * replaces the border colour.
 */
const BOX = {
  borderWidth: 1,
  borderColor: colors.border.control,
  borderRadius: 12,
  backgroundColor: colors.background.secondary,
};

/**
 * `input` lies exactly over `ruler`, and both use `figure`. With different fonts, the measured
 * width would no longer fit the typed digits. `untouchable` lets taps pass through the input to
 * the field around it, which is how `onInactive` gets called while the card can't pay.
 */
const look = StyleSheet.create({
  entry: { gap: 10 },
  field: { ...BOX, paddingVertical: 10, paddingHorizontal: 14 },
  focused: { borderColor: colors.border.focused },
  faded: { opacity: 0.4 },
  untouchable: { pointerEvents: 'none' },
  label: { ...font('medium', 12, 17), color: colors.text.subtle },
  row: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  wraps: { flexWrap: 'wrap', justifyContent: 'space-between' },
  figure: { ...font('displaySemibold', 35, 44), color: colors.text.inverse },
  ruler: { paddingRight: 4, opacity: 0 },
  input: { ...StyleSheet.absoluteFill, padding: 0, outlineWidth: 0, outlineStyle: 'solid' },
  conversion: { ...font('regular', 13, 18), color: colors.text.subtle },
  chips: { flexDirection: 'row', gap: 8 },
  chip: { ...BOX, flex: 1, alignItems: 'center', paddingVertical: 6 },
  chipPoints: { ...font('displaySemibold', 24, 28), color: colors.text.inverse },
  chipWorth: { ...font('regular', 11, 15), color: colors.text.subtle, textAlign: 'center' },
});
