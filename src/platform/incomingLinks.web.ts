/** The page's first address is the one link that a browser brings. The navigation soon hides it. */
const launchAddress = new URL(performance.getEntriesByType('navigation')[0]?.name ?? location.href);
let waiting: string | null = launchAddress.href;

export const getWaitingLink = (): string | null => waiting;

export function spendWaitingLink(): void {
  waiting = null;
}

export function watchLinks(_report: (link: string) => void): () => void {
  return () => undefined;
}

/** A parameter of the page's first address, once. */
export function takeLaunchParameter(name: string): string | null {
  const value = launchAddress.searchParams.get(name);
  launchAddress.searchParams.delete(name);
  return value;
}
