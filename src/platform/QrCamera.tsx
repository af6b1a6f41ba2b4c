/*
 * Feeds the back camera into a barcode scanner and passes on the text of what it finds. Without a
 * back camera it renders nothing.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { Camera, useCameraDevice } from 'react-native-vision-camera';
import { useBarcodeScannerOutput } from 'react-native-vision-camera-barcode-scanner';

import { logError } from '../utils/logError';
import type { QrCameraProps } from './QrCamera.types';

/** A constant, since a new array at each render would make a new scanner. */
const QR_ONLY: ['qr-code'] = ['qr-code'];

/**
 * Shared by the scanner and the camera, and outside the component so that it stays the same
 * function at each render.
 */
const onError = (error: unknown) => logError('[Camera]', 'Scanning failed', error);

export function QrCamera({ isActive, onScan }: QrCameraProps) {
  const device = useCameraDevice('back');
  const codes = useBarcodeScannerOutput({
    barcodeFormats: QR_ONLY,
    onError,
    // Only the first code of a result counts. The list may be empty, and a code may have no text.
    onBarcodeScanned: ([code]) => {
      if (typeof code?.rawValue === 'string') onScan(code.rawValue);
    },
  });
  const outputs = useMemo(() => [codes], [codes]);
  if (!device) return null;
  return (
    <Camera
      style={StyleSheet.absoluteFill}
      device={device}
      isActive={isActive}
      outputs={outputs}
      resizeMode="cover"
      implementationMode="compatible"
      onError={onError}
    />
  );
}
