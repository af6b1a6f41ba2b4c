/*
 * Confirms that a reset code went to the phone and leads on to `CheckSMS`, where it is typed.
 * `ResendLink` can request another code with the return addresses for a phone reset. Nothing is
 * sent on opening.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { Text } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { SuccessBanner } from '../../components/auth/SuccessBanner';
import { Button } from '../../components/Button';
import { styles } from '../../components/styles/styles';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { phoneResetReturnUrls } from '../../services/session/onboarding';
import { ResendLink } from './ResendLink';

type Props = NativeStackScreenProps<AuthStackRoutes, 'ForgotPasswordSmsOtp'>;

export function ForgotPasswordSMSSentScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  // The same `phone` goes to the text, the resend and `CheckSMS`. `reset: true` has to go along:
  // without it `CheckSMS` would treat the visit as a sign-in and request a code of its own.
  const { phone } = route.params;

  return (
    <AuthFrame>
      <AuthWords title={t('auth.checkSMS')} text={t('auth.weSentCodeToPhone', { phone })} />
      <Button
        title={t('auth.enterOTP')}
        onPress={() => navigation.navigate('CheckSMS', { phone, reset: true })}
      />
      <SuccessBanner message={t('auth.passwordResetCodeSent')} />
      <Text style={styles['text-body']}>{t('auth.smsCodeExpiration')}</Text>
      <ResendLink
        tag="[ForgotPasswordSMSSent]"
        label={t('auth.didNotReceiveCode')}
        request={{ phone, ...phoneResetReturnUrls }}
      />
    </AuthFrame>
  );
}
