import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import cross from '../../../assets/images/cross.png';
import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { Button } from '../../components/Button';
import { Loading } from '../../components/Loading';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { getApiErrorStatus } from '../../services/api/errors';
import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { useAuthStore } from '../../stores/AuthStore';
import { errorFacts, logError } from '../../utils/logError';
import { verifyLink } from './linkVerification';
import { useMoveOn } from './useMoveOn';
import { WelcomeBack } from './WelcomeBack';

/** Lets the screen slide in before it is replaced. */
const MOVE_ON_MS = 100;

type Props = NativeStackScreenProps<AuthStackRoutes, 'VerifyEmail'>;

/** Opened by the link of an e-mail. Another link that arrives meanwhile begins anew. */
export const VerifyEmailScreen = (props: Props) => (
  <LinkCheck key={props.route.params?.token} {...props} />
);

function LinkCheck({ navigation, route }: Props) {
  const { setUser } = useAuthStore();
  const [outcome, setOutcome] = useState<NextStep | 'failed'>();
  const { token = '', email = '', reset } = route.params ?? {};

  useEffect(() => {
    let isOpen = true;
    const show = (result: NextStep | 'failed') => isOpen && setOutcome(result);
    const isWhole = token !== '' && email !== '';
    const step = isWhole
      ? verifyLink({ token, email, isReset: reset === true }, setUser)
      : Promise.reject(new Error('Missing token or email in URL/route parameters'));
    step.then(show, (error: unknown) => {
      logFailure(error);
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

  if (outcome === 'failed') return <Failed onRetry={() => navigation.navigate('SignInSignUp')} />;
  if (outcome?.state === 'EXISTING_USER') return <WelcomeBack />;
  return <Loading color={colors.text.primary} />;
}

/** An old link is nothing to look into. */
function logFailure(error: unknown) {
  const status = getApiErrorStatus(error);
  const isOld =
    status === 401 || status === 403 || /expired|invalid/i.test(errorFacts(error).message);
  if (isOld) console.log('[VerifyEmail] The link is expired or invalid');
  else logError('[VerifyEmail]', 'Verification failed', error);
}

function Failed({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <AuthFrame hasBack={false} hasLogo={false} isCentred>
      <View style={look.failure} role="alert">
        <Image source={cross} style={look.cross} aria-hidden />
        <AuthWords
          isCentred
          title={t('auth.verificationFailed')}
          text={t('auth.verificationFailedMessage')}
        />
      </View>
      <Button variant="light" title={t('auth.tryAgain')} onPress={onRetry} />
    </AuthFrame>
  );
}

const look = StyleSheet.create({
  failure: { alignItems: 'center', gap: spacing.md },
  cross: { width: 100, height: 100, marginBottom: spacing.md },
});
