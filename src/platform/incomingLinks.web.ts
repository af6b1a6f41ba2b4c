/**
 * The only link that a browser gets is the page's first URL. The navigation soon replaces it in the
 * address bar.
 */
const launchAddress = new URL(performance.getEntriesByType('navigation')[0]?.name ?? location.href);
let waiting: string | null = launchAddress.href;

export const getWaitingLink = (): string | null => waiting;

export function clearWaitingLink(): void {
  waiting = null;
}

export function watchLinks(_report: (link: string) => void): () => void {
  return () => undefined;
}

/** Returns a parameter of the page's first URL, and removes it, so that it is used only once. */
export function takeLaunchParameter(name: string): string | null {
  const value = launchAddress.searchParams.get(name);
  launchAddress.searchParams.delete(name);
  return value;
}
