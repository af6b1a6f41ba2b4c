import { useEffect, useState } from 'react';

import { LinkFailedView, logLinkFailure } from '../../../components/auth/LinkFailedView';
import { RequireAccount } from '../../../components/auth/RequireAccount';
import { useLinkKey } from '../../../components/auth/useLinkKey';
import { Loading } from '../../../components/Loading';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { verifyResetLink } from '../../../services/profile/passwordReset';
import { useAuthStore } from '../../../stores/AuthStore';
import { isFilled } from '../../../utils/text';
import { emailsMatch } from '../../../utils/transferRules';
import { useBackToProfile } from './useBackToProfile';

/** Waits for the screen's transition before replacing it. */
const MOVE_ON_MS = 100;

type Props = ScreenProps<'ProfileResetVerify'>;

/** Opened by the link from a reset e-mail. */
export const ProfileResetVerifyScreen = (props: Props) => (
  <RequireAccount>
    <OwnLink {...props} />
  </RequireAccount>
);

function OwnLink(props: Props) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const backToProfile = useBackToProfile();
  const linkKey = useLinkKey(props.route.params);
  const email = props.route.params?.email;

  // The link of another account isn't sent, because that would use it up.
  if (isFilled(email) && !emailsMatch(email, user?.email ?? '')) {
    const action = t('profile.backToProfile');
    return <LinkFailedView isWrongAccount action={action} onPress={backToProfile} />;
  }
  return <LinkCheck key={linkKey} {...props} />;
}

function LinkCheck({ navigation, route }: Props) {
  const { t } = useTranslation();
  const backToProfile = useBackToProfile();
  const [hasFailed, setFailed] = useState(false);
  const { token, email } = route.params ?? {};

  useEffect(() => {
    let isOpen = true;
    async function verifyToken() {
      if (!isFilled(token) || !isFilled(email)) {
        throw new Error('Missing token or email in URL/route parameters');
      }
      const user = await verifyResetLink(token, email);
      await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn, MOVE_ON_MS)));
      if (!isOpen) return;
      navigation.reset({
        index: 0,
        routes: [{ name: 'ProfileResetSetPassword', params: { user } }],
      });
    }
    verifyToken().catch((error: unknown) => {
      logLinkFailure('[ProfileResetVerify]', error);
      setFailed(true);
    });
    return () => {
      isOpen = false;
    };
  }, [navigation, token, email]);

  if (hasFailed)
    return <LinkFailedView action={t('profile.backToProfile')} onPress={backToProfile} />;
  return <Loading size={60} color={colors.text.icon} />;
}
