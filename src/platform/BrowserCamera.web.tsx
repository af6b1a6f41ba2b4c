/*
 * Shows the user-facing camera in a mirrored video element while `isActive` is true. One effect
 * owns the stream, and another reports faces at a fixed interval once the video has a picture.
 * `takePhoto` draws the current frame of that same video.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';

import { drawJpeg } from './canvas.web';
import type { DetectedFace, FaceCameraProps } from './selfieCamera.types';

const DETECTION_INTERVAL_MS = 200;
const STRAIGHT_FACE: DetectedFace = { leftEyeOpenProbability: 1, rightEyeOpenProbability: 1 };

/**
 * A browser has no face detector. Tests put faces into `window.selfieFaces`; else one face looks
 * straight into the camera.
 */
const facesInView = () =>
  (window as { selfieFaces?: DetectedFace[] }).selfieFaces ?? [STRAIGHT_FACE];

export function BrowserCamera({ ref, isActive, onFaces, onError }: FaceCameraProps) {
  const preview = useRef<HTMLVideoElement>(null);
  // An effect event, so that a new `onError` doesn't close and reopen the camera.
  const reportError = useEffectEvent(onError);

  useEffect(() => {
    const video = preview.current;
    if (!isActive || !video) return;
    let isWanted = true;
    // Resolves to the tracks, or to an empty list after a failure, so the cleanup can wait for it
    // without handling errors.
    const opening = navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } }).then(
      (stream) => {
        // If the camera was closed while the browser was still asking, the stream isn't shown, but
        // its tracks are returned so that the cleanup stops them.
        if (isWanted) video.srcObject = stream;
        return stream.getTracks();
      },
      (error: unknown) => {
        if (isWanted) reportError(error);
        return [];
      },
    );
    return () => {
      isWanted = false;
      video.srcObject = null;
      void opening.then((tracks) => tracks.forEach((track) => track.stop()));
    };
  }, [isActive]);

  useEffect(() => {
    if (!isActive) return;
    const timer = setInterval(() => {
      const video = preview.current;
      if (video && video.readyState >= video.HAVE_CURRENT_DATA) onFaces(facesInView());
    }, DETECTION_INTERVAL_MS);
    // A new `onFaces` restarts the interval, so it should keep its identity between renders.
    return () => clearInterval(timer);
  }, [isActive, onFaces]);

  useImperativeHandle(ref, () => ({
    async takePhoto() {
      const video = preview.current;
      if (!video) throw new Error('The camera is closed');
      // The stream's own size, not the size on screen. The mirroring is only a style, so the photo
      // isn't mirrored.
      const size = { width: video.videoWidth, height: video.videoHeight };
      return drawJpeg(size, 0.92, (surface) => surface.drawImage(video, 0, 0));
    },
  }));

  return <video ref={preview} autoPlay muted playsInline aria-hidden style={MIRROR} />;
}

const MIRROR = { width: '100%', height: '100%', objectFit: 'cover', scale: '-1 1' } as const;
