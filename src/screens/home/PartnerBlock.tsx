import { StyleSheet, Text, View } from 'react-native';

import { BrandingRemoteImage } from '../../components/cms/branding';
import { Touchable } from '../../components/Touchable';
import { ENV } from '../../config/env';
import { font, FONT_FAMILIES } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { RichText } from '../../i18n/RichText';
import { openAddress } from '../../platform/openAddress';
import { BRANDING_FALLBACKS, useAppBranding } from '../../services/content/edition/branding';
import { HOME_SIDE_PADDING } from './sectionParts';

const openSignUp = () =>
  openAddress(ENV.PARTNER_SIGN_UP_URL, 'Error opening partner contact URL:', {
    asksFirst: true,
    refusal: 'Cannot open URL:',
  });

/** Invites brands to become partners of the next festival. */
export function PartnerBlock() {
  const { t } = useTranslation();
  const { authProfileHeaderLogoUrl } = useAppBranding();

  return (
    <View style={look.card}>
      <BrandingRemoteImage
        uri={authProfileHeaderLogoUrl}
        fallback={BRANDING_FALLBACKS.authProfileHeader}
        tintColor={colors.text.dark}
        style={look.logo}
      />
      <Text style={look.title} role="heading">
        <RichText text={t('homeScreen.partner.title')} tags={{ bold: look.bold }} />
      </Text>
      <Text style={look.description}>{t('homeScreen.partner.description')}</Text>
      <Touchable role="link" style={look.button} onPress={() => void openSignUp()}>
        <Text style={look.buttonLabel}>{t('homeScreen.partner.contactUs')}</Text>
      </Touchable>
    </View>
  );
}

const words = { color: colors.text.onLight, textAlign: 'center' } as const;

const look = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 14,
    marginTop: 24,
    marginHorizontal: HOME_SIDE_PADDING,
    padding: 24,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.card,
  },
  logo: { width: 204, height: 36 },
  title: { ...font('regular', 18, 25), ...words },
  bold: { fontFamily: FONT_FAMILIES.instrumentSans.semibold },
  description: { ...font('regular', 14, 20), ...words },
  button: {
    minWidth: 129,
    minHeight: 45,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: colors.text.dark,
    borderRadius: borderRadius.full,
  },
  buttonLabel: { ...words, fontFamily: FONT_FAMILIES.notoSansTC.regular, fontSize: 14 },
});
