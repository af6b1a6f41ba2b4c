import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { watchForeground } from '../platform/foreground';

/**
 * Runs whenever the caller's screen comes to the front: when it opens, on the way back from another
 * screen or tab, and on a return to the app.
 */
export function useOnScreenFocus(onFocus: () => void): void {
  const isFocused = useIsFocused();
  const run = useEffectEvent(onFocus);
  useEffect(() => {
    if (!isFocused) return undefined;
    run();
    return watchForeground((isInFront) => {
      if (isInFront) run();
    });
  }, [isFocused]);
}
