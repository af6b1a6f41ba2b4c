import type { Size } from './photos.types';

/** Draws on a new canvas, and returns a blob URL of the JPEG. */
export async function drawJpeg(
  { width, height }: Size,
  quality: number,
  draw: (surface: CanvasRenderingContext2D) => void,
): Promise<string> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('There is no surface to draw on');
  draw(surface);
  // Not `toBlob`, which waits for an idle moment: beside a running camera that can take seconds.
  const jpeg = await (await fetch(canvas.toDataURL('image/jpeg', quality))).blob();
  return URL.createObjectURL(jpeg);
}
