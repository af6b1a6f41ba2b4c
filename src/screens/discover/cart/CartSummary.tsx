import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../../components/Button';
import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { SummaryRow } from '../../../components/payments/SummaryRow';
import { Touchable } from '../../../components/Touchable';
import { useKeyboardHeight } from '../../../components/useKeyboardHeight';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ALERT } from '../../../platform/liveRegions';
import type { DiscoverOrder } from '../../../services/discover/discoverPurchase';
import { formatTimeLeft } from '../../../utils/time';
import { formatServiceFeePercent } from '../../../utils/topUpFees';
import { applyCode } from './cartChanges';
import { payForCart } from './cartPayment';
import type { HeldOrder } from './useHeldOrder';
import { useHoldEnd } from './useHoldEnd';

/** The cart's footer above the keyboard: countdown, discount code, total and pay button. */
export function CartSummary({ order, held }: { order: DiscoverOrder; held: HeldOrder }) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const { secondsLeft, isExpired, cardRestricted } = held;
  const end = useHoldEnd(held);
  const timeText = () => {
    if (end.isUnclear) {
      return `${t('discover.processingTimeout')}\n${t('discover.processingTimeoutBody')}`;
    }
    if (isExpired) return t('discover.holdExpired');
    return t('discover.holdExpiresIn', { time: formatTimeLeft(secondsLeft ?? 0) });
  };
  const { currency, discountAmount, discountCode: code = '' } = order;
  const isDiscounted = discountAmount !== 0;
  const percent = formatServiceFeePercent(order.serviceFeeRate);

  return (
    <View style={[purchaseLook.footer, { paddingBottom: keyboardHeight + insets.bottom + 16 }]}>
      <View>
        <Text style={purchaseLook.heading} role="heading">
          {t('discover.totalSummary')}
        </Text>
        {secondsLeft !== null && (
          <Text
            style={[purchaseLook.hint, isExpired && look.warning]}
            // Not while it counts down: each second would be read aloud.
            {...(isExpired && ALERT)}
          >
            {timeText()}
          </Text>
        )}
      </View>
      {!cardRestricted && <DiscountCodeField held={held} />}

      <View style={look.sums}>
        <SummaryRow
          label={t('discover.subTotal')}
          currency={currency}
          amount={(isDiscounted ? order.listBaseAmount : null) ?? order.baseAmount}
        />
        {isDiscounted && (
          <SummaryRow
            label={
              cardRestricted
                ? t('discover.discount', 'Discount')
                : t('discover.discountLine', { code })
            }
            currency={currency}
            amount={discountAmount}
            isDeducted
          />
        )}
        {order.discountPartial && (
          <Text style={purchaseLook.hint}>{t('discover.discountPartial')}</Text>
        )}
        <SummaryRow
          label={t('discover.serviceFeeWithPercent', { percent })}
          currency={currency}
          amount={order.serviceFee}
        />
        <SummaryRow
          label={t('discover.total')}
          currency={currency}
          amount={order.totalAmount}
          isTotal
          testID="cart-total"
        />
      </View>
      <Button
        variant="light"
        title={t(isExpired ? 'discover.holdExpiredCta' : 'discover.payNow')}
        style={isExpired && look.dimmed}
        loading={held.isBusy}
        onPress={isExpired ? end.leave : () => payForCart(held)}
      />
    </View>
  );
}

function DiscountCodeField({ held }: { held: HeldOrder }) {
  const { t } = useTranslation();
  const { text, message } = held.code;
  const disabled = held.activity !== null || held.isExpired;
  return (
    <View style={look.sums}>
      <Text style={purchaseLook.hint}>{t('discover.oneCode')}</Text>
      <View style={[look.codeRow, disabled && look.dimmed]}>
        <TextInput
          style={look.input}
          value={text}
          onChangeText={(typed) => held.setCode({ text: typed, isEdited: true })}
          onSubmitEditing={() => applyCode(held)}
          placeholder={t('discover.codePlaceholder')}
          placeholderTextColor={colors.text.tertiary}
          aria-label={t('discover.codePlaceholder')}
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={100}
          editable={!disabled}
        />
        <Touchable style={look.apply} disabled={disabled} onPress={() => applyCode(held)}>
          <Text style={look.applyLabel}>{t('discover.applyCode')}</Text>
        </Touchable>
      </View>
      {message !== undefined && (
        <Text style={[purchaseLook.hint, look.warning]} {...ALERT}>
          {message}
        </Text>
      )}
    </View>
  );
}

const pill = { minHeight: 44, paddingHorizontal: 18, borderWidth: 1, borderRadius: 22 };

const look = StyleSheet.create({
  sums: { gap: 4 },
  warning: { color: colors.warning[500] },
  dimmed: { opacity: 0.6 },
  codeRow: { flexDirection: 'row', gap: 8 },
  input: {
    ...pill,
    ...font('regular', 15),
    flex: 1,
    minWidth: 0,
    borderColor: colors.border.dark,
    color: colors.text.inverse,
    outlineWidth: 0,
  },
  apply: { ...pill, justifyContent: 'center', borderColor: colors.text.primary },
  applyLabel: { ...font('semibold', 15, 20), color: colors.text.inverse },
});
