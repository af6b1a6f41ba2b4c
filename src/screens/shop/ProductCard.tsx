import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Icon } from '../../components/icons';
import { Thumbnail } from '../../components/Thumbnail';
import { Touchable } from '../../components/Touchable';
import { SHOP_CURRENCY } from '../../config/constants';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { nodesOf, type ShopProduct } from '../../services/shop/shopRecords';
import { formatMoneyDisplay } from '../../utils/money';
import { shopLook } from './shopParts';

/** The grid's margins, and the gap between its two columns. */
const SPACE_BESIDE_CARDS = 44;

interface ProductCardProps {
  product: ShopProduct;
  unitsPicked: number;
  onPress: () => void;
}

export function ProductCard({ product, unitsPicked, onPress }: ProductCardProps) {
  const { t } = useTranslation();
  const side = (useWindowDimensions().width - SPACE_BESIDE_CARDS) / 2;
  const variants = nodesOf(product.variants);
  const isSoldOut = !variants.some(({ availableForSale }) => availableForSale);

  return (
    <Touchable
      style={[look.card, { width: side }, isSoldOut && look.soldOut]}
      disabled={isSoldOut}
      onPress={onPress}
      testID="product-card"
    >
      <View style={look.picture}>
        <Thumbnail uri={nodesOf(product.images)[0]?.url} size={side} />
        {isSoldOut && (
          <Text style={look.soldOutBadge} aria-hidden>
            {t('shop.soldOut')}
          </Text>
        )}
        {unitsPicked > 0 && (
          <View style={look.picked} testID="units-picked">
            <Text style={look.pickedText}>{unitsPicked}</Text>
            <Icon name="checkmark" size={16} color={colors.text.dark} />
          </View>
        )}
      </View>
      <Text style={shopLook.body} numberOfLines={2}>
        {product.title}
      </Text>
      <Text style={shopLook.heading}>{formatMoneyDisplay(SHOP_CURRENCY, variants[0]?.price)}</Text>
      <Text style={[shopLook.note, !isSoldOut && look.available]}>
        {t(isSoldOut ? 'shop.soldOut' : 'shop.available')}
      </Text>
    </Touchable>
  );
}

const look = StyleSheet.create({
  card: { gap: 2 },
  soldOut: { opacity: 0.5 },
  picture: { marginBottom: 6 },
  soldOutBadge: {
    ...font('semibold', 13, 18),
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    paddingVertical: 6,
    backgroundColor: colors.backdrop[80],
    color: colors.text.inverse,
    textAlign: 'center',
  },
  picked: {
    position: 'absolute',
    top: 8,
    right: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: borderRadius.full,
    backgroundColor: colors.status.active,
  },
  pickedText: { ...font('semibold', 14, 20), color: colors.text.dark },
  available: { color: colors.status.active },
});
