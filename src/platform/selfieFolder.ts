import { Directory, File, Paths } from 'expo-file-system';
import { Image } from 'expo-image';

import type { SelfieFolder } from './selfieFolder.types';

const folder = () => new Directory(Paths.document, 'selfie-cache');

export const selfieFolder: SelfieFolder = {
  async find(name) {
    const file = new File(folder(), name);
    return file.exists && file.size > 0 ? file.uri : null;
  },

  async write(name, bytes) {
    folder().create({ intermediates: true, idempotent: true });
    const file = new File(folder(), name);
    await file.write(bytes);
    return file.uri;
  },

  async list() {
    const entries = folder().exists ? folder().list() : [];
    return entries.map(({ name }) => name);
  },

  async delete(name) {
    const file = new File(folder(), name);
    if (!file.exists) return;
    file.delete();
    // The memory cache goes by URI, and a later file may get the same one.
    await Image.clearMemoryCache();
  },
};
