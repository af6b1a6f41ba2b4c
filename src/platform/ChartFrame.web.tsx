import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import type { ChartFrameProps } from './ChartFrame.types';

const FILLING = { position: 'absolute', width: '100%', height: '100%', border: 0 } as const;

export function ChartFrame({ ref, html, label, onMessage, onGone }: ChartFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const hasLoaded = useRef(false);
  // The page has no origin that could be named.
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

  // Nothing keeps a frame from leaving its page, but the second load gives it away.
  const noteLoad = () => {
    if (hasLoaded.current) onGone();
    hasLoaded.current = true;
  };

  return (
    <iframe
      ref={frame}
      title={label}
      srcDoc={html}
      // Scripts alone: no windows, and not the app's origin, where the session is stored.
      sandbox="allow-scripts"
      style={FILLING}
      onLoad={noteLoad}
    />
  );
}
