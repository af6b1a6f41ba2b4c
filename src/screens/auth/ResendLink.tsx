import { StyleSheet, Text, TouchableOpacity } from 'react-native';

import { styles } from '../../components/styles/styles';
import { useOneAtATime } from '../../components/useOneAtATime';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { MagicLinkParams } from '../../services/session/authAnswers';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';

/** Sends the same message once more, as often as somebody likes. */
export function ResendLink({ label, request }: { label: string; request: MagicLinkParams }) {
  const { t } = useTranslation();
  const { requestMagicLink } = useAuthStore();
  const { isBusy, run } = useOneAtATime();

  const resend = () =>
    run(async () => {
      try {
        await requestMagicLink(request);
      } catch (error) {
        logError('[ForgotPassword]', 'The message was not sent again', error);
      }
    });

  return (
    <TouchableOpacity
      style={look.link}
      hitSlop={10}
      onPress={() => void resend()}
      disabled={isBusy}
      role="button"
    >
      <Text style={[styles['text-body'], look.label, isBusy && look.busy]}>
        {isBusy ? t('common.sending') : label}
      </Text>
    </TouchableOpacity>
  );
}

const look = StyleSheet.create({
  link: { alignSelf: 'center' },
  label: { color: colors.text.tertiary, textAlign: 'center', textDecorationLine: 'underline' },
  busy: { color: colors.text.muted },
});
