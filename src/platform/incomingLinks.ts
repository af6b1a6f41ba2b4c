import * as Linking from 'expo-linking';

/**
 * The newest link that nobody has taken. The phone keeps it, also one that came while the app was
 * starting, or after Android had ended it in the background.
 */
export const getWaitingLink = (): string | null => Linking.getLinkingURL();

export const spendWaitingLink = (): void => Linking.clearInitialURL();

/** Each link that comes from now on; it then no longer waits. Returns the way out. */
export function watchLinks(report: (link: string) => void): () => void {
  const watch = Linking.addEventListener('url', ({ url }) => {
    report(url);
    spendWaitingLink();
  });
  return () => watch.remove();
}
