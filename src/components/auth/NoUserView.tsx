import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { BaseScreen } from '../BaseScreen';
import { EmptyState } from '../EmptyState';

/** A step of signing up was opened, and nobody knows for whom. */
export function NoUserView() {
  const { t } = useTranslation();
  return (
    <BaseScreen withPadding={false}>
      <EmptyState
        iconName="person-outline"
        title={t('auth.errorNoUserData')}
        description={t('auth.unableToLoadUserInfo')}
        actionLabel={t('auth.backToSignIn')}
        onAction={() => navigate('SignInSignUp')}
      />
    </BaseScreen>
  );
}
