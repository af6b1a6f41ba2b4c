import { BrowserCamera } from './BrowserCamera.web';
import type { SelfieCamera } from './selfieCamera.types';

/** Never rejects. A page without HTTPS has no `mediaDevices`. */
export async function findSelfieCamera(): Promise<SelfieCamera> {
  const devices = await navigator.mediaDevices?.enumerateDevices().catch(() => []);
  const hasCamera = devices?.some(({ kind }) => kind === 'videoinput');
  return hasCamera ? { kind: 'ready', FaceCamera: BrowserCamera } : { kind: 'unsupported' };
}
