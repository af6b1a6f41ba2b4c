import { useEffect, useState } from 'react';

import { useCodeEntry } from '../../../components/auth/codeEntry';
import { useCountdown } from '../../../components/auth/countdown';
import { useOneAtATime } from '../../../components/useOneAtATime';
import type { TextKey } from '../../../i18n/textKeys';
import {
  resetEmailRequest,
  type ResetMode,
  verifyResetToken,
} from '../../../services/profile/passwordReset';
import { authService } from '../../../services/session/authService';
import { explainEmailFailure } from '../../../services/session/codeFailures';
import { VERIFICATION_CODE_RULES } from '../../../services/session/onboarding';
import type { SessionUser } from '../../../services/session/sessionUser';
import { logError } from '../../../utils/logError';

const TAG = '[ProfileResetEmailSent]';
const FOCUS_MS = 300;
const REFOCUS_MS = 100;

/** Requests reset e-mails with a code or link, and verifies the code. */
export function useResetEmail(
  email: string,
  firstMode: ResetMode,
  onVerified: (user: SessionUser) => void,
) {
  const { emailLength, resendWait, maxResends } = VERIFICATION_CODE_RULES;
  const [mode, setMode] = useState(firstMode);
  const [error, setError] = useState<TextKey>();
  const [codeResends, setCodeResends] = useState(0);
  const countdown = useCountdown(resendWait);
  const sending = useOneAtATime();
  const verifying = useOneAtATime();
  const isCode = mode === 'otp';

  const entry = useCodeEntry({
    length: emailLength,
    isLocked: verifying.isBusy,
    onEdit: () => setError(undefined),
    onComplete: (code) => void verifying.run(() => verify(code)),
  });
  const { clear, focusFirst } = entry;
  useEffect(() => {
    if (isCode) focusFirst(FOCUS_MS);
  }, [isCode, focusFirst]);

  async function verify(code: string) {
    try {
      onVerified(await verifyResetToken(code, email));
    } catch (failure) {
      logError(TAG, 'Verification failed', failure);
      setError(explainEmailFailure(failure));
      focusFirst(REFOCUS_MS);
    }
    clear();
  }

  /** The screen shows the requested kind, even if the answer names the other one. */
  const send = (wanted: ResetMode) =>
    sending.run(async () => {
      const isCodeResend = isCode && wanted === mode;
      if (isCodeResend) setError(undefined);
      try {
        await authService.requestMagicLink(resetEmailRequest(email, wanted));
      } catch (failure) {
        logError(TAG, 'Request failed', failure);
        return setError('profile.resetLinkError');
      }
      if (isCodeResend) setCodeResends((count) => count + 1);
      setMode(wanted);
      setError(undefined);
      clear();
      countdown.restart();
    });

  const isSpent = isCode && codeResends >= maxResends;
  const canSwitch = !sending.isBusy && !verifying.isBusy;
  return {
    isCode,
    entry,
    error,
    isSending: sending.isBusy,
    isVerifying: verifying.isBusy,
    secondsLeft: countdown.left,
    isSpent,
    canSwitch,
    canResend: canSwitch && countdown.left === 0 && !isSpent,
    resend: () => void send(mode),
    /** Ignores the countdown, and doesn't count as a resend. */
    switchMode: () => void send(isCode ? 'magiclink' : 'otp'),
  };
}
