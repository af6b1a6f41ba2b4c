import type { ImageURISource } from 'react-native';

import { drawJpeg } from './canvas.web';
import type { Photos } from './photos.types';

async function decode(uri = ''): Promise<HTMLImageElement> {
  // Without CORS, a picture of another host would taint the canvas, which then can't be read.
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous', src: uri });
  await image.decode();
  return image;
}

/** In a browser, a photo's URI is a blob URL. */
export const photos: Photos = {
  async reencode(uri, { quality, width: wanted }) {
    const photo = await decode(uri);
    const width = wanted ?? photo.width;
    const height = Math.round((photo.height * width) / photo.width);
    return drawJpeg({ width, height }, quality, (surface) =>
      surface.drawImage(photo, 0, 0, width, height),
    );
  },

  async loadStamp(source) {
    const stamp = await decode(
      typeof source === 'string' ? source : (source as ImageURISource).uri,
    );
    return {
      width: stamp.width,
      height: stamp.height,
      async drawInto(photoUri, place, quality) {
        const photo = await decode(photoUri);
        const { x, y, width, height } = place(photo);
        return drawJpeg(photo, quality, (surface) => {
          surface.drawImage(photo, 0, 0);
          surface.drawImage(stamp, x, y, width, height);
        });
      },
    };
  },

  readBytes: async (uri) => new Uint8Array(await (await fetch(uri)).arrayBuffer()),

  delete: (uri) => URL.revokeObjectURL(uri),
};
