import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';

import { showAppAlert } from '../../components/AppAlert';
import { AuthFrame } from '../../components/auth/AuthFrame';
import { Button } from '../../components/Button';
import { Icon } from '../../components/icons';
import { styles } from '../../components/styles/styles';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../navigation/routes';
import { getLastLoginIdentifier } from '../../services/session/lastLogin';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { IdentifierField, type IdentifierMode, useIdentifierForm } from './identifierForm';
import { OrDivider } from './OrDivider';

type Props = NativeStackScreenProps<AuthStackRoutes, 'SignInSignUp'>;

/** Where everybody begins who isn't signed in: one form for known visitors and for new ones. */
export function SignInSignUpScreen({ navigation }: Props) {
  const { t } = useTranslation();
  const [mode, setMode] = useState<IdentifierMode>('email');
  const form = useIdentifierForm(mode);
  const { reset, getValues } = form;

  useEffect(() => {
    let isOpen = true;
    void getLastLoginIdentifier().then((last) => {
      // Whoever has begun to type isn't interrupted.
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
      <View style={look.words}>
        <Text style={styles['text-heading-xl']} role="heading">
          {t('auth.signInOrSignUp')}
        </Text>
        <Text style={styles['text-body']}>{t('auth.signInOrSignUpDescription')}</Text>
      </View>

      <View style={look.field}>
        <IdentifierField mode={mode} control={form.control} onSubmit={() => void submit()} />
        <TouchableOpacity
          style={look.forgot}
          hitSlop={10}
          onPress={() => navigation.navigate('ForgotPassword', { mode })}
          role="link"
        >
          <Text style={[styles['text-body'], look.underlined]}>{t('auth.forgotPassword')}</Text>
        </TouchableOpacity>
      </View>

      <Button
        variant="light"
        title={t('auth.next')}
        onPress={() => void submit()}
        disabled={!form.formState.isValid}
        testID="auth-next-button"
      />

      <OrDivider />

      <TouchableOpacity
        style={look.toggle}
        onPress={() => {
          setMode(mode === 'email' ? 'phone' : 'email');
          reset({ identifier: '' });
        }}
        role="button"
        aria-label={t(mode === 'email' ? 'auth.usePhone' : 'auth.useEmail')}
      >
        <Icon
          name={mode === 'email' ? 'call-outline' : 'mail-outline'}
          size={24}
          color={colors.text.inverse}
        />
      </TouchableOpacity>

      <GuestControl />
    </AuthFrame>
  );
}

function GuestControl() {
  const { t } = useTranslation();
  const { continueAsGuest } = useAuthStore();
  const [isBusy, setBusy] = useState(false);
  const isRunning = useRef(false);

  async function goOn() {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await continueAsGuest();
    } catch (error) {
      logError('[SignInSignUpScreen]', 'Failed to continue as guest', error);
      isRunning.current = false;
      setBusy(false);
    }
  }

  return (
    <TouchableOpacity
      style={look.guest}
      hitSlop={10}
      onPress={() => void goOn()}
      disabled={isBusy}
      role="button"
      testID="auth-guest-button"
    >
      <Text style={[styles['text-body'], look.guestLabel, isBusy && look.faded]}>
        {t(isBusy ? 'common.loading' : 'auth.continueAsGuest')}
      </Text>
      {!isBusy && <Icon name="chevron-forward" size={18} color={colors.text.secondary} />}
    </TouchableOpacity>
  );
}

const look = StyleSheet.create({
  words: { gap: spacing.xs },
  field: { gap: spacing.sm },
  forgot: { alignSelf: 'flex-end' },
  underlined: { textDecorationLine: 'underline' },
  toggle: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 48,
    height: 48,
    borderWidth: 1,
    borderColor: '#ECEAEA',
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
