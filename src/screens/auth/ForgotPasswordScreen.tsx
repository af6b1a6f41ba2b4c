import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useState } from 'react';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { ErrorPanel } from '../../components/auth/ErrorPanel';
import { Button } from '../../components/Button';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { getApiErrorStatus } from '../../services/api/errors';
import type { MagicLinkRequested } from '../../services/session/authAnswers';
import { authService } from '../../services/session/authService';
import { explainSendFailure } from '../../services/session/codeFailures';
import { emailReturnUrls, phoneResetReturnUrls } from '../../services/session/onboarding';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { IdentifierField, useIdentifierForm } from './identifierForm';

type Props = NativeStackScreenProps<AuthStackRoutes, 'ForgotPassword'>;

/** Treats an unknown account like a sent code, so as not to reveal who has an account. */
function hideUnknownAccount(error: unknown): MagicLinkRequested {
  if (getApiErrorStatus(error) !== 404) throw error;
  return { mode: 'otp' };
}

/** Requests the code or link to set a new password. */
export function ForgotPasswordScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  const { requestMagicLink } = useAuthStore();
  const { isBusy, run } = useOneAtATime();
  const [problem, setProblem] = useState<TextKey>();
  const mode = route.params?.mode === 'phone' ? 'phone' : 'email';
  const { control, formState, handleSubmit } = useIdentifierForm(mode);

  async function sendToEmail(email: string) {
    const request = { email: email.toLowerCase(), ...emailReturnUrls(true) };
    const sent = await authService.requestMagicLink(request).catch(hideUnknownAccount);
    const initialDelivery = sent.mode === 'otp' ? 'code' : 'link';
    if (!navigation.isFocused()) return;
    navigation.navigate('CheckEmail', { email, reset: true, initialDelivery });
  }

  async function sendToPhone(phone: string) {
    await requestMagicLink({ phone, ...phoneResetReturnUrls }).catch(hideUnknownAccount);
    if (navigation.isFocused()) navigation.navigate('CheckSMS', { phone, reset: true });
  }

  const submit = handleSubmit(({ identifier }) =>
    run(async () => {
      setProblem(undefined);
      try {
        await (mode === 'email' ? sendToEmail(identifier) : sendToPhone(identifier));
      } catch (error) {
        logError('[ForgotPassword]', 'The request failed', error);
        setProblem(explainSendFailure(error, 'auth.errorMessages.couldNotSendVerificationCode'));
      }
    }),
  );

  return (
    <AuthFrame
      bottom={
        <Button
          variant="light"
          title={t('auth.next')}
          loading={isBusy}
          disabled={!formState.isValid}
          onPress={() => void submit()}
        />
      }
    >
      <AuthWords
        title={t('auth.forgotPasswordTitle')}
        text={t(
          mode === 'email'
            ? 'auth.forgotPasswordEmailDescription'
            : 'auth.forgotPasswordPhoneDescription',
        )}
      />
      <IdentifierField
        mode={mode}
        control={control}
        editable={!isBusy}
        onEdit={() => setProblem(undefined)}
        onSubmit={() => void submit()}
      />
      {problem !== undefined && <ErrorPanel message={t(problem)} />}
    </AuthFrame>
  );
}
