/** The back camera, filling its parent. It needs the permission of `useCameraPermission`. */
export interface QrCameraProps {
  /** Off: the camera is closed. */
  isActive: boolean;
  /** Gets the text of a QR code again and again while it is in sight. */
  onScan: (text: string) => void;
}
