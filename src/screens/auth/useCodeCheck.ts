import { CommonActions, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { useCodeEntry } from '../../components/auth/codeEntry';
import { useIsMounted } from '../../components/useIsMounted';
import type { TextKey } from '../../i18n/textKeys';
import { type ExplainFailure, wasCodeUnchecked } from '../../services/session/codeFailures';
import type { LoginIdentifiers } from '../../services/session/lastLogin';
import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { verifySignIn } from '../../services/session/verifySignIn';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { useMoveOn } from './useMoveOn';

/** Shows the accepted code for a moment before the screen changes. */
const MOVE_ON_MS = 500;
const REFOCUS_MS = 100;

interface CodeCheckOptions {
  tag: '[CheckEmail]' | '[CheckSMS]';
  length: number;
  identifiers: LoginIdentifiers;
  isReset: boolean;
  explain: ExplainFailure;
  /** The result of a code that was verified before this screen was mounted. */
  resumed?: NextStep;
  /** Called with the result if the screen was closed during the verification. */
  onLateStep?: (step: NextStep) => void;
}

/** Verifies a one-time code as soon as it is complete, then opens the next screen. */
export function useCodeCheck({
  tag,
  length,
  identifiers,
  isReset,
  explain,
  resumed,
  onLateStep,
}: CodeCheckOptions) {
  const navigation = useNavigation();
  const { setUser } = useAuthStore();
  const [isVerifying, setVerifying] = useState(false);
  const [error, setError] = useState<TextKey>();
  const [step, setStep] = useState(resumed);
  /** True from the start of a verification until the next screen opens, or it fails. */
  const isRunning = useRef(resumed !== undefined);
  const isOpen = useIsMounted();

  const isBusy = isVerifying || step !== undefined;
  const entry = useCodeEntry({
    length,
    isLocked: isBusy,
    onEdit: () => setError(undefined),
    onComplete: (code) => void verify(code),
  });
  const { clear, focusFirst } = entry;

  async function verify(token: string) {
    if (isRunning.current) return;
    isRunning.current = true;
    setVerifying(true);
    setError(undefined);
    try {
      const signInMethod = 'code';
      const verified = await verifySignIn({
        token,
        identifiers,
        signInMethod,
        isReset,
        isWanted: isOpen,
      });
      if (verified.isSignedIn) setUser(verified.user);
      if (isOpen()) setStep(verified);
      else onLateStep?.(verified);
    } catch (failure) {
      logError(tag, 'Verification failed', failure);
      const reason = explain(failure);
      setError(reason);
      if (!wasCodeUnchecked(reason)) {
        clear();
        focusFirst(REFOCUS_MS);
      }
      isRunning.current = false;
    }
    setVerifying(false);
  }

  useMoveOn(step, MOVE_ON_MS, (route) => {
    isRunning.current = false;
    setStep(undefined);
    clear();
    if (route) {
      navigation.dispatch(CommonActions.navigate(route.name, route.params));
    } else {
      console.warn(tag, 'The welcome timed out: nobody was signed in');
      navigation.goBack();
    }
  });

  return {
    entry,
    error,
    setError,
    /** True during the verification and until the next screen opens. */
    isBusy,
    /** The code is still in the boxes, because it couldn't be checked, for example offline. */
    canRetry: error !== undefined && entry.isComplete,
    isWelcome: step?.state === 'EXISTING_USER',
    verify,
    /** Call this when a new code was requested. It clears the old one. */
    expectCode: (focusDelay: number) => {
      if (isRunning.current) return;
      setError(undefined);
      clear();
      focusFirst(focusDelay);
    },
  };
}
