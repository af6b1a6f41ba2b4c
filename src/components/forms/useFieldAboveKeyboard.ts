import { useEffect, useEffectEvent, useState } from 'react';
import { Dimensions, TextInput } from 'react-native';

import { spacing } from '../../config/theme';
import { watchKeyboardHeight } from '../../platform/keyboard';

/** The free space between the field and the keyboard. */
const GAP = spacing.lg;
/** Long enough for the focus to move and the layout to settle before the first measurement. */
const MEASURE_INTERVAL_MS = 100;

/**
 * While `on`, reports by how much the keyboard hides the field that has the focus. Returns the
 * space that the scrolled content needs at its end for the field to get clear.
 */
export function useFieldAboveKeyboard(on: boolean, onHidden: (distance: number) => void): number {
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  const reportHidden = useEffectEvent(onHidden);

  useEffect(() => (on ? watchKeyboardHeight(setKeyboardHeight) : undefined), [on]);

  useEffect(() => {
    if (!on || keyboardHeight === 0) return;
    let measured: unknown;
    // Polls, because no event reports when the focus moves to another field under an open keyboard.
    const timer = setInterval(() => {
      const field = TextInput.State.currentlyFocusedInput();
      if (field === measured) return;
      measured = field;
      field?.measureInWindow((_x, top, _width, height) => {
        const visibleBottom = Dimensions.get('window').height - keyboardHeight - GAP;
        if (top + height > visibleBottom) reportHidden(top + height - visibleBottom);
      });
    }, MEASURE_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [on, keyboardHeight]);

  return on && keyboardHeight > 0 ? keyboardHeight + GAP : 0;
}
