import { StyleSheet, Text, View } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { Spinner } from '../../components/Spinner';
import { styles } from '../../components/styles/styles';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';

/** Shown after a sign-in, until the root navigator shows the app. */
export function WelcomeBack({ testID }: { testID?: string }) {
  const { t } = useTranslation();
  return (
    <AuthFrame hasBack={false} isCentred testID={testID}>
      <View style={look.content} {...STATUS}>
        <View style={look.badge} aria-hidden>
          <Text style={look.check} allowFontScaling={false}>
            ✓
          </Text>
        </View>
        <Text style={styles['text-heading-xl']} role="heading">
          {t('auth.welcomeBackTakingYouToApp')}
        </Text>
        <Text style={[styles['text-body-secondary'], look.line]}>{t('auth.takingYouToApp')}</Text>
        <Spinner color={colors.text.primary} />
      </View>
    </AuthFrame>
  );
}

const { success } = colors;

const look = StyleSheet.create({
  content: { alignItems: 'center', gap: spacing.md },
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 100,
    height: 100,
    marginBottom: spacing.md,
    borderRadius: 50,
    backgroundColor: success.background,
  },
  check: { fontSize: 48, fontWeight: 'bold', color: success.text },
  line: { marginBottom: spacing.md },
});
