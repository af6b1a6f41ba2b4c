/**
 * The `fetch` options for personal data. Android's HTTP client has a disk cache that a sign-out
 * doesn't clear. It ignores the `cache` option and obeys only this header.
 */
export const noStore: { headers?: Record<string, string>; cache?: 'no-store' } = {
  headers: { 'Cache-Control': 'no-store' },
};
