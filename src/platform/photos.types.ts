import type { ImageSourcePropType } from 'react-native';

export interface Size {
  width: number;
  height: number;
}

/** A decoded picture that can be drawn into photos. */
export interface Stamp extends Size {
  /**
   * Draws the picture into a copy of the photo, and returns the URI of that JPEG. `quality` is from
   * 0 to 1.
   */
  drawInto(
    photoUri: string,
    place: (photo: Size) => Size & { x: number; y: number },
    quality: number,
  ): Promise<string>;
}

/** Photos that the app has taken. They are files in its cache, and each change makes a new file. */
export interface Photos {
  /**
   * Makes a JPEG with the EXIF rotation applied, at the original size unless a `width` is given.
   */
  reencode(uri: string, options: { quality: number; width?: number }): Promise<string>;
  /** Loads a picture from a URL or from the app's assets. Rejects if it isn't a picture. */
  loadStamp(source: string | ImageSourcePropType): Promise<Stamp>;
  readBytes(uri: string): Promise<Uint8Array<ArrayBuffer>>;
  /** Never rejects. */
  delete(uri: string): void;
}
