import { useEffect, useRef } from 'react';

/** For an answer that can come after the visitor has gone back: is the screen still on its stack? */
export function useIsMounted(): () => boolean {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return () => isMounted.current;
}
