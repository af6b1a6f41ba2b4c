import { useEffect, useState } from 'react';

import { LinkFailedView, logLinkFailure } from '../../../components/auth/LinkFailedView';
import { Loading } from '../../../components/Loading';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { verifyResetLink } from '../../../services/profile/passwordReset';
import { isFilled } from '../../../utils/text';
import { useBackToProfile } from './useBackToProfile';

/** Waits for the screen's transition before replacing it. */
const MOVE_ON_MS = 100;

type Props = ScreenProps<'ProfileResetVerify'>;

/** Opened by the link from a reset e-mail. The key restarts the verification for another link. */
export const ProfileResetVerifyScreen = (props: Props) => (
  <LinkCheck key={props.route.params?.token} {...props} />
);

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
