import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

/** Handles a scanned text. Returns an error message, or undefined when the text was accepted. */
export type ScanHandler = (text: string) => Promise<string | undefined> | string | undefined;

interface ScannerOptions {
  /** How long the error message of a failed scan is shown. */
  errorMs: number;
  /** After an error, scanning resumes when its message is gone, or at once for other codes. */
  rearm?: 'afterError' | 'atOnce';
  /**
   * The error message for a code that contains only spaces. With it, such codes aren't passed to
   * the handler and don't pause the scanner.
   */
  blankError?: string;
  /**
   * False for codes that must not be handled again by themselves. After an error, the user has to
   * take them out of the camera's view first.
   */
  repeats?: (text: string) => boolean;
}

export interface Scanner {
  isBusy: boolean;
  error: string | undefined;
  /** Called for every text that the camera reads, many times a second. */
  onScan: (text: string) => void;
}

const BLANK_ERROR_MS = 2500;

/** The camera misses a code in view now and then. After this time, the code is out of view. */
const OUT_OF_VIEW_MS = 1500;

/**
 * Passes scanned texts to `handle`, trimmed and one at a time. After an accepted text, the scanner
 * pauses until its screen gets the focus again.
 */
export function useScanner(handle: ScanHandler, options: ScannerOptions): Scanner {
  const { errorMs, rearm = 'afterError', blankError, repeats = () => true } = options;
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string>();
  // A ref, because the camera reports the next text before a state change is rendered.
  const status = useRef<{ isBusy?: boolean; isPaused?: boolean; failedText?: string }>({});
  /** When each failed code that must not repeat was last seen. */
  const lastSeen = useRef(new Map<string, number>());
  const errorTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(errorTimer.current), []);

  const reset = useCallback(() => {
    clearTimeout(errorTimer.current);
    status.current = { isBusy: status.current.isBusy };
    setError(undefined);
  }, []);
  useFocusEffect(
    useCallback(() => {
      lastSeen.current.clear();
      reset();
    }, [reset]),
  );

  const fail = (text: string, words: string, milliseconds: number, isPaused: boolean) => {
    clearTimeout(errorTimer.current);
    status.current = { isPaused, failedText: text };
    setError(words);
    errorTimer.current = setTimeout(reset, milliseconds);
  };

  const process = async (text: string) => {
    reset();
    status.current = { isBusy: true };
    setBusy(true);
    try {
      const words = await handle(text);
      if (words === undefined) {
        status.current.isPaused = true;
        return;
      }
      // Not earlier: during a long wait, the user may have lowered the phone and raised it again.
      if (!repeats(text)) lastSeen.current.set(text, Date.now());
      fail(text, words, errorMs, rearm === 'afterError');
    } finally {
      status.current.isBusy = false;
      setBusy(false);
    }
  };

  const isStillInView = (text: string) => {
    const seenAt = lastSeen.current.get(text);
    const isInView = seenAt !== undefined && Date.now() - seenAt < OUT_OF_VIEW_MS;
    if (isInView) lastSeen.current.set(text, Date.now());
    else lastSeen.current.delete(text);
    return isInView;
  };

  const onScan = (scanned: string) => {
    const text = scanned.trim();
    const { current } = status;
    if (current.isBusy || isStillInView(text)) return;
    if (current.isPaused || text === current.failedText) return;
    if (text === '' && blankError !== undefined) fail(text, blankError, BLANK_ERROR_MS, false);
    else void process(text);
  };

  return { isBusy, error, onScan };
}
