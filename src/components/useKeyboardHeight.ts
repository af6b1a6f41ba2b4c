import { useEffect, useState } from 'react';

import { watchKeyboardHeight } from '../platform/keyboard';

/** How much of the screen's lower end the keyboard covers; 0 while it is away. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => watchKeyboardHeight(setHeight), []);
  return height;
}
