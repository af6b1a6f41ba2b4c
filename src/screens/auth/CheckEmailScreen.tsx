/*
 * Lets someone confirm an e-mail address, for sign-in or for a password reset, by typing a code or
 * following a link. `useEmailDelivery` sends the message and tracks its kind, the countdown and
 * the attempts, while `useCodeCheck` holds the typed code and verifies it. The two meet in
 * `onSent`, which prepares the entry once a code has gone out. What the screen shows follows from
 * `delivery`: `'code'`, `'link'`, or `undefined` while neither is settled.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { Text, useWindowDimensions, View } from 'react-native';

import { AuthFrame, COLUMN_WIDTH } from '../../components/auth/AuthFrame';
import { CodeBoxes, codeBoxGap, codeBoxSize } from '../../components/auth/CodeBoxes';
import { DismissKeyboard } from '../../components/auth/DismissKeyboard';
import { EmailAppChooserModal } from '../../components/auth/EmailAppChooserModal';
import { ErrorPanel } from '../../components/auth/ErrorPanel';
import { OtpKeyboardAccessory } from '../../components/auth/otpKeyboard';
import { SuccessBanner } from '../../components/auth/SuccessBanner';
import { TextAction } from '../../components/auth/TextAction';
import { Button } from '../../components/Button';
import { openContactPage } from '../../components/openContactPage';
import { Spinner } from '../../components/Spinner';
import { styles } from '../../components/styles/styles';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { explainEmailFailure } from '../../services/session/codeFailures';
import { VERIFICATION_CODE_RULES } from '../../services/session/onboarding';
import { OrDivider } from './OrDivider';
import { useCodeCheck } from './useCodeCheck';
import { useEmailDelivery } from './useEmailDelivery';
import { WelcomeBack } from './WelcomeBack';

/**
 * Delay in milliseconds before the first code box takes the focus.
 */
const FOCUS_MS = 300;
/**
 * Shared by the welcome, the spinner and the full screen, so a test finds the screen in each
 * state.
 */
const TEST_ID = 'check-email-screen';

type Props = NativeStackScreenProps<AuthStackRoutes, 'CheckEmail'>;

