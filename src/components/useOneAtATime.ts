import { useCallback, useRef, useState } from 'react';

/**
 * Prevents double submits: `run` ignores a call while the former one's work is still running.
 * Disabling the button isn't enough, because a second tap can arrive before the re-render.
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
