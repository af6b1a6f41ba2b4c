/**
 * For a request whose answer is the visitor's own. Android's HTTP client keeps answers in a disk
 * cache that no sign-out reaches; it knows no `cache` option, and heeds only the header.
 */
export const noStore: { headers?: Record<string, string>; cache?: 'no-store' } = {
  headers: { 'Cache-Control': 'no-store' },
};
