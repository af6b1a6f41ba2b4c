import { StyleSheet, View } from 'react-native';

import { FormattedPrice } from '../../components/commerce/FormattedPrice';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

interface OfferPriceProps {
  currency: string;
  price: number;
  /** The former, higher price, shown crossed out. */
  strikePrice: number | null;
  isMuted?: boolean;
}

export function OfferPrice({ currency, price, strikePrice, isMuted = false }: OfferPriceProps) {
  const text = [look.price, isMuted && look.muted];
  return (
    <View style={look.row}>
      <FormattedPrice currency={currency} amount={price} labelStyle={text} amountStyle={text} />
      {strikePrice !== null && (
        <FormattedPrice
          currency={currency}
          amount={strikePrice}
          labelStyle={look.former}
          amountStyle={look.former}
          strikethrough
        />
      )}
    </View>
  );
}

const look = StyleSheet.create({
  row: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 8,
  },
  price: { ...font('semibold', 20, 26), color: colors.text.inverse },
  muted: { color: colors.text.tertiary },
  former: { ...font('regular', 13, 18), color: colors.text.tertiary },
});
