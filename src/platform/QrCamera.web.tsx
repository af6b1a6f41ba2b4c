/*
 * Opens the camera while `isActive` is true and reads its frames in a loop. An `AbortController`
 * links the effect to the loop: the cleanup aborts, the loop ends at its next check, and the
 * tracks are stopped.
 */
import { useEffect, useEffectEvent, useRef } from 'react';

import type { QrCameraProps } from './QrCamera.types';

const SCAN_INTERVAL_MS = 150;

/** Shows the camera in `video` and looks for QR codes in its frames, until `signal` aborts. */
async function scan(video: HTMLVideoElement, report: (text: string) => void, signal: AbortSignal) {
  const stream = await navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment' },
  });
  // Everything after the opening is inside `try`, so the camera is also released when the import
  // or a frame fails.
  try {
    video.srcObject = stream;
    // Loaded only once a camera has opened.
    const { default: readQr } = await import('jsqr');
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d', { willReadFrequently: true });
    // If the abort came while the browser was still asking for permission, no frame is read.
    while (context && !signal.aborted) {
      const { videoWidth: width, videoHeight: height } = video;
      // The width is 0 until the video knows its size, and `getImageData` throws for an empty
      // area.
      if (width > 0) {
        // The canvas follows the video's size, which can change when a phone is turned.
        Object.assign(canvas, { width, height });
        context.drawImage(video, 0, 0);
        const { data } = context.getImageData(0, 0, width, height);
        const text = readQr(data, width, height, { inversionAttempts: 'dontInvert' })?.data;
        // jsQR reports an empty text for some patterns that aren't QR codes.
        if (text !== undefined && text !== '') report(text);
      }
      // The pause starts after the reading, so slow frames never overlap.
      await new Promise((resolve) => setTimeout(resolve, SCAN_INTERVAL_MS));
    }
  } finally {
    stream.getTracks().forEach((track) => track.stop());
  }
}

const FILL_PARENT = {
  width: '100%',
  height: '100%',
  objectFit: 'cover',
  position: 'absolute',
} as const;

export function QrCamera({ isActive, onScan }: QrCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  // An effect event, so that a new `onScan` doesn't reopen the camera.
  const report = useEffectEvent(onScan);

  useEffect(() => {
    if (!isActive || !video.current) return;
    const end = new AbortController();
    scan(video.current, (text) => report(text), end.signal).catch(() =>
      console.warn('[Camera] There is no camera: paste the text of a code into the page'),
    );
    return () => end.abort();
  }, [isActive]);

  return <video ref={video} style={FILL_PARENT} autoPlay muted playsInline aria-hidden />;
}
