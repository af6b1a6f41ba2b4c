import type { WatchNetwork } from './network.types';

export const watchNetwork: WatchNetwork = (report) => {
  const listening = new AbortController();
  window.addEventListener('online', () => report(true), { signal: listening.signal });
  window.addEventListener('offline', () => report(false), { signal: listening.signal });
  report(navigator.onLine);
  return () => listening.abort();
};
