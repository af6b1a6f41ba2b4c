/*
 * Reduces the library's permission flags to one status, and keeps failures of both actions away
 * from the caller.
 */
import { Linking } from 'react-native';
import { useCameraPermission as useSystemPermission } from 'react-native-vision-camera';

import { logError } from '../utils/logError';
import type { CameraPermission } from './cameraPermission.types';

const logFailure = (error: unknown) => logError('[Camera]', 'Permission step failed', error);

/** The status is read again when the user returns from the system's settings. */
export function useCameraPermission(): CameraPermission {
  const { hasPermission, canRequestPermission, requestPermission } = useSystemPermission();
  // Only counts without the permission: a granted one wins, even if the system can no longer ask.
  const refusal = canRequestPermission ? 'ask' : 'blocked';
  return {
    status: hasPermission ? 'granted' : refusal,
    // The answer isn't returned; callers read it from `status`.
    request: () => void requestPermission().catch(logFailure),
    openSettings: () =>
      Linking.openSettings().then(
        () => true,
        () => false,
      ),
  };
}
