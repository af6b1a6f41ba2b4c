import { StackActions } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useState } from 'react';
import { useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { ErrorPanel } from '../../components/auth/ErrorPanel';
import { NewPasswordForm } from '../../components/auth/NewPasswordForm';
import { PasswordField } from '../../components/auth/PasswordField';
import { Button } from '../../components/Button';
import { resolveWith } from '../../components/forms/resolveWith';
import { useOneAtATime } from '../../components/useOneAtATime';
import { VALIDATION_DELAY_MS } from '../../config/constants';
import { spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { Translate } from '../../i18n/textKeys';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { getApiErrorMessage, getApiErrorStatus } from '../../services/api/errors';
import { authService } from '../../services/session/authService';
import { addPassword } from '../../services/session/newPassword';
import { isProfileComplete } from '../../services/session/onboarding';
import { resolveAuthResumeRoute, type SessionUser } from '../../services/session/sessionUser';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { ForgotPasswordLink } from './ForgotPasswordLink';

type Props = NativeStackScreenProps<AuthStackRoutes, 'PasswordScreen' | 'SetUpPassword'>;

/** Signs in with a password. For a signed-in user without a password, it sets the first one. */
export function PasswordScreen(props: Props) {
  const { user } = useAuthStore();
  const { params = {} } = props.route;
  const isSetup = 'mode' in params && params.mode === 'setup';
  return isSetup && user ? <FirstPassword {...props} user={user} /> : <PasswordSignIn {...props} />;
}

function FirstPassword({ navigation, user }: Props & { user: SessionUser }) {
  const { storeUser } = useAuthStore();

  async function add(password: string) {
    const updated = await addPassword(user, password);
    await storeUser(updated);
    const next = resolveAuthResumeRoute(updated, true);
    // The profile is complete, so the root navigator shows the app.
    if (next.name === 'SignInSignUp') return;
    if (navigation.isFocused()) navigation.dispatch(StackActions.replace(next.name, next.params));
    else navigate(next.name, next.params);
  }
  return <NewPasswordForm kind="first" onSubmit={add} />;
}

const checkPassword = ({ password }: { password: string }) =>
  password.length < 8 ? { password: 'auth.passwordMinLength' as const } : {};

/** Thrown when the route has no e-mail address. */
const NO_EMAIL = new Error('No e-mail address to sign in with');

function describeFailure(error: unknown, t: Translate): string {
  if (error === NO_EMAIL) return t('auth.emailRequired');
  const status = getApiErrorStatus(error);
  if (status === undefined) return t('auth.errorMessages.connectionIssue');
  if (status === 401) return t('auth.incorrectPassword');
  if (status === 404) return t('auth.accountNotFound');
  if (status === 429) return t('auth.tooManyAttempts');
  if (status >= 500) return t('auth.errorMessages.serverError');
  return getApiErrorMessage(error);
}

function PasswordSignIn({ route }: Props) {
  const { t } = useTranslation();
  const { setUser } = useAuthStore();
  const { isBusy, run } = useOneAtATime();
  const [failure, setFailure] = useState<unknown>();
  const { control, formState, handleSubmit } = useForm({
    mode: 'onChange',
    delayError: VALIDATION_DELAY_MS,
    resolver: resolveWith(checkPassword),
    defaultValues: { password: '' },
  });
  const email = route.params?.email ?? '';

  async function signIn(password: string) {
    setFailure(undefined);
    try {
      if (email === '') throw NO_EMAIL;
      const { user } = await authService.login({ email, password });
      setUser(user);
      if (!isProfileComplete(user, 'password')) navigate('CompleteProfile', { user });
    } catch (error) {
      logError('[PasswordScreen]', 'Sign-in failed', error);
      setFailure(error);
    }
  }
  const submit = handleSubmit(({ password }) => run(() => signIn(password)));

  return (
    <AuthFrame testID="password-screen">
      <AuthWords title={t('auth.password')} text={t('auth.enterYourPassword')} />
      <View style={look.field}>
        <PasswordField
          name="password"
          control={control}
          label={t('auth.password')}
          placeholder={t('auth.enterYourPassword')}
          autoComplete="current-password"
          onEdit={() => setFailure(undefined)}
          onSubmit={() => void submit()}
          testID="auth-password-input"
        />
        <ForgotPasswordLink mode="email" />
      </View>
      {failure !== undefined && <ErrorPanel message={describeFailure(failure, t)} />}
      <Button
        variant="light"
        title={t('auth.confirm')}
        loading={isBusy}
        disabled={!formState.isValid}
        onPress={() => void submit()}
        testID="auth-confirm-button"
      />
    </AuthFrame>
  );
}

const look = StyleSheet.create({
  field: { gap: spacing.sm },
});
