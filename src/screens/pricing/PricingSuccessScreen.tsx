/*
 * Tells the user that the order is paid, with a check mark on a disc inside a ring. It takes no
 * parameters and loads nothing.
 */
import { StyleSheet, View } from 'react-native';

import { Icon } from '../../components/icons';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useBackKey } from '../../platform/useBackKey';
import { PricingMessage, Ring } from './PricingFrame';
import { goHome } from './pricingRouting';

/** Confirms a paid order. Every exit leads to the home screen, because the order below is over. */
export function PricingSuccessScreen() {
  const { t } = useTranslation();
  // The button and the arrow don't cover the system's back key, which would otherwise return to
  // the finished order.
  useBackKey(goHome);
  return (
    <PricingMessage
      picture={
        <Ring>
          <View style={look.disc}>
            <Icon name="checkmark" size={60} color={colors.text.onLight} />
          </View>
        </Ring>
      }
      title={t('pricing.success.title')}
      body={t('pricing.success.body')}
      button={t('pricing.success.backToHome')}
      onPress={goHome}
      onBack={goHome}
    />
  );
}

/**
 * The default ring of 140 has a border of 2, which leaves 136 inside and so a gap of 16 around the
 * disc. The radius is half the disc's size.
 */
const look = StyleSheet.create({
  disc: {
    width: 104,
    height: 104,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 52,
    backgroundColor: colors.background.card,
  },
});
