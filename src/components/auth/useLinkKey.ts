import { useState } from 'react';

/**
 * A `key` for the part of a screen that verifies a link. It is a new one each time a link opens the
 * screen, even the same link again.
 */
export function useLinkKey(params: unknown): number {
  const [latest, setLatest] = useState({ params, key: 0 });
  if (latest.params === params) return latest.key;
  const key = latest.key + 1;
  setLatest({ params, key });
  return key;
}
