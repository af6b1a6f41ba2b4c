/*
 * Provides the shared layout that the top-up screens place around their own lists. The parts keep
 * no state: a screen passes in its data and callbacks, and the texts come from the translations.
 * TopUpFrame hands the header's props on to PurchaseHeader and asks BaseScreen for the top edge
 * only, so the inset at the bottom is left to BottomBar.
 */
import type { ComponentProps, PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BaseScreen } from '../../components/BaseScreen';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { FormattedPrice } from '../../components/commerce/FormattedPrice';
import { PurchaseHeader } from '../../components/payments/PurchaseHeader';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { RichText } from '../../i18n/RichText';

/** The layout of the top-up screens, with their header. */
export const TopUpFrame = ({
  children,
  ...header
}: PropsWithChildren<ComponentProps<typeof PurchaseHeader>>) => (
  <BaseScreen withPadding={false} edges={['top']}>
    <PurchaseHeader {...header} />
    {children}
  </BaseScreen>
);

/** A text that can contain a `<bold>` part. */
export const Instruction = ({ text }: { text: string }) => (
  <Text style={look.instruction}>
    <RichText text={text} tags={{ bold: look.bold }} />
  </Text>
);

/**
 * Builds on Instruction, so a bold part in the translation gets the same emphasis as in the other
 * top-up texts.
 */
export function OneTopUpBanner() {
  const { t } = useTranslation();
  return (
    <View style={look.banner}>
      <Instruction text={t('topUp.oneTopUpPerTransaction')} />
    </View>
  );
}

/** A bar fixed to the bottom of the screen, below the scrolling content. */
export function BottomBar({
  style,
  children,
}: {
  /**
   * Comes last in the style array and so overrides the bar's own values. A `paddingBottom` given
   * here would replace the one that includes the inset.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}) {
  // The inset is added to the normal padding of 16: an inset of 34 gives 50, and a device without
  // one keeps 16.
  const { bottom } = useSafeAreaInsets();
  return <View style={[look.bar, { paddingBottom: bottom + 16 }, style]}>{children}</View>;
}

/** The order summary, without the service fee. */
export function OrderSummary({ currency, amount }: { currency: string; amount: number }) {
  const { t } = useTranslation();
  return (
    <View testID="topup-order-summary">
      <Text style={look.summary}>{t('topUp.orderSummary')}</Text>
      <FormattedPrice
        currency={currency}
        amount={amount}
        labelStyle={look.currency}
        amountStyle={look.amount}
      />
    </View>
  );
}

/**
 * A component and not an element, so that a list can take it directly as its
 * `ListFooterComponent`.
 */
export const ListEnd = () => <TZYFooter style={look.listEnd} />;

/** The `contentContainerStyle` of the lists. */
export const LIST_CONTENT = { flexGrow: 1, gap: 12, paddingHorizontal: 20, paddingTop: 4 };

/**
 * The instruction and bold styles pass the same numbers to `font`, so only weight and colour set a
 * bold part apart from the text around it.
 */
const look = StyleSheet.create({
  instruction: { ...font('regular', 14, 20), color: colors.text.primary },
  bold: { ...font('semibold', 14, 20), color: colors.text.inverse },
  banner: { padding: 14, borderRadius: 12, backgroundColor: colors.background.secondary },
  bar: {
    gap: 12,
    paddingTop: 16,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderTopColor: '#2B2829',
    backgroundColor: colors.background.secondary,
  },
  summary: { ...font('regular', 12, 16), color: colors.text.tertiary },
  currency: { ...font('medium', 14), color: colors.text.tertiary },
  amount: { ...font('semibold', 24, 30), color: colors.text.inverse },
  listEnd: { marginVertical: 20 },
});
