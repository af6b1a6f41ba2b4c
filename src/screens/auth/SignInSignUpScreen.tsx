import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { Button } from '../../components/Button';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { Icon } from '../../components/icons';
import { styles } from '../../components/styles/styles';
import { Touchable } from '../../components/Touchable';
import { useOneAtATime } from '../../components/useOneAtATime';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { getLastLoginIdentifier } from '../../services/session/lastLogin';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { ForgotPasswordLink } from './ForgotPasswordLink';
import { IdentifierField, type IdentifierMode, useIdentifierForm } from './identifierForm';
import { OrDivider } from './OrDivider';

type Props = NativeStackScreenProps<AuthStackRoutes, 'SignInSignUp'>;

/** The start screen for signed-out users: one form for both sign-in and sign-up. */
export function SignInSignUpScreen({ navigation }: Props) {
  const { t } = useTranslation();
  const [mode, setMode] = useState<IdentifierMode>('email');
  const form = useIdentifierForm(mode);
  const { reset, getValues } = form;

  useEffect(() => {
    let isOpen = true;
    void getLastLoginIdentifier().then((last) => {
      // Doesn't replace what the user has typed meanwhile.
      if (!isOpen || !last || getValues('identifier') !== '') return;
      setMode(last.mode);
      reset({ identifier: last.value });
    });
    return () => {
      isOpen = false;
    };
  }, [getValues, reset]);

  const submit = form.handleSubmit(({ identifier }) => {
    try {
      if (mode === 'email') navigation.navigate('CheckEmail', { email: identifier });
      else navigation.navigate('CheckSMS', { phone: identifier });
    } catch (error) {
      logError('[SignInSignUpScreen]', 'Failed to go on', error);
      showAppAlert(t('common.error'), t('errors.unknownError'));
    }
  });

  return (
    <AuthFrame hasBack={false} testID="signin-signup-screen">
      <AuthWords title={t('auth.signInOrSignUp')} text={t('auth.signInOrSignUpDescription')} />

      <View style={look.field}>
        <IdentifierField mode={mode} control={form.control} onSubmit={() => void submit()} />
        <ForgotPasswordLink mode={mode} />
      </View>

      <Button
        variant="light"
        title={t('auth.next')}
        onPress={() => void submit()}
        disabled={!form.formState.isValid}
        testID="auth-next-button"
      />

      <OrDivider />

      <Touchable
        style={look.toggle}
        onPress={() => {
          setMode(mode === 'email' ? 'phone' : 'email');
          reset({ identifier: '' });
        }}
        aria-label={t(mode === 'email' ? 'auth.usePhone' : 'auth.useEmail')}
      >
        <Icon
          name={mode === 'email' ? 'call-outline' : 'mail-outline'}
          size={24}
          color={colors.text.inverse}
        />
      </Touchable>

      <GuestControl />
    </AuthFrame>
  );
}

function GuestControl() {
  const { t } = useTranslation();
  const { continueAsGuest } = useAuthStore();
  const { isBusy, run } = useOneAtATime();

  const goOn = () =>
    run(async () => {
      try {
        await continueAsGuest();
      } catch (error) {
        logError('[SignInSignUpScreen]', 'Failed to continue as guest', error);
      }
    });

  return (
    <Touchable
      style={look.guest}
      hitSlop={10}
      onPress={() => void goOn()}
      disabled={isBusy}
      testID="auth-guest-button"
    >
      <Text style={[styles['text-body'], look.guestLabel, isBusy && look.faded]}>
        {t(isBusy ? 'common.loading' : 'auth.continueAsGuest')}
      </Text>
      {!isBusy && <Icon name="chevron-forward" size={18} color={colors.text.secondary} />}
    </Touchable>
  );
}

const look = StyleSheet.create({
  field: { gap: spacing.sm },
  toggle: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderWidth: 1,
    borderColor: colors.text.primary,
    borderRadius: 24,
  },
  guest: {
    flexDirection: 'row',
    alignSelf: 'center',
    alignItems: 'center',
    gap: spacing.xs,
    minHeight: 24,
  },
  guestLabel: { color: colors.text.secondary },
  faded: { color: colors.text.disabled },
});
