import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useState } from 'react';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { OtpInput } from '../../components/auth/OtpInput';
import { ResendTimer } from '../../components/auth/ResendTimer';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { readTokens } from '../../services/session/authAnswers';
import { authService } from '../../services/session/authService';
import { smsReturnUrls, VERIFICATION_CODE_RULES } from '../../services/session/onboarding';
import { logError } from '../../utils/logError';

type Props = NativeStackScreenProps<AuthStackRoutes, 'SmsOtp'>;

/** Verifies a code from a text message, then opens the password screen that it is for. */
export function SmsOtpScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  const { phone, purpose } = route.params;
  const { isBusy, run } = useOneAtATime();
  /** Counts the rejected codes. Used as a key, it empties the boxes after each. */
  const [rejectedCodes, setRejectedCodes] = useState(0);

  const fail = (text: 'auth.invalidOTP' | 'auth.failedToResendOTP', error: unknown) => {
    logError('[SmsOtp]', t(text), error);
    if (navigation.isFocused()) showAppAlert(t('common.error'), t(text));
  };

  const verify = (token: string) =>
    run(async () => {
      try {
        const { user, tokens } = await authService.verifyMagicLinkOnly({ token, phone });
        if (!navigation.isFocused()) return;
        const verified = { user, accessToken: readTokens(tokens).accessToken };
        if (purpose === 'signup') navigation.navigate('SignupPasswordSetup', verified);
        if (purpose === 'reset') navigation.navigate('SetNewPassword', verified);
      } catch (error) {
        fail('auth.invalidOTP', error);
        setRejectedCodes(rejectedCodes + 1);
      }
    });

  const resend = async () => {
    try {
      await authService.requestMagicLink({ phone, ...smsReturnUrls });
    } catch (error) {
      fail('auth.failedToResendOTP', error);
      throw error;
    }
  };

  return (
    <AuthFrame>
      <AuthWords title={t('auth.checkSMS')} text={t('auth.weSentCodeToPhone', { phone })} />
      <OtpInput
        key={rejectedCodes}
        length={VERIFICATION_CODE_RULES.smsLength}
        onComplete={(code) => void verify(code)}
        disabled={isBusy}
      />
      <ResendTimer initialSeconds={VERIFICATION_CODE_RULES.resendWait} onResend={resend} />
    </AuthFrame>
  );
}
