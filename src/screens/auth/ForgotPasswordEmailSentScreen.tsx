/*
 * Tells the user that an e-mail with a reset link is on its way, and helps them to reach it. One
 * button opens a choice of e-mail apps; `ResendLink` can request the message again. The screen
 * doesn't send anything on opening and expects the e-mail to have been requested before.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useState } from 'react';
import { Text } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { EmailAppChooserModal } from '../../components/auth/EmailAppChooserModal';
import { SuccessBanner } from '../../components/auth/SuccessBanner';
import { Button } from '../../components/Button';
import { styles } from '../../components/styles/styles';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { emailReturnUrls } from '../../services/session/onboarding';
import { ResendLink } from './ResendLink';

type Props = NativeStackScreenProps<AuthStackRoutes, 'ForgotPasswordEmailSent'>;

export function ForgotPasswordEmailSentScreen({ route }: Props) {
  const { t } = useTranslation();
  const [isChoosing, setChoosing] = useState(false);
  // Shown as it was passed in, but lowercased for a resend. `emailReturnUrls(true)` asks for the
  // return addresses of a reset, so the flag must stay in step with the purpose of this screen.
  const { email } = route.params;

  // The app chooser stays mounted and is switched by `isChoosing`; closing it leads back to the
  // same screen.
  return (
    <AuthFrame>
      <AuthWords
        isCentred
        title={t('auth.checkEmailToResetPassword')}
        text={t('auth.passwordResetEmailSent', { email })}
      />
      <Button title={t('auth.openInbox')} onPress={() => setChoosing(true)} />
      <SuccessBanner message={t('auth.emailVerificationSent')} />
      <Text style={styles['text-body']}>{t('auth.clickLinkInEmail')}</Text>
      <ResendLink
        tag="[ForgotPasswordEmailSent]"
        label={t('auth.didntReceiveEmail')}
        request={{ email: email.toLowerCase(), ...emailReturnUrls(true) }}
      />
      <EmailAppChooserModal visible={isChoosing} onClose={() => setChoosing(false)} />
    </AuthFrame>
  );
}
