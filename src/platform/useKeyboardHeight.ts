import { useEffect, useState } from 'react';

import { watchKeyboardHeight } from './keyboard';

/** How much of the window the on-screen keyboard covers; 0 while there is none. */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => watchKeyboardHeight(setHeight), []);
  return height;
}
