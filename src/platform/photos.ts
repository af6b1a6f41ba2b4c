import { File, Paths } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { Image, type ImageSourcePropType } from 'react-native';
import { Images } from 'react-native-nitro-image';

import { logError } from '../utils/logError';
import type { Photos } from './photos.types';

const pathOf = (uri: string) => decodeURI(uri.replace(/^file:\/\//, ''));

async function decode(source: string | ImageSourcePropType) {
  const uri = typeof source === 'string' ? source : Image.resolveAssetSource(source)?.uri;
  if (uri === undefined) throw new Error('The picture is unavailable');
  if (/^(file:)?\//.test(uri)) return Images.loadFromFileAsync(pathOf(uri));
  // In a release, the app's own pictures are Android resources; in development the bundler serves
  // them.
  if (!/^https?:/.test(uri)) return Images.loadFromResourcesAsync(uri);

  const response = await fetch(uri);
  if (!response.ok) throw new Error(`The picture was answered with status ${response.status}`);
  const buffer = await response.arrayBuffer();
  // Android reads the size and format from the bytes, so these values don't matter.
  return Images.loadFromEncodedImageDataAsync({ buffer, width: 0, height: 0, imageFormat: 'png' });
}

export const photos: Photos = {
  async reencode(uri, { quality, width }) {
    const changes = ImageManipulator.manipulate(uri);
    try {
      const photo = await (width === undefined ? changes : changes.resize({ width })).renderAsync();
      const saved = await photo
        .saveAsync({ format: SaveFormat.JPEG, compress: quality })
        .finally(() => photo.release());
      return saved.uri;
    } finally {
      changes.release();
    }
  },

  async loadStamp(source) {
    const stamp = await decode(source);
    return {
      width: stamp.width,
      height: stamp.height,
      async drawInto(photoUri, place, quality) {
        const photo = await decode(photoUri);
        const { x, y, width, height } = place(photo);
        // The last two parameters are named width and height, but `HybridImage.kt` takes them as
        // right and bottom. Check this at every update of the library.
        const stamped = await photo.renderIntoAsync(stamp, x, y, x + width, y + height);
        const { uri } = new File(Paths.cache, `selfie-watermarked-${Date.now()}.jpg`);
        await stamped.saveToFileAsync(pathOf(uri), 'jpg', Math.round(quality * 100));
        return uri;
      },
    };
  },

  readBytes: (uri) => new File(uri).bytes(),

  delete(uri) {
    try {
      const file = new File(uri);
      if (file.exists) file.delete();
    } catch (error) {
      logError('[Photos] Failed to delete a photo', error);
    }
  },
};
