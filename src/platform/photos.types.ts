import type { ImageSourcePropType } from 'react-native';

export interface Size {
  width: number;
  height: number;
}

/** A decoded picture that can be drawn into photos. */
export interface Stamp extends Size {
  /** Gives the address of a new JPEG. `quality` runs from 0 to 1. */
  drawInto(
    photoUri: string,
    place: (photo: Size) => Size & { x: number; y: number },
    quality: number,
  ): Promise<string>;
}

/** Photos that the app took itself. They lie in its cache, and each change makes a new one. */
export interface Photos {
  /** A JPEG, upright whatever its rotation tag said; as large as before without a `width`. */
  reencode(uri: string, options: { quality: number; width?: number }): Promise<string>;
  /** From the network, or one that ships with the app. Rejects for what is no picture. */
  loadStamp(source: string | ImageSourcePropType): Promise<Stamp>;
  readBytes(uri: string): Promise<Uint8Array<ArrayBuffer>>;
  /** Never fails. */
  delete(uri: string): void;
}
