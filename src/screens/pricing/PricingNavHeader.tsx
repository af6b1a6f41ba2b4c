/*
 * Draws the top row of the pricing screens: a back arrow, the flow's title and an empty box as
 * wide as the arrow's. Without a handler from the caller, the arrow goes back one screen.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BackArrowIcon } from '../../components/payments/purchaseIcons';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { goBack } from './pricingRouting';

export function PricingNavHeader({ onBack = goBack }: { onBack?: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={look.row}>
      <Touchable style={look.side} onPress={onBack} aria-label={t('common.back')}>
        <BackArrowIcon />
      </Touchable>
      <Text style={look.title} numberOfLines={1} maxFontSizeMultiplier={1.2} role="heading">
        {t('navigation.nameYourPrice')}
      </Text>
      <View style={look.side} />
    </View>
  );
}

/**
 * The two sides are 40 wide each and the title takes the rest, so the title is centred on the
 * screen and not just in the space beside the arrow.
 */
const look = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border.inactive,
  },
  side: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  title: { ...font('display', 35, 44), flex: 1, color: colors.text.primary, textAlign: 'center' },
});
