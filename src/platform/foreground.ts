import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

export const isInForeground = (): boolean => AppState.currentState === 'active';

/**
 * Reports true when the app comes to the foreground, and false when it leaves it. Returns the
 * unsubscribe function.
 */
export function watchForeground(report: (isInFront: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => report(state === 'active'));
  return () => subscription.remove();
}

/** Runs at every return to the app while the caller is mounted; not on mounting. */
export function useOnForeground(onReturn: () => void): void {
  const run = useEffectEvent(onReturn);
  useEffect(
    () =>
      watchForeground((isInFront) => {
        if (isInFront) run();
      }),
    [],
  );
}
