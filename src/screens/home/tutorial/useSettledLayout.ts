import { useCallback, useEffect, useRef, useState } from 'react';

const STABLE_MS = 450;

/** Whether the layout has been stable for a moment since `content` changed. */
export function useSettledLayout(content: object | undefined) {
  const [settledWith, setSettledWith] = useState<object>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const onLayout = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setSettledWith(content), STABLE_MS);
  }, [content]);

  // If new content has the same size, there is no layout event, so the timer starts here too.
  useEffect(() => {
    onLayout();
    return () => clearTimeout(timer.current);
  }, [onLayout]);

  return { isSettled: content !== undefined && settledWith === content, onLayout };
}
