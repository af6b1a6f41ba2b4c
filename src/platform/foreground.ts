import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

export const isInForeground = (): boolean => AppState.currentState === 'active';

/** Reports whenever the app comes to the front (true) or leaves it. Returns the way out. */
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
