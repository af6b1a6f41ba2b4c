import { StyleSheet, Text, View } from 'react-native';

import { BrandOfferRow } from '../../../components/commerce/BrandOfferRow';
import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { QuantityStepper } from '../../../components/commerce/QuantityStepper';
import {
  OFFER_BADGE_HEIGHT,
  OfferCornerBadge,
} from '../../../components/payments/OfferCornerBadge';
import { useTranslation } from '../../../i18n/i18n';
import type { DiscoverCartParams } from '../../../routing/routes/discover';
import { resolveOffer } from '../../../services/commerce/commerce';
import type { OrderLine } from '../../../services/discover/discoverPurchase';
import { firstText } from '../../../utils/text';
import { OfferPrice } from '../OfferPrice';
import { canRaise } from './cartRules';

interface CartLineCardProps {
  cart: DiscoverCartParams;
  line: OrderLine;
  disabled: boolean;
  onStep: (step: 1 | -1) => void;
}

export function CartLineCard({ cart, line, disabled, onStep }: CartLineCardProps) {
  const { t } = useTranslation();
  const { ticketTypeId: id, unitPrice, chargedUnitPrice, discountPercent } = line;
  const name = firstText(cart.lineNames?.[id], id);
  const offer = cart.lineOffers?.[id] ?? {};
  const isDiscounted = (discountPercent ?? 0) > 0;
  const price = isDiscounted ? (chargedUnitPrice ?? unitPrice) : unitPrice;
  const listPrice = isDiscounted ? unitPrice : undefined;
  const { badge, strikePrice } = resolveOffer(offer, price, { discountPercent, listPrice }, t);

  return (
    <View style={purchaseLook.card} testID="cart-line">
      {badge !== null && <OfferCornerBadge label={badge} style={look.badge} />}
      <View style={badge !== null && look.besideBadge}>
        <BrandOfferRow logoUrl={cart.lineMarks?.[id]} />
      </View>
      <Text style={[purchaseLook.heading, look.name]} numberOfLines={2}>
        {name}
      </Text>
      <View style={look.foot}>
        <View style={purchaseLook.grows}>
          <OfferPrice
            currency={cart.purchase.order.currency}
            price={price}
            strikePrice={strikePrice}
          />
        </View>
        <QuantityStepper
          quantity={line.quantity}
          label={name}
          canDecrement={!disabled}
          canIncrement={!disabled && canRaise(cart, line)}
          onDecrement={() => onStep(-1)}
          onIncrement={() => onStep(1)}
        />
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  badge: { maxWidth: '50%' },
  /** Keeps the name below the badge, even without a brand logo. */
  besideBadge: { minHeight: OFFER_BADGE_HEIGHT - 16, width: '50%' },
  name: { marginTop: 4 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 8 },
});
