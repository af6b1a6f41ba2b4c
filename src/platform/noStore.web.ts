/** A browser has an option for it, and would have to ask another origin before it sent a header. */
export const noStore: { headers?: Record<string, string>; cache?: 'no-store' } = {
  cache: 'no-store',
};
