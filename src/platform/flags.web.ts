import { flagOf } from '../utils/countries';

let verdict: boolean | undefined;

/** Not every computer has flags among its emoji: where it has, Japan's comes out with red in it. */
export function canDrawFlags(): boolean {
  if (verdict !== undefined) return verdict;
  const surface = document.createElement('canvas').getContext('2d');
  surface?.fillText(flagOf('JP'), 0, 12);
  const pixels = surface?.getImageData(0, 0, 20, 20).data;
  verdict = pixels?.some((value, index) => index % 4 === 0 && value > 100) ?? false;
  return verdict;
}
