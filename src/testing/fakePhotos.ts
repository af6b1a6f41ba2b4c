import type { Photos } from '../platform/photos.types';

/** The URIs of all photos that exist. A URI tells how its photo was made. */
export const photoFiles = new Set<string>();

function copy(uri: string, change: string): Promise<string> {
  if (!photoFiles.has(uri)) return Promise.reject(new Error('There is no such photo'));
  photoFiles.add(`${uri}+${change}`);
  return Promise.resolve(`${uri}+${change}`);
}

/** Replaces `platform/photos` in all unit tests. The bytes of a photo are its URI. */
export const photos: Photos = {
  reencode: (uri, { width }) => copy(uri, width === undefined ? 'jpeg' : String(width)),
  loadStamp: (source) =>
    Promise.resolve({
      width: 520,
      height: 116,
      drawInto: (uri) => copy(uri, typeof source === 'string' ? 'logo' : 'own-logo'),
    }),
  readBytes: (uri) =>
    photoFiles.has(uri)
      ? Promise.resolve(Uint8Array.from(uri, (letter) => letter.charCodeAt(0)))
      : Promise.reject(new Error('There is no such photo')),
  delete: (uri) => void photoFiles.delete(uri),
};
