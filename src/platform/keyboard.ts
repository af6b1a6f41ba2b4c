import { Dimensions, Keyboard } from 'react-native';

import type { FocusField, WatchKeyboardHeight } from './keyboard.types';

/**
 * The keyboard's own `height` leaves out the navigation bar beneath it, so it is computed from the
 * top edge.
 */
const covered = ({ screenY }: { screenY: number }) =>
  Math.max(0, Dimensions.get('window').height - screenY);

export const watchKeyboardHeight: WatchKeyboardHeight = (report) => {
  // The keyboard may be open already when a screen mounts.
  const open = Keyboard.metrics();
  if (open) report(covered(open));

  const shown = Keyboard.addListener('keyboardDidShow', (event) =>
    report(covered(event.endCoordinates)),
  );
  const hidden = Keyboard.addListener('keyboardDidHide', () => report(0));
  return () => {
    shown.remove();
    hidden.remove();
  };
};

/**
 * The back key hides the keyboard but leaves the focus on the field, and `focus()` does nothing on
 * a focused field. So it is blurred first.
 */
export const focusField: FocusField = (field) => {
  if (field?.isFocused() === true && !Keyboard.isVisible()) field.blur();
  field?.focus();
};
