import { useState } from 'react';
import { Text, useWindowDimensions } from 'react-native';

import { AuthFrame, COLUMN_WIDTH } from '../../../components/auth/AuthFrame';
import { AuthWords } from '../../../components/auth/AuthWords';
import { CodeBoxes, codeBoxGap, codeBoxSize } from '../../../components/auth/CodeBoxes';
import { DismissKeyboard } from '../../../components/auth/DismissKeyboard';
import { EmailAppChooserModal } from '../../../components/auth/EmailAppChooserModal';
import { ErrorPanel } from '../../../components/auth/ErrorPanel';
import { OtpKeyboardAccessory } from '../../../components/auth/otpKeyboard';
import { SuccessBanner } from '../../../components/auth/SuccessBanner';
import { TextAction } from '../../../components/auth/TextAction';
import { Button } from '../../../components/Button';
import { styles } from '../../../components/styles/styles';
import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { isFilled } from '../../../utils/text';
import { useBackToProfile } from './useBackToProfile';
import { useResetEmail } from './useResetEmail';

const CODE_TEXTS = {
  sentTo: 'auth.weSentCodeToEmail',
  sent: 'auth.passwordResetCodeSent',
  hint: 'auth.enterCodeToContinue',
  sending: 'auth.resending',
  other: 'auth.emailMeALink',
} as const;
const LINK_TEXTS = {
  sentTo: 'auth.weSentLinkToEmail',
  sent: 'auth.passwordResetLinkSent',
  hint: 'auth.clickLinkInEmail',
  sending: 'common.sending',
  other: 'auth.emailMeACode',
} as const;

/** Takes the code from the reset e-mail, or waits until its link is opened. */
export function ProfileResetEmailSentScreen({
  navigation,
  route,
}: ScreenProps<'ProfileResetEmailSent'>) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const backToProfile = useBackToProfile();
  const [isChoosingApp, setChoosingApp] = useState(false);
  const { email, useCode } = route.params;
  if (!isFilled(email)) throw new Error('There is no address that a code could have gone to');

  const mail = useResetEmail(email, useCode === false ? 'magiclink' : 'otp', (user) => {
    if (navigation.isFocused()) navigate('ProfileResetSetPassword', { user });
  });
  const { isCode, error } = mail;
  const words = isCode ? CODE_TEXTS : LINK_TEXTS;

  function resendLabel() {
    if (mail.isSending) return t(words.sending);
    if (mail.isSpent) return t('auth.maximumAttemptsReached');
    if (mail.secondsLeft === 0) return t('auth.didntReceiveEmail');
    return t('auth.resendCodeWithTimer', { timer: String(mail.secondsLeft).padStart(2, '0') });
  }

  return (
    <DismissKeyboard>
      <AuthFrame onBack={backToProfile}>
        <AuthWords title={t('auth.checkEmailToResetPassword')} text={t(words.sentTo, { email })} />
        {isCode ? (
          <CodeBoxes
            autoFocus
            entry={mail.entry}
            size={codeBoxSize(Math.min(width, COLUMN_WIDTH))}
            gap={codeBoxGap(width)}
          />
        ) : (
          <Text style={styles['text-body-secondary']}>{t('auth.checkSpamFolder')}</Text>
        )}
        <Button
          title={t('auth.openInbox')}
          onPress={() => setChoosingApp(true)}
          loading={mail.isVerifying}
        />
        {(!isCode || (error === undefined && !mail.isSending)) && (
          <SuccessBanner message={t(words.sent)} />
        )}
        {error !== undefined && <ErrorPanel isLight message={t(error)} />}
        <Text style={[styles['text-body-secondary'], styles['text-center']]}>{t(words.hint)}</Text>
        <TextAction title={resendLabel()} onPress={mail.resend} disabled={!mail.canResend} />
        <TextAction title={t(words.other)} onPress={mail.switchMode} disabled={!mail.canSwitch} />
        <EmailAppChooserModal visible={isChoosingApp} onClose={() => setChoosingApp(false)} />
        <OtpKeyboardAccessory />
      </AuthFrame>
    </DismissKeyboard>
  );
}
