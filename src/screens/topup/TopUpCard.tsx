/*
 * Draws a top-up as a coloured card with its brand, title and price, and leaves a slot for the
 * caller's button. The palette is resolved from the top-up's own colours, and the offer's texts
 * come from `describeOffer`. Upgrades and points packages share the card but differ in its head
 * and title. The zone chip and the price are exported as well, because the details of a top-up
 * show them without a card. Nothing here has state: quantities and presses belong to the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { BrandOfferRow } from '../../components/commerce/BrandOfferRow';
import {
  type CommerceCardColors,
  resolveCommerceCardColors,
} from '../../components/commerce/commerceCardColors';
import { FormattedPrice } from '../../components/commerce/FormattedPrice';
import { TavoIcon } from '../../components/points/TavoIcon';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { useTranslation } from '../../i18n/i18n';
import { visibleBrandMarkUrl } from '../../services/commerce/commerce';
import type { TopUp } from '../../services/topup/topUpRecord';
import { isPointsTopUp } from '../../utils/topUpFees';
import { describeOffer, type ZoneBadge } from './topUpDescription';

/**
 * Both colours are handed over together, so that background, border and text of a card come out of
 * one palette.
 */
export const cardColors = ({ primaryColor, secondaryColor }: TopUp): CommerceCardColors =>
  resolveCommerceCardColors(primaryColor, secondaryColor);

/**
 * `zone` has to be given for a points package, too, although its card doesn't draw the badge.
 */
interface TopUpCardProps {
  topUp: TopUp;
  /** For a points package, the number of points is shown instead if it is known. */
  title: string;
  caption?: string;
  /** The badge above the title of an upgrade. */
  zone: ZoneBadge;
  /** Shown in the top right corner instead of the offer's badge. */
  corner?: ReactNode;
  /** Shown instead of the price. */
  priceText?: string;
  /** Shown to the right of the price. Its touches don't press the card. */
  action: ReactNode;
  /**
   * Stands below the pressable part, so touching it doesn't press the card.
   */
  hint?: string;
  /** Without it, the card can't be pressed. */
  onPress?: () => void;
  /**
   * Applied after the card's own styles and colours, so it can override them.
   */
  style?: StyleProp<ViewStyle>;
}

/** The card of an upgrade or points package, in the list and in the checkout. */
export function TopUpCard(props: TopUpCardProps) {
  const { topUp, title, caption, zone, corner, priceText, action, hint, onPress, style } = props;
  const { t } = useTranslation();
  // `points` is null if the number isn't known. A known number is drawn at size 40; otherwise the
  // title takes its place at size 18.
  const { points, badge } = describeOffer(topUp, t);
  const palette = cardColors(topUp);
  const ink = { color: palette.text };
  const isPoints = isPointsTopUp(topUp);
  // Only undefined counts as no corner. With null, nothing would be drawn there, but the offer's
  // badge would still be hidden and the space of 90 kept free.
  const hasCorner = corner !== undefined;

  // The inner View holds just the pressable body and the action. The action is placed against the
  // bottom of that View, so a hint below it doesn't move the button away from the price.
  return (
    <View
      style={[
        look.card,
        { backgroundColor: palette.background, borderColor: palette.border },
        style,
      ]}
      testID={`topup-card-${topUp.id}`}
    >
      <View>
        <Touchable style={look.body} pressedOpacity={0.85} disabled={!onPress} onPress={onPress}>
          {!isPoints && (
            <View style={look.head}>
              <Text style={[look.kind, ink]}>{t('topUp.ticket')}</Text>
              <ZoneChip {...zone} />
            </View>
          )}
          <View style={hasCorner && look.besideCorner}>
            <BrandOfferRow
              logoUrl={visibleBrandMarkUrl(topUp)}
              caption={caption}
              captionColor={palette.text}
              offerLabel={hasCorner ? null : badge}
            />
          </View>
          {isPoints ? (
            <View style={look.points}>
              <Text style={[points === null ? look.title : look.figure, ink]}>
                {points ?? title}
              </Text>
              <TavoIcon height={38} />
            </View>
          ) : (
            <Text style={[look.title, ink]}>{title}</Text>
          )}
          <View style={look.priceRow}>
            {priceText === undefined ? (
              <TopUpPrice topUp={topUp} palette={palette} />
            ) : (
              <Text style={[look.amount, ink]}>{priceText}</Text>
            )}
          </View>
        </Touchable>
        <View style={look.action}>{action}</View>
      </View>
      {hint !== undefined && <Text style={[look.hint, ink]}>{hint}</Text>}
      {corner}
    </View>
  );
}

/**
 * Everything in the badge except the label is used as text style and overrides the chip's own. A
 * new field in `ZoneBadge` would therefore end up in the style, too.
 */
export const ZoneChip = ({ label, ...tint }: ZoneBadge) => (
  <Text style={[look.chip, tint]} numberOfLines={1}>
    {label}
  </Text>
);

interface TopUpPriceProps {
  topUp: TopUp;
  /**
   * Without it, the palette is resolved without any colours of the top-up, as in the details,
   * where the price doesn't stand on a card.
   */
  palette?: CommerceCardColors;
}

/** The price of one unit, with the former price crossed out. */
export function TopUpPrice({ topUp, palette = resolveCommerceCardColors() }: TopUpPriceProps) {
  const { t } = useTranslation();
  // `strikePrice` is null if there is no former price to cross out, and the price then stands
  // alone.
  const { price, strikePrice } = describeOffer(topUp, t);
  const { currency } = topUp.pricing;
  // Used for both currency labels and for the whole former price, which leaves the current amount
  // as the only prominent figure.
  const muted = [look.small, { color: palette.mutedText }];
  return (
    <View style={look.prices}>
      <FormattedPrice
        currency={currency}
        amount={price}
        labelStyle={muted}
        amountStyle={[look.amount, { color: palette.text }]}
      />
      {strikePrice !== null && (
        <FormattedPrice
          currency={currency}
          amount={strikePrice}
          labelStyle={muted}
          amountStyle={muted}
          strikethrough
        />
      )}
    </View>
  );
}

const PADDING = 16;
/**
 * The room for the caller's button. The price row is at least 44 high and keeps 138 + 4 = 142 free
 * on its right, so a long price wraps instead of running under the button. The slot has the same
 * minimum height and the same distance from the bottom as that row, which keeps button and price
 * level; change them together.
 */
const ACTION = { width: 138, height: 44 };

const look = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 16 },
  body: { gap: 8, padding: PADDING },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  kind: { ...font('medium', 10, 14), letterSpacing: 0.7 },
  chip: {
    ...font('semibold', 10, 14),
    flexShrink: 1,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 99,
    letterSpacing: 0.4,
  },
  besideCorner: { paddingRight: 90 },
  title: { ...font('semibold', 18, 24), flexShrink: 1 },
  points: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  figure: font('semibold', 40, 48),
  priceRow: { justifyContent: 'center', minHeight: ACTION.height, paddingRight: ACTION.width + 4 },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
  amount: font('semibold', 22, 28),
  small: font('medium', 12, 16),
  // Next to the card's button, because screen readers don't find a button inside a button.
  action: {
    position: 'absolute',
    right: PADDING,
    bottom: PADDING,
    justifyContent: 'center',
    minHeight: ACTION.height,
    maxWidth: ACTION.width,
  },
  hint: { ...font('regular', 12, 16), paddingHorizontal: PADDING, paddingBottom: PADDING },
});
