import { Keyboard } from 'react-native';

import type { WatchKeyboardHeight } from './keyboard.types';

export const watchKeyboardHeight: WatchKeyboardHeight = (report) => {
  const shown = Keyboard.addListener('keyboardDidShow', (event) =>
    report(event.endCoordinates.height),
  );
  const hidden = Keyboard.addListener('keyboardDidHide', () => report(0));
  return () => {
    shown.remove();
    hidden.remove();
  };
};
