import { Dimensions, Keyboard } from 'react-native';

import type { FocusField, WatchKeyboardHeight } from './keyboard.types';

/** The height that the keyboard names leaves out the navigation bar beneath it. */
const covered = ({ screenY }: { screenY: number }) =>
  Math.max(0, Dimensions.get('window').height - screenY);

export const watchKeyboardHeight: WatchKeyboardHeight = (report) => {
  // A screen can open under a keyboard that is already there.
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

/** The back key hides the keyboard and leaves the focus, and a focused field ignores `focus()`. */
export const focusField: FocusField = (field) => {
  if (field?.isFocused() === true && !Keyboard.isVisible()) field.blur();
  field?.focus();
};
