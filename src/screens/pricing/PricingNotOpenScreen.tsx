/*
 * Tells the user that a session hasn't opened yet, using the texts of the `draft` status. It reads
 * no parameters. The button goes back one screen, and so does the header's arrow by default, as no
 * `onBack` is passed.
 */
import { StyleSheet, Text } from 'react-native';

import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { PricingMessage, Ring } from './PricingFrame';
import { goBack } from './pricingRouting';

/** Opened by push messages and notices only. */
export function PricingNotOpenScreen() {
  const { t } = useTranslation();
  return (
    <PricingMessage
      picture={
        <Ring size={120}>
          <Text style={look.clock} allowFontScaling={false} aria-hidden>
            🕐
          </Text>
        </Ring>
      }
      title={t('pricing.status.draft.title')}
      body={t('pricing.status.draft.body')}
      hint={t('pricing.status.draft.hint')}
      button={t('pricing.status.backToSession')}
      onPress={goBack}
    />
  );
}

/**
 * The clock ignores the phone's font scaling, since a larger glyph could outgrow the fixed ring of
 * 120.
 */
const look = StyleSheet.create({ clock: { fontSize: 52, color: colors.text.inverse } });
