import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';

import { LinkFailedView, logLinkFailure } from '../../components/auth/LinkFailedView';
import { useLinkKey } from '../../components/auth/useLinkKey';
import { Loading } from '../../components/Loading';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { useAuthStore } from '../../stores/AuthStore';
import { verifyLink } from './linkVerification';
import { useMoveOn } from './useMoveOn';
import { WelcomeBack } from './WelcomeBack';

/** Waits for the screen's transition before replacing it. */
const MOVE_ON_MS = 100;

type Props = NativeStackScreenProps<AuthStackRoutes, 'VerifyEmail'>;

/** Opened by the link from an e-mail. */
export const VerifyEmailScreen = (props: Props) => (
  <LinkCheck key={useLinkKey(props.route.params)} {...props} />
);

function LinkCheck({ navigation, route }: Props) {
  const { t } = useTranslation();
  const { setUser } = useAuthStore();
  const [outcome, setOutcome] = useState<NextStep | 'failed'>();
  const { token = '', email = '', reset } = route.params ?? {};

  useEffect(() => {
    let isOpen = true;
    const show = (result: NextStep | 'failed') => isOpen && setOutcome(result);
    const isComplete = token !== '' && email !== '';
    const step = isComplete
      ? verifyLink({ token, email, isReset: reset === true }, setUser)
      : Promise.reject(new Error('Missing token or email in URL/route parameters'));
    step.then(show, (error: unknown) => {
      logLinkFailure('[VerifyEmail]', error);
      show('failed');
    });
    return () => {
      isOpen = false;
    };
  }, [token, email, reset, setUser]);

  useMoveOn(outcome === 'failed' ? undefined : outcome, MOVE_ON_MS, (next) => {
    if (next) navigation.reset({ index: 0, routes: [next] });
    else setOutcome('failed');
  });

  if (outcome === 'failed') {
    const retry = () => navigation.navigate('SignInSignUp');
    return <LinkFailedView action={t('auth.tryAgain')} onPress={retry} />;
  }
  if (outcome?.state === 'EXISTING_USER') return <WelcomeBack />;
  return <Loading color={colors.text.primary} />;
}
