/** Aborts a request that takes longer: React Native's `fetch` has no timeout of its own. */
export async function abortAfter<T>(
  milliseconds: number,
  request: (signal: AbortSignal) => Promise<T>,
): Promise<T> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), milliseconds);
  try {
    return await request(abort.signal);
  } finally {
    clearTimeout(timer);
  }
}
