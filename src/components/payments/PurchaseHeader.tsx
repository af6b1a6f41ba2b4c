/*
 * Lays out a row with a back button, a title, and either a cart button or an empty box of the same
 * size. Both sides are 40 wide and the title takes the rest, so it stays centred with or without a
 * cart. The header keeps no state of its own: presses go to the callbacks, or to the navigation if
 * there is no `onBack`.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { COMMERCE_CARD_COLORS } from '../commerce/commerceCardColors';
import { Touchable } from '../Touchable';
import { BackArrowIcon, CartIcon } from './purchaseIcons';

interface PurchaseHeaderProps {
  title: string;
  /** Without it, the arrow goes back one screen. */
  onBack?: () => void;
  /**
   * Dims and blocks the arrow alone. The system's back key and gestures are not handled here.
   */
  backDisabled?: boolean;
  /** Adds a cart button with the number of items. */
  cart?: { count: number; onPress: () => void; disabled?: boolean };
}

/** The header of the purchase screens. */
export function PurchaseHeader({ title, onBack, backDisabled, cart }: PurchaseHeaderProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  // Below 360 the title starts from a smaller font, and a width of exactly 360 keeps the large
  // one. A title that is still too long shrinks further to fit its single line.
  const isNarrow = useWindowDimensions().width < 360;
  return (
    <View style={look.row}>
      <Touchable
        style={[look.side, backDisabled && look.disabled]}
        hitSlop={10}
        disabled={backDisabled}
        onPress={onBack ?? (() => navigation.goBack())}
        aria-label={t('common.back')}
      >
        <BackArrowIcon />
      </Touchable>
      <Text
        style={[look.title, isNarrow && look.smaller]}
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={1.3}
        role="heading"
      >
        {title}
      </Text>
      {cart ? (
        <Touchable
          style={[look.side, cart.disabled && look.disabled]}
          hitSlop={10}
          disabled={cart.disabled}
          onPress={cart.onPress}
          aria-label={t('discover.yourCart')}
        >
          <CartIcon />
          {cart.count > 0 && (
            <Text style={look.count} allowFontScaling={false}>
              {cart.count}
            </Text>
          )}
        </Touchable>
      ) : (
        <View style={look.side} />
      )}
    </View>
  );
}

/**
 * The count's minimum width of 18 and radius of 9 make a circle for one digit and a pill for
 * longer numbers. Its text ignores the system's font scale, so that it doesn't outgrow this shape.
 */
const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 8 },
  side: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.4 },
  title: { ...font('display', 28, 36), flex: 1, color: colors.text.primary, textAlign: 'center' },
  smaller: font('display', 23, 36),
  count: {
    ...font('semibold', 11, 18),
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 18,
    paddingHorizontal: 4,
    borderRadius: 9,
    overflow: 'hidden',
    color: colors.text.inverse,
    backgroundColor: COMMERCE_CARD_COLORS.discountBadge,
    textAlign: 'center',
  },
});
