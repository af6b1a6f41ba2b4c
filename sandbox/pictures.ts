import { drawDish } from './pictures/dishes.ts';
import { drawFace } from './pictures/faces.ts';
import { drawGoods } from './pictures/goods.ts';
import { drawMark } from './pictures/houseMarks.ts';
import { drawMap } from './pictures/maps.ts';
import { drawMenu } from './pictures/menus.ts';
import { drawPartner } from './pictures/partnerMarks.ts';
import { drawBanner, drawHero, drawLineup, drawStory, drawTicket } from './pictures/scenes.ts';
import { drawSign } from './pictures/signs.ts';

/**
 * Draws the content of a picture, by the kind at the beginning of its id. Gets the rest of the id.
 */
const KINDS: Record<string, (subject: string) => string | undefined> = {
  dish: drawDish,
  sign: drawSign,
  hero: drawHero,
  story: drawStory,
  ticket: drawTicket,
  banner: drawBanner,
  lineup: drawLineup,
  face: drawFace,
  menu: drawMenu,
  map: drawMap,
  goods: drawGoods,
  partner: drawPartner,
};

/**
 * Draws a picture as SVG. `file` is the end of its URL: the asset's id, size and extension, as in
 * `dish_laksa-800x600.svg`. Returns undefined for an unknown picture.
 */
export function drawPicture(file: string): string | undefined {
  const [, kind = '', subject = '', width, height] =
    /^([a-z]+)_(\w+)-(\d+)x(\d+)\.\w+$/.exec(file) ?? [];
  const drawing = KINDS[kind]?.(subject) ?? drawMark(`${kind}_${subject}`);
  if (drawing === undefined) return undefined;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${drawing}</svg>`;
}
