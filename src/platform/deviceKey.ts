import { requireNativeModule } from 'expo';

import type { DeviceKeys } from './deviceKey.types';

/**
 * Looked up at each call, so that a build without the native module fails inside a call, where
 * errors are handled, and not when this file loads.
 */
const native = () => requireNativeModule<DeviceKeys>('DeviceKey');

export const deviceKeys: DeviceKeys = {
  keyExists: async (alias) => native().keyExists(alias),
  isSecureElementAvailable: async () => native().isSecureElementAvailable(),
  generateKeyPair: async (alias) => native().generateKeyPair(alias),
  sign: async (text, alias) => native().sign(text, alias),
  deleteKey: async (alias) => native().deleteKey(alias),
};
