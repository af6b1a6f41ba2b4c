import { StyleSheet, Text, View } from 'react-native';

import { BrandOfferRow } from '../../../components/commerce/BrandOfferRow';
import { COMMERCE_CARD_COLORS } from '../../../components/commerce/commerceCardColors';
import { purchaseLook } from '../../../components/commerce/purchaseLook';
import { QuantityStepper } from '../../../components/commerce/QuantityStepper';
import { Icon } from '../../../components/icons';
import { OfferCornerBadge } from '../../../components/payments/OfferCornerBadge';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { ticketCardDescription } from '../../../services/commerce/commerce';
import { OfferPrice } from '../OfferPrice';
import type { TicketOffer } from './ticketOffer';

interface TicketTypeCardProps {
  offer: TicketOffer;
  onOpen: () => void;
  onAddFirst: () => void;
  onIncrement: () => void;
  onDecrement: () => void;
}

/**
 * A ticket type in the shape of a ticket stub. The stepper is next to the card's button, because
 * buttons can't be nested.
 */
export function TicketTypeCard({
  offer,
  onOpen,
  onAddFirst,
  onIncrement,
  onDecrement,
}: TicketTypeCardProps) {
  const { t } = useTranslation();
  const { name, badge, brandMarkUrl, price, soldOut, cap, quantity } = offer;
  const description = ticketCardDescription(offer.record);

  return (
    <View style={[purchaseLook.card, look.card, soldOut && look.muted]} testID="ticket-type">
      {badge !== undefined && <OfferCornerBadge label={badge} style={look.badge} />}
      <Touchable
        style={look.body}
        onPress={onOpen}
        accessibilityHint={t('discover.viewTicketDetails')}
        testID="ticket-type-body"
      >
        <BrandOfferRow logoUrl={brandMarkUrl} />
        <Text
          style={[purchaseLook.heading, badge !== undefined && look.besideBadge]}
          numberOfLines={2}
        >
          {name}
        </Text>
        {description !== '' && (
          <Text style={purchaseLook.hint} numberOfLines={2}>
            {description}
          </Text>
        )}
        <View style={[look.prices, !soldOut && look.besideQuantity]}>
          <View style={look.priceRow}>
            {price !== null && <OfferPrice {...offer} price={price} isMuted={soldOut} />}
            {soldOut && <Text style={look.soldOut}>{t('topUp.soldOut')}</Text>}
          </View>
          {cap !== null && (
            <Text style={purchaseLook.hint}>{`${t('discover.ticketLimit')}: ${cap}`}</Text>
          )}
        </View>
      </Touchable>
      {!soldOut && (
        <View style={look.quantity}>
          {quantity === 0 ? (
            <Touchable
              style={[look.add, !offer.canAddFirst && look.disabled]}
              hitSlop={8}
              disabled={!offer.canAddFirst}
              onPress={onAddFirst}
              aria-label={`${t('discover.addToCart')}: ${name}`}
            >
              <Icon name="add" size={22} color={colors.text.inverse} />
            </Touchable>
          ) : (
            <QuantityStepper
              quantity={quantity}
              label={name}
              canIncrement={offer.canAdd}
              onIncrement={onIncrement}
              onDecrement={onDecrement}
            />
          )}
        </View>
      )}
      <View style={look.notch} />
    </View>
  );
}

const look = StyleSheet.create({
  card: { padding: 0 },
  muted: { opacity: 0.55 },
  badge: { maxWidth: '55%' },
  body: { gap: 6, padding: 16, paddingBottom: 22 },
  besideBadge: { paddingRight: 88 },
  prices: { minHeight: 44, marginTop: 6, justifyContent: 'center' },
  besideQuantity: { paddingRight: 146 },
  priceRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
  soldOut: { ...font('semibold', 14, 20), color: colors.status.cancelled },
  quantity: { position: 'absolute', right: 16, bottom: 22 },
  add: {
    width: 43,
    height: 43,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border.dark,
    borderRadius: 22,
    backgroundColor: COMMERCE_CARD_COLORS.addButton,
  },
  disabled: { opacity: 0.35 },
  notch: {
    position: 'absolute',
    bottom: -1,
    alignSelf: 'center',
    width: 24,
    height: 12,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: COMMERCE_CARD_COLORS.border,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: colors.background.primary,
  },
});
