import { DoneView } from '../../components/auth/DoneView';
import { useTranslation } from '../../i18n/i18n';

export function SignupSuccessScreen() {
  const { t } = useTranslation();
  return <DoneView title={t('auth.successfullySignedUp')} />;
}
