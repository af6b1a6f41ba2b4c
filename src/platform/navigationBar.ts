import { NavigationBar, setVisibilityAsync } from 'expo-navigation-bar';
import { useEffect } from 'react';

import { errorFacts } from '../utils/logError';
import { watchForeground } from './foreground';

/** Debounce for several returns to the foreground in a row. */
const DEBOUNCE_MS = 100;

async function configure(): Promise<void> {
  try {
    // Not `NavigationBar.setHidden`: it does nothing the second time, even if the system has shown
    // the bar again.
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
 * Hides the system navigation bar while the caller is mounted. The system shows it again after a
 * visit to another app, so it is hidden at each return.
 */
export function useNavigationBar(): void {
  useEffect(() => {
    void configure();
    let waiting: ReturnType<typeof setTimeout> | undefined;
    const unwatch = watchForeground((isInFront) => {
      if (!isInFront) return;
      clearTimeout(waiting);
      waiting = setTimeout(() => void configure(), DEBOUNCE_MS);
    });
    return () => {
      clearTimeout(waiting);
      unwatch();
    };
  }, []);
}
