import * as Linking from 'expo-linking';

/**
 * The newest link that hasn't been handled yet. Android keeps it while the app starts, and also
 * when it has killed the app in the background.
 */
export const getWaitingLink = (): string | null => Linking.getLinkingURL();

export const clearWaitingLink = (): void => Linking.clearInitialURL();

/**
 * Reports each new link, which then no longer counts as waiting. Returns the unsubscribe function.
 */
export function watchLinks(report: (link: string) => void): () => void {
  const watch = Linking.addEventListener('url', ({ url }) => {
    report(url);
    clearWaitingLink();
  });
  return () => watch.remove();
}
