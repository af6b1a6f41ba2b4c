import { flagOf } from '../utils/countries';

let cachedResult: boolean | undefined;

/** Windows has no flag emoji. Where flags can be drawn, Japan's has red pixels. */
export function canDrawFlags(): boolean {
  if (cachedResult !== undefined) return cachedResult;
  const surface = document.createElement('canvas').getContext('2d');
  surface?.fillText(flagOf('JP'), 0, 12);
  const pixels = surface?.getImageData(0, 0, 20, 20).data;
  cachedResult = pixels?.some((value, index) => index % 4 === 0 && value > 100) ?? false;
  return cachedResult;
}
