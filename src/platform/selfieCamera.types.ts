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
  /** Gives the photo's address; `photos` can change, read and delete it. */
  takePhoto(): Promise<string>;
}

export interface FaceCameraProps {
  ref: Ref<Shutter>;
  /** Preview and detector run only while it is true. */
  isActive: boolean;
  /** Called for every frame that the detector has looked at. Another function restarts it. */
  onFaces: (faces: DetectedFace[]) => void;
  /** The camera doesn't start, or has stopped. */
  onError: (error: unknown) => void;
}

export type SelfieCamera =
  /** This build, or this browser, can't take a selfie. */
  | { kind: 'unsupported' }
  | { kind: 'noFrontCamera' }
  /** The preview fills its parent. Draw it only once the camera may be used. */
  | { kind: 'ready'; FaceCamera: ComponentType<FaceCameraProps> };
