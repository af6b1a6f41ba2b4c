/** Aborts a request that takes longer: by itself, `fetch` on a phone waits without end. */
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
