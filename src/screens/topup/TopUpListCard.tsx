/*
 * Draws one top-up of the list as a card, with an area for changing its quantity in the cart. The
 * card holds no state: the quantity, the limit and the muted flag come from the parent, and
 * presses go back through the two callbacks. TopUpListCard derives the texts and badges and passes
 * all its props on to ActionArea, which picks between a status pill, a stepper and an add button.
 * A press on the card itself opens the details.
 */
import { StyleSheet, Text, View } from 'react-native';

import { QuantityStepper } from '../../components/commerce/QuantityStepper';
import { Icon } from '../../components/icons';
import { OfferCornerBadge } from '../../components/payments/OfferCornerBadge';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import type { TopUp } from '../../services/topup/topUpRecord';
import { hasText } from '../../utils/text';
import { isPointsTopUp } from '../../utils/topUpFees';
import { cardColors, TopUpCard } from './TopUpCard';
import { cardName, describeOffer, getZoneBadge, LIST_ZONES } from './topUpDescription';

interface TopUpListCardProps {
  topUp: TopUp;
  /** The quantity in the cart. */
  quantity: number;
  /**
   * The highest quantity allowed for this top-up. The stepper can't increase once `quantity` has
   * reached it.
   */
  limit: number;
  /** True if another top-up is in the cart. */
  isMuted: boolean;
  /**
   * Also called by the add button, where it takes the quantity from 0 to 1.
   */
  onIncrement: () => void;
  onDecrement: () => void;
}

export function TopUpListCard(props: TopUpListCardProps) {
  const { topUp, quantity, isMuted } = props;
  const { t } = useTranslation();
  const isPoints = isPointsTopUp(topUp);
  // The CMS subtitle wins over the location. With neither, an upgrade has no caption, while a
  // points package gets a translated fallback below.
  const caption = topUp.cmsSubtitle ?? topUp.locationName;
  // Shown as the hint of a muted card, to explain why it can't be added next to the top-up in the
  // cart.
  const oneOnly = t(isPoints ? 'topUp.onePackagePerOrder' : 'topUp.oneUpgradePerOrder');
  // Without both conditions the card gets no `onPress`, so a sold out, purchased or muted top-up
  // doesn't open its details.
  const opens = topUp.status === 'AVAILABLE' && !isMuted;

  return (
    <TopUpCard
      topUp={topUp}
      title={cardName(topUp)}
      caption={isPoints ? (caption ?? t('topUp.pointsEventFallback')) : caption}
      zone={getZoneBadge(topUp, LIST_ZONES)}
      corner={isPoints ? cornerBadge(topUp, describeOffer(topUp, t).badge) : undefined}
      priceText={topUp.pricing.amount === undefined ? 'FREE' : undefined}
      action={<ActionArea {...props} />}
      hint={isMuted ? oneOnly : undefined}
      onPress={opens ? () => navigate('TopUpDetail', { topUp }) : undefined}
      style={[quantity > 0 && look.inCart, isMuted && look.muted]}
    />
  );
}

/**
 * Picks the corner badge of a points package. The offer's label has priority, and the first tag is
 * used only if there is no such label.
 */
function cornerBadge(topUp: TopUp, offerLabel: string | null) {
  if (offerLabel !== null) return <OfferCornerBadge label={offerLabel} />;
  // Only an explicit false hides the tag; a top-up without the field still shows it.
  const showsTag = topUp.showOfferBadge !== false && hasText(topUp.tags?.[0]?.text);
  // No zones are passed, because a first tag with text already supplies the badge's label.
  return showsTag ? <OfferCornerBadge {...getZoneBadge(topUp)} /> : undefined;
}

function ActionArea(props: TopUpListCardProps) {
  const { topUp, quantity, limit, isMuted, onIncrement, onDecrement } = props;
  const { t } = useTranslation();
  const name = cardName(topUp);

  // Checked before the quantity, so these two statuses show the pill whatever the cart holds. The
  // other statuses go on to the stepper or the add button.
  if (topUp.status === 'UNAVAILABLE' || topUp.status === 'MAX_ACQUIRED') {
    const isPurchased = topUp.status === 'MAX_ACQUIRED';
    return (
      <View style={look.pill}>
        {isPurchased && <Icon name="checkmark" size={16} color={colors.status.active} />}
        <Text style={look.pillText}>
          {t(isPurchased ? 'topUp.alreadyPurchased' : 'topUp.soldOut')}
        </Text>
      </View>
    );
  }
  if (quantity > 0) {
    return (
      <QuantityStepper
        quantity={quantity}
        canIncrement={quantity < limit}
        onIncrement={onIncrement}
        onDecrement={onDecrement}
        label={name}
      />
    );
  }
  // The button takes its colours from the top-up's card, so that it matches the card it is drawn
  // on.
  const { addButton, text } = cardColors(topUp);
  return (
    <Touchable
      style={[look.add, { backgroundColor: addButton }, isMuted && look.muted]}
      disabled={isMuted}
      onPress={onIncrement}
      aria-label={`${t('topUp.addToCart')}: ${name}`}
    >
      <Icon name="add" size={24} color={text} />
    </Touchable>
  );
}

const look = StyleSheet.create({
  inCart: { borderColor: colors.border.focused },
  muted: { opacity: 0.6 },
  add: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 99,
    backgroundColor: colors.background.control,
  },
  pillText: { ...font('semibold', 12, 16), flexShrink: 1, color: colors.text.primary },
});
