import { requireNativeModule } from 'expo';

import type { DeviceKeys } from './deviceKey.types';

/** Looked up at each call: a build without the module then fails where failures are handled. */
const native = () => requireNativeModule<DeviceKeys>('DeviceKey');

export const deviceKeys: DeviceKeys = {
  keyExists: async (alias) => native().keyExists(alias),
  isSecureElementAvailable: async () => native().isSecureElementAvailable(),
  generateKeyPair: async (alias) => native().generateKeyPair(alias),
  sign: async (text, alias) => native().sign(text, alias),
  deleteKey: async (alias) => native().deleteKey(alias),
};
