import { useCallback, useEffect, useRef, useState } from 'react';

const QUIET_MS = 450;

/** Whether a view has stood still for a moment since it got `content`; never without content. */
export function useSettledLayout(content: object | undefined) {
  const [settledWith, setSettledWith] = useState<object>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const onLayout = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setSettledWith(content), QUIET_MS);
  }, [content]);

  // New content of the old size brings no layout.
  useEffect(() => {
    onLayout();
    return () => clearTimeout(timer.current);
  }, [onLayout]);

  return { isSettled: content !== undefined && settledWith === content, onLayout };
}
