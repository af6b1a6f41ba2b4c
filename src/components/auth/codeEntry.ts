import { useCallback, useEffect, useRef, useState } from 'react';

import { dismissOtpKeyboard } from './otpKeyboard';

/** What a box can do for the hook. */
interface Box {
  focus(): void;
}

const emptyBoxes = (length: number) => Array.from({ length }, () => '');

interface Entry {
  digits: string[];
  /** The box that takes the focus, when it moves. */
  focus?: number;
}

/** What comes of a text that arrives in one of the boxes. */
export function enterText(digits: readonly string[], index: number, text: string): Entry {
  let typed = text.replace(/[^0-9]/g, '');
  const former = digits[index] ?? '';
  // A second digit beside the one that stands there takes its place.
  if (typed.length === 2 && former !== '') typed = typed.replace(former, '');

  if (typed.length > 1) {
    // Pasted or filled in by the phone: that is the code from its beginning, wherever it arrives.
    const boxes = emptyBoxes(digits.length).map((_, place) => typed[place] ?? '');
    return { digits: boxes, focus: Math.min(typed.length, digits.length) - 1 };
  }
  return {
    digits: digits.map((digit, place) => (place === index ? typed : digit)),
    focus: typed !== '' && index < digits.length - 1 ? index + 1 : undefined,
  };
}

interface CodeEntryOptions {
  length: number;
  /** The code is being checked: nothing can be typed. */
  isLocked: boolean;
  /** Any change, to take a shown error away. */
  onEdit: () => void;
  /** Every box holds a digit. */
  onComplete: (code: string) => void;
}

/** A one-time code in boxes of one digit each; `CodeBoxes` draws them. */
export function useCodeEntry({ length, isLocked, onEdit, onComplete }: CodeEntryOptions) {
  const [digits, setDigits] = useState(() => emptyBoxes(length));
  /** Digits can follow each other faster than they are drawn. */
  const latest = useRef(digits);
  const boxes = useRef<(Box | null)[]>([]);
  const focusing = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(focusing.current), []);

  const write = useCallback((next: string[]) => {
    latest.current = next;
    setDigits(next);
  }, []);

  /**
   * A keyboard needs its moment, after an answer and while a screen slides in. Whoever has begun to
   * type by then isn't interrupted.
   */
  const focusFirst = useCallback((delay: number) => {
    clearTimeout(focusing.current);
    focusing.current = setTimeout(() => {
      if (latest.current.every((digit) => digit === '')) boxes.current[0]?.focus();
    }, delay);
  }, []);

  return {
    digits,
    isLocked,
    code: digits.join(''),
    isComplete: !digits.includes(''),
    focusFirst,
    clear: useCallback(() => write(emptyBoxes(length)), [write, length]),

    register: (index: number, box: Box | null) => {
      boxes.current[index] = box;
    },
    enter: (index: number, text: string) => {
      if (isLocked) return;
      const { digits: next, focus } = enterText(latest.current, index, text);
      write(next);
      onEdit();
      if (focus !== undefined) boxes.current[focus]?.focus();
      if (next.includes('')) return;
      dismissOtpKeyboard();
      onComplete(next.join(''));
    },
    stepBack: (index: number) => {
      if (latest.current[index] !== '') return;
      // Once the key has done its work, or a browser lets it delete the digit in the other box.
      setTimeout(() => boxes.current[index - 1]?.focus());
    },
  };
}

export type CodeEntry = ReturnType<typeof useCodeEntry>;
