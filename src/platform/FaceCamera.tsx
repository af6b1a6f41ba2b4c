/*
 * Shows the front camera with two outputs: one takes photos, the other passes detected faces to
 * `onFaces`. Both must keep their identity between renders, or the camera gets a new set of
 * outputs. `hasFrontCamera` can be asked before anything is rendered.
 */
import { useImperativeHandle, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import {
  Camera,
  CommonResolutions,
  useCameraDevice,
  usePhotoOutput,
  VisionCamera,
} from 'react-native-vision-camera';
import { createFaceDetectorOutput } from 'react-native-vision-camera-face-detector';

import { logError } from '../utils/logError';
import type { FaceCameraProps } from './selfieCamera.types';

/**
 * Never rejects: if the device factory can't be created, the answer is false.
 */
export async function hasFrontCamera(): Promise<boolean> {
  const devices = await VisionCamera.createDeviceFactory().catch(() => undefined);
  return devices?.cameraDevices.some(({ position }) => position === 'front') ?? false;
}

export function FaceCamera({ ref, isActive, onFaces, onError }: FaceCameraProps) {
  const device = useCameraDevice('front');
  const photo = usePhotoOutput({
    targetResolution: CommonResolutions.FHD_4_3,
    containerFormat: 'jpeg',
    qualityPrioritization: 'balanced',
  });
  // The detector's own hook makes a new detector at every render (version 2.1.0), so it isn't used.
  const faces = useMemo(
    () =>
      createFaceDetectorOutput({
        cameraFacing: 'front',
        performanceMode: 'accurate',
        runLandmarks: true,
        // Tells whether the eyes are open.
        runClassifications: true,
        onFacesDetected: onFaces,
        // A detector error is only logged. `onError` hears of the camera's own errors.
        onError: (error) => logError('[SelfieCapture] Face detection failed', error),
      }),
    [onFaces],
  );
  // Changes only with an output. Since `faces` depends on `onFaces`, a caller that passes a new
  // function at each render gets a new detector each time.
  const outputs = useMemo(() => [photo, faces], [photo, faces]);

  useImperativeHandle(ref, () => ({
    async takePhoto() {
      const { filePath } = await photo.capturePhotoToFile({ flashMode: 'off' }, {});
      // The capture gives a bare path, and callers get a URI.
      return `file://${filePath}`;
    },
  }));

  // Stands after the hooks, which must run in the same order at every render.
  if (!device) return null;
  return (
    <Camera
      style={StyleSheet.absoluteFill}
      device={device}
      isActive={isActive}
      outputs={outputs}
      resizeMode="cover"
      // Only this mode draws into a view that can be clipped to a circle.
      implementationMode="compatible"
      onError={onError}
    />
  );
}
