import { errorFacts } from '../utils/logError';
import type { SelfieCamera } from './selfieCamera.types';

/**
 * Never rejects. Without their native part, the camera's packages throw as soon as they are
 * imported.
 */
export async function findSelfieCamera(): Promise<SelfieCamera> {
  try {
    const { FaceCamera, hasFrontCamera } = await import('./FaceCamera');
    return (await hasFrontCamera()) ? { kind: 'ready', FaceCamera } : { kind: 'noFrontCamera' };
  } catch (error) {
    console.warn('[SelfieCapture] This build has no camera:', errorFacts(error));
    return { kind: 'unsupported' };
  }
}
