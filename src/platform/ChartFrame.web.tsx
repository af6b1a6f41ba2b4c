import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import type { ChartFrameProps } from './ChartFrame.types';

const FILL_PARENT = { position: 'absolute', width: '100%', height: '100%', border: 0 } as const;

export function ChartFrame({ ref, html, label, onMessage, onGone }: ChartFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const hasLoaded = useRef(false);
  // A sandboxed page has no origin, so "*" is the only target that reaches it.
  useImperativeHandle(ref, () => ({
    post: (text) => frame.current?.contentWindow?.postMessage(text, '*'),
  }));

  const receive = useEffectEvent(({ source, data }: MessageEvent<unknown>) => {
    if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => receive(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);

  // A sandboxed frame can still navigate away from its page. A second load event shows that it did.
  const noteLoad = () => {
    if (hasLoaded.current) onGone();
    hasLoaded.current = true;
  };

  return (
    <iframe
      ref={frame}
      title={label}
      srcDoc={html}
      // The page may run scripts, but open no windows, and not use the app's origin, where the
      // session is stored.
      sandbox="allow-scripts"
      style={FILL_PARENT}
      onLoad={noteLoad}
    />
  );
}
