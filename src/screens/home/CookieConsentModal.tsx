import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { PILL_TEXT_GROWTH } from '../../components/Button';
import { tabBarBottomOffset } from '../../components/tabBar';
import { TextLink } from '../../components/TextLink';
import { Touchable } from '../../components/Touchable';
import { useOneAtATime } from '../../components/useOneAtATime';
import { font } from '../../config/fonts';
import { borderRadius, colors, shadows } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import { navigate } from '../../routing/navigationRef';
import { recordConsent } from '../../services/home/cookieConsent';
import { useAuthStore } from '../../stores/AuthStore';

/** The height of the tab bar with its margin, plus a gap. */
const ABOVE_TAB_BAR = 95 + 16;

interface CookieConsentModalProps {
  visible: boolean;
  /** Called once the answer is sent or stored, and also if both failed. */
  onClose: () => void | Promise<void>;
}

/** The question about cookies, as a card over the bottom of the home screen. It isn't modal. */
export function CookieConsentModal({ visible, onClose }: CookieConsentModalProps) {
  const { t } = useTranslation();
  const { user, isAuthenticated } = useAuthStore();
  const { height } = useWindowDimensions();
  const { isBusy, run } = useOneAtATime();
  if (!visible) return null;

  const answer = (accepted: boolean) =>
    void run(async () => {
      await recordConsent(accepted, isAuthenticated ? user?._sfId : undefined);
      await onClose();
    });

  return (
    <View
      style={[look.card, { bottom: tabBarBottomOffset(height) + ABOVE_TAB_BAR }]}
      testID="cookie-consent"
    >
      <Text style={look.words} maxFontSizeMultiplier={PILL_TEXT_GROWTH} {...STATUS}>
        {t('cookies.agreementText')}
        <TextLink
          style={look.link}
          onPress={() => navigate('PrivacyPolicy', { documentType: 'cookies' })}
        >
          {t('cookies.learnMore')}
        </TextLink>
      </Text>
      <View style={look.buttons}>
        <Touchable
          style={[look.button, look.agree]}
          disabled={isBusy}
          onPress={() => answer(true)}
          testID="cookie-agree-button"
        >
          <Text style={[look.label, look.agreeLabel]} maxFontSizeMultiplier={PILL_TEXT_GROWTH}>
            {t(isBusy ? 'common.submitting' : 'cookies.agree')}
          </Text>
        </Touchable>
        <Touchable
          style={look.button}
          disabled={isBusy}
          onPress={() => answer(false)}
          testID="cookie-reject-button"
        >
          <Text style={look.label} maxFontSizeMultiplier={PILL_TEXT_GROWTH}>
            {t('cookies.rejectAll')}
          </Text>
        </Touchable>
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 16,
    right: 16,
    gap: 16,
    padding: 20,
    borderRadius: borderRadius.xl,
    backgroundColor: colors.background.card,
    ...shadows.lg,
  },
  words: { ...font('regular', 13, 18), color: colors.text.dark },
  link: { ...font('semibold', 13, 18), textDecorationLine: 'underline' },
  buttons: { flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.text.dark,
    borderRadius: borderRadius.full,
  },
  agree: { backgroundColor: colors.text.dark },
  label: { ...font('semibold', 16, 22), color: colors.text.dark },
  agreeLabel: { color: colors.text.inverse },
});
