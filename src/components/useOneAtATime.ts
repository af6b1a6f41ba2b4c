import { useCallback, useRef, useState } from 'react';

/**
 * For a button that sends something: `run` starts its work, unless the former one is still under way.
 * A second tap can come before the button is drawn as busy.
 */
export function useOneAtATime() {
  const isRunning = useRef(false);
  const [isBusy, setBusy] = useState(false);

  const run = useCallback(async (work: () => Promise<void>) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await work();
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }, []);

  return { isBusy, run };
}
