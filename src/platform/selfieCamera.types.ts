import type { ComponentType, Ref } from 'react';

/** Angles in degrees, probabilities from 0 to 1. */
export interface DetectedFace {
  yawAngle?: number;
  pitchAngle?: number;
  rollAngle?: number;
  leftEyeOpenProbability?: number;
  rightEyeOpenProbability?: number;
}

export interface Shutter {
  /** Returns the photo's URI, which the functions of `photos` take. */
  takePhoto(): Promise<string>;
}

export interface FaceCameraProps {
  ref: Ref<Shutter>;
  /** The preview and the face detector only run while this is true. */
  isActive: boolean;
  /**
   * Called for every frame that the detector has checked. Must be stable: a new function restarts
   * the detector.
   */
  onFaces: (faces: DetectedFace[]) => void;
  /** Called when the camera can't start, or has stopped. */
  onError: (error: unknown) => void;
}

export type SelfieCamera =
  /** This build or browser can't take a selfie. */
  | { kind: 'unsupported' }
  | { kind: 'noFrontCamera' }
  /**
   * The preview fills its parent. It must only be rendered once the camera permission is granted.
   */
  | { kind: 'ready'; FaceCamera: ComponentType<FaceCameraProps> };
