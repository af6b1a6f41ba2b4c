/** The `fetch` options for personal data. In a browser, the header would cause a CORS preflight. */
export const noStore: { headers?: Record<string, string>; cache?: 'no-store' } = {
  cache: 'no-store',
};
