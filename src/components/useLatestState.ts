import { useRef, useState } from 'react';

/** State that can also be read between renders, for events that come faster than re-renders. */
export function useLatestState<T>(initial: T) {
  const [value, setValue] = useState(initial);
  const latest = useRef(initial);
  const set = (next: T) => {
    latest.current = next;
    setValue(next);
  };
  return [value, set, () => latest.current] as const;
}
