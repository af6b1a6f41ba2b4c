import { TextAction } from '../../components/auth/TextAction';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import type { MagicLinkParams } from '../../services/session/authAnswers';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';

interface ResendLinkProps {
  /** The caller's name in the log. */
  tag: string;
  label: string;
  request: MagicLinkParams;
}

/** Requests the same code or link again, without a limit. */
export function ResendLink({ tag, label, request }: ResendLinkProps) {
  const { t } = useTranslation();
  const { requestMagicLink } = useAuthStore();
  const { isBusy, run } = useOneAtATime();

  const resend = () =>
    run(async () => {
      try {
        await requestMagicLink(request);
      } catch (error) {
        logError(tag, 'The message was not sent again', error);
      }
    });

  return (
    <TextAction
      title={isBusy ? t('common.sending') : label}
      onPress={() => void resend()}
      disabled={isBusy}
    />
  );
}
