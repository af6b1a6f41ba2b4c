import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../components/Button';
import { QuantityStepper } from '../../components/commerce/QuantityStepper';
import { BottomSheet } from '../../components/dialogs/BottomSheet';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import {
  nodesOf,
  optionName,
  type ShopProduct,
  type ShopVariant,
} from '../../services/shop/shopRecords';
import { useWishlist } from '../../stores/WishlistStore';
import { firstText } from '../../utils/text';
import { ProductPictures, SHEET_MARGIN } from './ProductPictures';
import { shopLook, ShopPrice } from './shopParts';

interface ProductDetailsModalProps {
  isVisible: boolean;
  product?: ShopProduct;
  onClose: () => void;
}

/** A product's sizes and quantity. The selection is kept until another product is opened. */
export const ProductDetailsModal = ({ product, ...props }: ProductDetailsModalProps) =>
  product && <ProductSheet key={product.id} product={product} {...props} />;

function ProductSheet({ isVisible, product, onClose }: Required<ProductDetailsModalProps>) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { addToWishlist, limitForProduct, showLimit } = useWishlist();
  const variants = nodesOf(product.variants);
  const [variant, setVariant] = useState(
    variants.find(({ availableForSale }) => availableForSale) ?? variants[0],
  );
  const [quantity, setQuantity] = useState(1);
  const [pictureIndex, setPictureIndex] = useState(0);
  // A ref, because the button still gets a second tap while the sheet slides out.
  const isOpen = useRef(isVisible);
  useEffect(() => {
    isOpen.current = isVisible;
  }, [isVisible]);
  if (!variant) return null;

  const urls = nodesOf(product.images).map(({ url }) => url);

  const raise = () => {
    const limit = limitForProduct(product);
    if (quantity < limit.room) setQuantity(quantity + 1);
    else showLimit(limit);
  };

  const add = () => {
    if (!isOpen.current || !addToWishlist(product, variant.id, quantity)) return;
    isOpen.current = false;
    onClose();
  };

  return (
    <BottomSheet
      visible={isVisible}
      label={product.title}
      onClose={onClose}
      closeButton
      style={look.sheet}
    >
      <ScrollView contentContainerStyle={look.content}>
        <ProductPictures
          urls={urls.length > 0 ? urls : [variant.image?.url ?? '']}
          index={pictureIndex}
          onIndexChange={setPictureIndex}
        />
        <View>
          <Text style={shopLook.title} role="heading">
            {product.title}
          </Text>
          <ShopPrice amount={variant.price} size={20} />
        </View>

        <Text style={shopLook.heading}>{t('shop.selectSize')}</Text>
        <View style={look.sizes} role="radiogroup" aria-label={t('shop.selectSize')}>
          {variants.map((one) => (
            <SizeChip
              key={one.id}
              variant={one}
              isSelected={one.id === variant.id}
              onSelect={setVariant}
            />
          ))}
        </View>
        {(product.maxPerOrder ?? 0) !== 0 && (
          <Text style={shopLook.note}>*Purchase Limit: {product.maxPerOrder} per customer</Text>
        )}

        <View style={look.divider} />
        <Text style={shopLook.heading} role="heading">
          {t('shop.purchaseRules')}
        </Text>
        <Text style={shopLook.body}>{product.description ?? t('shop.checkInventoryUpdates')}</Text>
      </ScrollView>

      <View style={[shopLook.footer, shopLook.row, { paddingBottom: 16 + insets.bottom }]}>
        <QuantityStepper
          quantity={quantity}
          onDecrement={() => setQuantity(Math.max(1, quantity - 1))}
          onIncrement={raise}
        />
        <Button variant="light" title={t('shop.addToWishlist')} onPress={add} style={look.add} />
      </View>
    </BottomSheet>
  );
}

interface SizeChipProps {
  variant: ShopVariant;
  isSelected: boolean;
  onSelect: (variant: ShopVariant) => void;
}

function SizeChip({ variant, isSelected, onSelect }: SizeChipProps) {
  const { t } = useTranslation();
  const isSoldOut = !variant.availableForSale;
  return (
    <Touchable
      style={[shopLook.chip, isSelected && look.selected, isSoldOut && look.soldOut]}
      role="radio"
      aria-checked={isSelected}
      disabled={isSoldOut}
      onPress={() => onSelect(variant)}
    >
      <Text style={[shopLook.chipText, isSoldOut && look.struck]}>
        {firstText(optionName(variant), t('shop.oneSize'))}
      </Text>
    </Touchable>
  );
}

const look = StyleSheet.create({
  sheet: { height: '92%' },
  // The top padding keeps the close button above the pictures.
  content: { gap: 12, padding: SHEET_MARGIN, paddingTop: 72 },
  sizes: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  selected: { borderColor: colors.border.focused, backgroundColor: colors.background.control },
  soldOut: { opacity: 0.4 },
  struck: { textDecorationLine: 'line-through' },
  divider: { height: 1, marginVertical: 4, backgroundColor: colors.gray[800] },
  add: { flex: 1, paddingHorizontal: 12 },
});
