import { useRef, useState } from 'react';

/** State that can also be read as it is this instant: two events may come between two draws. */
export function useLatestState<T>(initial: T) {
  const [value, setValue] = useState(initial);
  const latest = useRef(initial);
  const set = (next: T) => {
    latest.current = next;
    setValue(next);
  };
  return [value, set, () => latest.current] as const;
}
