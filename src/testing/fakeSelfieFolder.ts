import type { SelfieFolder } from '../platform/selfieFolder.types';

/** The names of all files in the folder. */
export const selfieFiles = new Set<string>();

/** Replaces `platform/selfieFolder` in all unit tests. */
export const selfieFolder: SelfieFolder = {
  find: async (name) => (selfieFiles.has(name) ? `file:///${name}` : null),
  write: async (name) => {
    selfieFiles.add(name);
    return `file:///${name}`;
  },
  list: async () => [...selfieFiles],
  delete: async (name) => void selfieFiles.delete(name),
};
