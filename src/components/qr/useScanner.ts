import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

/** Resolves a scanned text. Answers the words for what is wrong with it, or nothing when it led on. */
export type ScanHandler = (text: string) => Promise<string | undefined> | string | undefined;

interface ScannerOptions {
  /** How long the words of a failed scan show. */
  errorMs: number;
  /** "atOnce" takes every code but the one that has just failed, while its error still shows. */
  rearm?: 'afterError' | 'atOnce';
  /** For a code of blanks only, which then isn't handled and doesn't pause the scanner. */
  blankError?: string;
}

export interface Scanner {
  isBusy: boolean;
  error: string | undefined;
  /** For every text that the camera reads, many times a second. */
  onScan: (text: string) => void;
}

const BLANK_ERROR_MS = 2500;

/**
 * Hands one scanned text at a time to `handle`, without the blanks around it. After a text that led
 * on, the scanner rests until its screen comes to the front again.
 */
export function useScanner(handle: ScanHandler, options: ScannerOptions): Scanner {
  const { errorMs, rearm = 'afterError', blankError } = options;
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<string>();
  // The camera reports again before anything is drawn, so what decides is no state.
  const gate = useRef<{ isBusy?: boolean; isPaused?: boolean; failedText?: string }>({});
  const errorTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(errorTimer.current), []);

  const reset = useCallback(() => {
    clearTimeout(errorTimer.current);
    gate.current = { isBusy: gate.current.isBusy };
    setError(undefined);
  }, []);
  useFocusEffect(reset);

  const fail = (text: string, words: string, milliseconds: number, isPaused: boolean) => {
    clearTimeout(errorTimer.current);
    gate.current = { isPaused, failedText: text };
    setError(words);
    errorTimer.current = setTimeout(reset, milliseconds);
  };

  const take = async (text: string) => {
    reset();
    gate.current = { isBusy: true };
    setBusy(true);
    try {
      const words = await handle(text);
      if (words === undefined) gate.current.isPaused = true;
      else fail(text, words, errorMs, rearm === 'afterError');
    } finally {
      gate.current.isBusy = false;
      setBusy(false);
    }
  };

  const onScan = (scanned: string) => {
    const text = scanned.trim();
    const { current } = gate;
    if (current.isBusy || current.isPaused || text === current.failedText) return;
    if (text === '' && blankError !== undefined) fail(text, blankError, BLANK_ERROR_MS, false);
    else void take(text);
  };

  return { isBusy, error, onScan };
}
