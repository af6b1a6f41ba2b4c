/** The back camera, filling its parent. It needs the permission of `useCameraPermission`. */
export interface QrCameraProps {
  /** The camera is only open while this is true. */
  isActive: boolean;
  /** Called with the text of a QR code, repeatedly while the code is in sight. */
  onScan: (text: string) => void;
}
