/*
 * Draws a row of filter chips, a first one for all types and then one for each distinct product
 * type. It keeps no state: the parent passes the selection in and gets the pressed type back.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';

import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ShopProduct } from '../../services/shop/shopRecords';
import { isFilled } from '../../utils/text';
import { shopLook } from './shopParts';

interface TypeChipsProps {
  products: readonly ShopProduct[];
  /** Undefined selects all types. */
  selected: string | undefined;
  /**
   * Gets the type as the product spells it, not in the capitals on the chip, because the parent
   * compares it with `===`.
   */
  onSelect: (type: string | undefined) => void;
}

export function TypeChips({ products, selected, onSelect }: TypeChipsProps) {
  const { t } = useTranslation();
  // The set drops duplicates and keeps the order of first appearance: shirt, cap, shirt gives the
  // chips for all, SHIRT and CAP. Products without a type add no chip and are listed only under
  // all.
  const types = new Set(products.map(({ productType }) => productType).filter(isFilled));
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={look.row}
      role="tablist"
    >
      {[undefined, ...types].map((type) => (
        <Touchable
          key={type ?? ''}
          style={[shopLook.chip, type === selected && look.selected]}
          role="tab"
          aria-selected={type === selected}
          onPress={() => onSelect(type)}
        >
          <Text style={[shopLook.chipText, type === selected && look.selectedText]}>
            {type?.toUpperCase() ?? t('shop.all')}
          </Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

const look = StyleSheet.create({
  row: { gap: 8, padding: 16 },
  selected: { borderColor: colors.border.focused, backgroundColor: colors.background.card },
  selectedText: { color: colors.text.dark },
});
