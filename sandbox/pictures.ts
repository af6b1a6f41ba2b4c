import { drawDish } from './pictures/dishes.ts';
import { drawGoods } from './pictures/goods.ts';
import { drawMark } from './pictures/houseMarks.ts';
import { drawPartner } from './pictures/partnerMarks.ts';
import { drawSign } from './pictures/signs.ts';

/** What draws the inside of each kind of picture, by the rest of its id. */
const KINDS: Record<string, (subject: string) => string | undefined> = {
  dish: drawDish,
  sign: drawSign,
  goods: drawGoods,
  partner: drawPartner,
};

/** What is still on the easel. */
const POSTER = `<rect width="100%" height="100%" fill="#5A1A28"/><circle cx="50%" cy="50%" r="16%" fill="#FFD700"/>`;

/**
 * The picture of an asset, as SVG. `file` is the last part of its address: the asset's id, its size
 * and its ending, as in `dish_laksa-800x600.svg`. Nothing comes back for what nobody has drawn.
 */
export function drawPicture(file: string): string | undefined {
  const [, kind = '', subject = '', width, height] =
    /^([a-z]+)_(\w+)-(\d+)x(\d+)\.\w+$/.exec(file) ?? [];
  const drawing = KINDS[kind]?.(subject) ?? drawMark(`${kind}_${subject}`);
  if (kind === '') return undefined;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${drawing ?? POSTER}</svg>`;
}
