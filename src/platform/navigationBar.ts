import { NavigationBar, setVisibilityAsync } from 'expo-navigation-bar';
import { useEffect } from 'react';

import { errorFacts } from '../utils/logError';
import { watchForeground } from './foreground';

/** Lets several returns to the foreground in a row count as one. */
const SETTLE_MS = 100;

async function configure(): Promise<void> {
  try {
    // `NavigationBar.setHidden` does nothing once it has hidden the bar, also when it came back.
    await setVisibilityAsync('hidden');
    NavigationBar.setStyle('light');
  } catch (error) {
    console.warn(
      '❌ [NavigationBar] Configure failed (may be low memory):',
      errorFacts(error).message,
    );
  }
}

/**
 * Keeps the system navigation bar out of the way while the caller is mounted. The system shows it
 * again after a visit to another app, so each return hides it anew.
 */
export function useNavigationBar(): void {
  useEffect(() => {
    void configure();
    let waiting: ReturnType<typeof setTimeout> | undefined;
    const unwatch = watchForeground((isInFront) => {
      if (!isInFront) return;
      clearTimeout(waiting);
      waiting = setTimeout(() => void configure(), SETTLE_MS);
    });
    return () => {
      clearTimeout(waiting);
      unwatch();
    };
  }, []);
}
