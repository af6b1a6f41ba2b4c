import { useTranslation } from '../../i18n/i18n';
import { DoneView } from '../../components/auth/DoneView';

export function SignupSuccessScreen() {
  const { t } = useTranslation();
  return <DoneView title={t('auth.successfullySignedUp')} />;
}
