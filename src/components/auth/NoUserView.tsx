import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { BaseScreen } from '../BaseScreen';
import { EmptyState } from '../EmptyState';

/** Shown when a sign-up step is opened without a user to sign up. */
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
