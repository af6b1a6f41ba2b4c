import type { DetectedFace } from '../../../platform/selfieCamera.types';

/** No face; a face that the entrance couldn't check; a usable face. */
export type FaceVerdict = 'required' | 'detected' | 'complete';

const MAX_TURN_DEGREES = 20;
const MAX_TILT_DEGREES = 15;
const MIN_EYE_OPENNESS = 0.5;

/** The first detected face must look straight ahead, level, with both eyes open. */
export function judgeFaces(faces: readonly DetectedFace[] | undefined): FaceVerdict {
  const face = faces?.[0];
  if (!face) return 'required';
  const isStraight = [face.yawAngle, face.pitchAngle].every(
    (angle) => Math.abs(angle ?? 0) < MAX_TURN_DEGREES,
  );
  const isLevel = Math.abs(face.rollAngle ?? 0) < MAX_TILT_DEGREES;
  const hasEyesOpen = [face.leftEyeOpenProbability, face.rightEyeOpenProbability].every(
    (probability) => (probability ?? 0) > MIN_EYE_OPENNESS,
  );
  return isStraight && isLevel && hasEyesOpen ? 'complete' : 'detected';
}
