import { useCallback, useEffect, useRef, useState } from 'react';

import { dismissOtpKeyboard } from './otpKeyboard';

/** The part of a `TextInput` that the hook needs. */
interface Box {
  focus(): void;
}

const emptyBoxes = (length: number) => Array.from({ length }, () => '');

interface Entry {
  digits: string[];
  /** The index of the box to focus next; missing when the focus stays. */
  focus?: number;
}

/** The digits and the focus after `text` was entered into the box at `index`. */
export function enterText(digits: readonly string[], index: number, text: string): Entry {
  let typed = text.replace(/[^0-9]/g, '');
  const former = digits[index] ?? '';
  // Typing into a filled box gives both digits; the new one replaces the old one.
  if (typed.length === 2 && former !== '') typed = typed.replace(former, '');

  if (typed.length > 1) {
    // A pasted or autofilled code fills the boxes from the first one on, wherever it was entered.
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
  /** While the code is being checked, typing has no effect. */
  isLocked: boolean;
  /** Called on every change, for example to clear an error message. */
  onEdit: () => void;
  /** Called when every box has a digit. */
  onComplete: (code: string) => void;
}

/** A one-time code in boxes of one digit each; `CodeBoxes` renders them. */
export function useCodeEntry({ length, isLocked, onEdit, onComplete }: CodeEntryOptions) {
  const [digits, setDigits] = useState(() => emptyBoxes(length));
  /** The current digits. State would be stale when two digits arrive before a re-render. */
  const latest = useRef(digits);
  const boxes = useRef<(Box | null)[]>([]);
  const focusing = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(focusing.current), []);

  const write = useCallback((next: string[]) => {
    latest.current = next;
    setDigits(next);
  }, []);

  /**
   * Focuses the first box after `delay` milliseconds, because the keyboard doesn't open during a
   * screen transition or while the boxes are locked. Does nothing if the user has begun to type by
   * then.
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
      // Deferred until the key press is over, or a browser would also delete the digit in the newly
      // focused box.
      setTimeout(() => boxes.current[index - 1]?.focus());
    },
  };
}

export type CodeEntry = ReturnType<typeof useCodeEntry>;
