/*
 * Draws wishlist lines as rows with picture, title, size, quantity and price. `WishlistRow` leaves
 * the quantity to its children and the amount to its caller, so the summary screen can place a
 * stepper there, while `WishlistLinesCard` places a fixed quantity and the line's total.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Thumbnail } from '../../components/Thumbnail';
import { useTranslation } from '../../i18n/i18n';
import type { WishlistLine } from '../../services/shop/shopRecords';
import { firstText } from '../../utils/text';
import { shopLook, ShopPrice } from './shopParts';

interface WishlistRowProps {
  line: WishlistLine;
  /**
   * Shown as it is passed, without multiplying it by the quantity of the line.
   */
  amount: number;
  /** The quantity, shown next to the amount. */
  children: ReactNode;
}

/**
 * A line without a variant title is shown as one size, so the size is not left blank.
 */
export function WishlistRow({ line, amount, children }: WishlistRowProps) {
  const { t } = useTranslation();
  return (
    <View style={shopLook.row} testID="wishlist-line">
      <Thumbnail uri={line.imageUrl} size={76} icon="shirt-outline" contentFit="contain" />
      <View style={shopLook.rowWords}>
        <Text style={shopLook.heading} numberOfLines={2}>
          {line.product_title}
        </Text>
        <Text style={shopLook.note}>
          {t('shop.size')} {firstText(line.variant_title, t('shop.oneSize'))}
        </Text>
        <View style={shopLook.apart}>
          {children}
          <ShopPrice amount={amount} />
        </View>
      </View>
    </View>
  );
}

/** The lines of a submitted wishlist, each with its total. */
export function WishlistLinesCard({ lines }: { lines: readonly WishlistLine[] }) {
  // A price of 25 and a quantity of 3 show 75. The index can serve as the key because the lines
  // are only displayed here, not edited or reordered.
  const { t } = useTranslation();
  return (
    <View style={[shopLook.card, look.card]}>
      <Text style={shopLook.heading} role="heading">
        {t('shop.wishlistSummary')}
      </Text>
      {lines.map((line, index) => (
        <WishlistRow key={index} line={line} amount={line.price * line.quantity}>
          <Text style={shopLook.note}>
            {t('shop.qty')} {line.quantity}
          </Text>
        </WishlistRow>
      ))}
    </View>
  );
}

const look = StyleSheet.create({ card: { gap: 16, padding: 16 } });