/** Verifies an e-mail address by a code typed here, or by a link that opens the app. */
export function CheckEmailScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { email, reset, initialDelivery } = route.params;
  // A missing `reset` counts as sign-in.
  const isReset = reset === true;
  const [isChoosingApp, setChoosingApp] = useState(false);

  // Must come before `useEmailDelivery`, whose `onSent` calls `check.expectCode`. `explain` is
  // specific to e-mail; the text message screen passes its own.
  const check = useCodeCheck({
    tag: '[CheckEmail]',
    length: VERIFICATION_CODE_RULES.emailLength,
    identifiers: { email },
    isReset,
    explain: explainEmailFailure,
  });
  const message = useEmailDelivery({
    email,
    isReset,
    initialDelivery,
    // A sent link leaves the code entry alone, as there is nothing to type.
    onSent: (delivery) => delivery === 'code' && check.expectCode(FOCUS_MS),
  });
  const { delivery, isSending, minutes } = message;

  // Taken out of `check` so that the effect depends on this function alone and not on the whole
  // object.
  const { focusFirst } = check.entry;
  // Moves the focus to the first box when the delivery becomes `'code'`, including when the user
  // switches back from a link. With a link the boxes aren't rendered, so there is nothing to
  // focus.
  useEffect(() => {
    if (delivery === 'code') focusFirst(FOCUS_MS);
  }, [delivery, focusFirst]);

  // The early returns stand below all hooks. Moving one above a hook would change the number of
  // hooks between renders, which React doesn't allow.
  if (check.isWelcome) return <WelcomeBack testID={TEST_ID} />;

  // Waits with a spinner while it is still open whether a code or a link goes out. The countdown
  // limits the wait: if it reaches zero while the request is still running, the full screen
  // appears, with code boxes, because an undefined `delivery` isn't a link.
  if (delivery === undefined && isSending && message.countdown > 0) {
    return (
      <AuthFrame hasLogo={false} isCentred testID={TEST_ID}>
        <Spinner color={colors.text.primary} />
      </AuthFrame>
    );
  }

  const isLink = delivery === 'link';
  // `check.error` is a translation key, `message.error` is shown as it is. A code error hides a
  // delivery error, but with a link only the delivery error counts, so a wrong code typed before
  // the switch no longer shows.
  const error = isLink || check.error === undefined ? message.error : t(check.error);

  // Shown only when the delivery is known, nothing is being sent and there is no error.
  function sentText() {
    if (isLink) return t(isReset ? 'auth.passwordResetLinkSent' : 'auth.emailVerificationSent');
    return t(isReset ? 'auth.passwordResetCodeSent' : 'auth.emailCodeSent');
  }

  // The minutes are mentioned only if they are known; otherwise the hint just asks for the code.
  function hint() {
    if (isLink) return t('auth.clickLinkInEmail');
    return minutes === undefined
      ? t('auth.enterCodeToContinue')
      : t('auth.enterCodeToContinueExpiry', { minutes });
  }

  // The order matters. A first send that failed offers "try again" before the other cases are
  // looked at, and a used-up limit wins over the countdown, so the label doesn't promise another
  // attempt. The label doesn't decide whether a press works: `canResend` and `isBusy` do.
  function resendLabel() {
    if (isSending) return t('auth.resending');
    if (delivery === undefined && message.error !== undefined) return t('auth.tryAgain');
    if (message.isSpent) return t('auth.maximumAttemptsReached');
    if (message.canResend) return t('auth.didntReceiveEmail');
    // Two digits keep the label's length steady: 7 becomes `07`, 42 stays `42`.
    return t('auth.resendCodeWithTimer', { timer: String(message.countdown).padStart(2, '0') });
  }

  // The inbox button shows a different wait for each delivery: sending for a link, checking for a
  // code. The password button and its divider are left out of a reset. Resending and switching are
  // both disabled while a code is being checked.
  return (
    <DismissKeyboard>
      <AuthFrame testID={TEST_ID}>
        <View style={{ gap: spacing.xs }}>
          <Text style={styles['text-heading-xl']} role="heading">
            {t(isReset ? 'auth.checkEmailToResetPassword' : 'auth.checkEmailToSignIn')}
          </Text>
          {delivery === 'code' && (
            <Text style={styles['text-body']}>{t('auth.weSentCodeToEmail', { email })}</Text>
          )}
          {isLink && (
            <>
              <Text style={styles['text-body']}>{t('auth.weSentLinkToEmail', { email })}</Text>
              <Text style={styles['text-body-secondary']}>{t('auth.checkSpamFolder')}</Text>
            </>
          )}
        </View>

        {!isLink && (
          <CodeBoxes
            entry={check.entry}
            size={codeBoxSize(Math.min(width, COLUMN_WIDTH))}
            gap={codeBoxGap(width)}
          />
        )}
        {error !== undefined && (
          <ErrorPanel isLight message={error}>
            {!isReset && error.includes('inactivated') && (
              <TextAction
                title={t('auth.contactUsLinkText')}
                onPress={() => void openContactPage('[CheckEmail]')}
                style={{ color: colors.error[600] }}
              />
            )}
            {check.canRetry && (
              <TextAction
                title={t('common.retry')}
                onPress={() => void check.verify(check.entry.code)}
                style={{ color: colors.error[600] }}
              />
            )}
          </ErrorPanel>
        )}

        <Button
          title={t('auth.openInbox')}
          onPress={() => setChoosingApp(true)}
          loading={isLink ? isSending : check.isBusy}
        />
        {!isReset && <OrDivider />}
        {!isReset && (
          <Button
            variant="secondary"
            title={t('auth.passwordSignIn')}
            onPress={() => {
              // Ignored while a code is being checked, because success opens the next screen.
              if (!check.isBusy) navigation.navigate('PasswordScreen', { mode: 'change', email });
            }}
            testID="auth-password-signin-button"
          />
        )}

        {delivery !== undefined && error === undefined && !isSending && (
          <SuccessBanner message={sentText()} />
        )}
        <Text style={[styles['text-body-secondary'], styles['text-center']]}>{hint()}</Text>

        <TextAction
          title={resendLabel()}
          onPress={() => {
            // Clears the code error first, because it would otherwise hide an error from the new
            // delivery.
            check.setError(undefined);
            message.resend();
          }}
          disabled={!message.canResend || check.isBusy}
        />
        <TextAction
          title={t(isLink ? 'auth.emailMeACode' : 'auth.emailMeALink')}
          onPress={() => message.switchTo(isLink ? 'code' : 'link')}
          disabled={isSending || check.isBusy}
        />

        <EmailAppChooserModal visible={isChoosingApp} onClose={() => setChoosingApp(false)} />
        <OtpKeyboardAccessory />
      </AuthFrame>
    </DismissKeyboard>
  );
}
