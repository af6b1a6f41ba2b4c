import { CommonActions, useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { useCodeEntry } from '../../components/auth/codeEntry';
import { useIsMounted } from '../../components/useIsMounted';
import type { TextKey } from '../../i18n/textKeys';
import type { LoginIdentifiers } from '../../services/session/lastLogin';
import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { verifySignIn } from '../../services/session/verifySignIn';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { type ExplainFailure, wasCodeUnchecked } from '../../services/session/codeFailures';
import { useMoveOn } from './useMoveOn';

/** The accepted code is seen before the screen changes. */
const MOVE_ON_MS = 500;
const REFOCUS_MS = 100;

interface CodeCheckOptions {
  tag: '[CheckEmail]' | '[CheckSMS]';
  length: number;
  identifiers: LoginIdentifiers;
  isReset: boolean;
  explain: ExplainFailure;
  /** A step that was verified before this screen was there. */
  resumed?: NextStep;
  /** Takes what was verified for a screen that is gone. */
  onLateStep?: (step: NextStep) => void;
}

/** Takes a one-time code, has it checked as soon as it is whole, and leads on to what follows. */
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
  /** From the start of a check until the visitor has moved on, or it failed. */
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
    /** Checking, or about to leave. */
    isBusy,
    /** The code that still stands in the boxes wasn't looked at. */
    canRetry: error !== undefined && entry.isComplete,
    isWelcome: step?.state === 'EXISTING_USER',
    verify,
    /** A new code is on its way: what was typed belongs to the old one. */
    expectCode: (focusDelay: number) => {
      if (isRunning.current) return;
      setError(undefined);
      clear();
      focusFirst(focusDelay);
    },
  };
}
