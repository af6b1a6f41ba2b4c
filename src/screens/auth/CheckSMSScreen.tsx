/*
 * Verifies a phone number, for sign-in or for a password reset, by a code from a text message. For
 * sign-in the code is requested when the screen opens; for a reset the previous screen has done
 * so. `useCodeCheck` holds the entry and verifies it, and `useCountdown` spaces out the resends,
 * which are limited in number. A verification that finishes after the screen has closed is kept in
 * `verifiedSteps`, where the next visit for the same phone and purpose finds it.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent, useState } from 'react';
import { useWindowDimensions } from 'react-native';

import { AuthFrame } from '../../components/auth/AuthFrame';
import { AuthWords } from '../../components/auth/AuthWords';
import { CodeBoxes, codeBoxGap, largestCodeBox } from '../../components/auth/CodeBoxes';
import { useCountdown } from '../../components/auth/countdown';
import { DismissKeyboard } from '../../components/auth/DismissKeyboard';
import { ErrorPanel } from '../../components/auth/ErrorPanel';
import { OtpKeyboardAccessory } from '../../components/auth/otpKeyboard';
import { TextAction } from '../../components/auth/TextAction';
import { Button } from '../../components/Button';
import { useOneAtATime } from '../../components/useOneAtATime';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { explainSendFailure, explainSmsFailure } from '../../services/session/codeFailures';
import { smsReturnUrls, VERIFICATION_CODE_RULES } from '../../services/session/onboarding';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { useCodeCheck } from './useCodeCheck';
import { verifiedSteps } from './verifiedSteps';
import { WelcomeBack } from './WelcomeBack';

const { smsLength, resendWait, maxResends } = VERIFICATION_CODE_RULES;
const FOCUS_MS = 300;
const TEST_ID = 'check-sms-screen';

type Props = NativeStackScreenProps<AuthStackRoutes, 'CheckSMS'>;

/** Verifies a phone number by a code from a text message. */
export function CheckSMSScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { requestMagicLink } = useAuthStore();
  const { phone, reset } = route.params;
  const isReset = reset === true;
  // Keeps the two purposes apart, so a step verified for a reset is never resumed as a login: one
  // phone can have both a `_reset` and a `_login` entry.
  const stepKey = `${phone}_${isReset ? 'reset' : 'login'}`;

  const { isBusy: isResending, run } = useOneAtATime();
  // Counts successful resends only; neither the first request nor a failed one is included.
  const [resends, setResends] = useState(0);
  const countdown = useCountdown(resendWait);

  const check = useCodeCheck({
    tag: '[CheckSMS]',
    length: smsLength,
    identifiers: { phone },
    isReset,
    explain: explainSmsFailure,
    resumed: verifiedSteps.get(stepKey),
    // The store lives outside the component, so the step outlasts the closed screen. The next one
    // with the same key gets it as `resumed`.
    onLateStep: (step) => {
      // Other steps need a session, and a verification for a closed screen doesn't sign in.
      if (step.state === 'NEW_USER' || step.state === 'PASSWORD_RESET') {
        verifiedSteps.set(stepKey, step);
      }
    },
  });
  const { entry, expectCode, setError } = check;

  // An effect event sees the current values without being a dependency, so the effect below can
  // keep an empty list.
  const sendFirst = useEffectEvent(() => {
    // The first render has already handed the stored step to `useCodeCheck`. Removing it here
    // means that it is resumed once and not again on a later visit.
    verifiedSteps.delete(stepKey);
    // For a reset, the previous screen has requested the code.
    if (isReset) return;
    // A failure shows a fixed message here, whereas `resend` lets `explainSendFailure` choose one.
    requestMagicLink({ phone, ...smsReturnUrls }).then(
      () => entry.focusFirst(FOCUS_MS),
      (failure: unknown) => {
        logError('[CheckSMS]', 'Request failed', failure);
        setError('auth.errorMessages.couldNotSendVerificationCode');
      },
    );
  });
  // Runs on mount only. With `phone` or the store's function as a dependency, a change could send
  // another text message.
  useEffect(() => sendFirst(), []);

  // `run` lets one resend through at a time, and `isResending` follows it.
  const resend = () =>
    run(async () => {
      setError(undefined);
      // Restarted before the request, so a failed resend also has to wait for the countdown.
      countdown.restart();
      try {
        await requestMagicLink({ phone, ...smsReturnUrls });
        // Reached only if the request succeeds, so failures don't use up the limit.
        setResends((count) => count + 1);
        // Gets the entry ready for the new code with no delay, as the screen is already open.
        expectCode(0);
      } catch (failure) {
        logError('[CheckSMS]', 'Resend failed', failure);
        setError(explainSendFailure(failure, 'auth.errorMessages.couldNotSendNewCode'));
      }
    });

  // Below all hooks, so that their number stays the same on each render.
  if (check.isWelcome) return <WelcomeBack testID={TEST_ID} />;

  // If `maxResends` were 3, the third successful resend would set this and end resending for as
  // long as the screen stays open.
  const isSpent = resends >= maxResends;
  const canResend = countdown.left === 0 && !isResending && !isSpent;

  // Checked in this order because a spent limit must win over the countdown; otherwise the label
  // would count down to a resend that can't happen. The last case is left for a running countdown,
  // padded to two digits: 5 gives `05`.
  function resendLabel() {
    if (isResending) return t('auth.resending');
    if (isSpent) return t('auth.maximumAttemptsReached');
    if (canResend) return t('auth.resendCode');
    return t('auth.resendCodeWithTimer', { timer: String(countdown.left).padStart(2, '0') });
  }

  // The next button verifies by hand and stays disabled until the entry is complete. Resending is
  // blocked during a check as well, so a new code isn't requested while the old one is being
  // verified.
  return (
    <DismissKeyboard>
      <AuthFrame testID={TEST_ID}>
        <AuthWords title={t('auth.checkSMS')} text={t('auth.weSentCodeToPhone', { phone })} />

        <CodeBoxes entry={entry} size={largestCodeBox(width)} gap={codeBoxGap(width)} />
        {check.error !== undefined && <ErrorPanel message={t(check.error)} />}

        <TextAction
          title={resendLabel()}
          onPress={() => void resend()}
          disabled={!canResend || check.isBusy}
          style={canResend && { color: colors.text.primary }}
        />
        <Button
          variant="light"
          title={t('auth.next')}
          onPress={() => void check.verify(entry.code)}
          disabled={!entry.isComplete}
          loading={check.isBusy}
        />
        <TextAction title={t('auth.back')} onPress={() => navigation.goBack()} />
        <OtpKeyboardAccessory />
      </AuthFrame>
    </DismissKeyboard>
  );
}
