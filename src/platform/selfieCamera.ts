import { errorFacts } from '../utils/logError';
import type { SelfieCamera } from './selfieCamera.types';

/** Never fails. The camera's packages throw when they load in a build without their native part. */
export async function findSelfieCamera(): Promise<SelfieCamera> {
  try {
    const { FaceCamera, hasFrontCamera } = await import('./FaceCamera');
    return (await hasFrontCamera()) ? { kind: 'ready', FaceCamera } : { kind: 'noFrontCamera' };
  } catch (error) {
    console.warn('[SelfieCapture] This build has no camera:', errorFacts(error));
    return { kind: 'unsupported' };
  }
}
