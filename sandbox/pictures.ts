import { drawDish } from './pictures/dishes.ts';
import { drawFace } from './pictures/faces.ts';
import { drawGoods } from './pictures/goods.ts';
import { drawMark } from './pictures/houseMarks.ts';
import { drawMap } from './pictures/maps.ts';
import { drawMenu } from './pictures/menus.ts';
import { drawPartner } from './pictures/partnerMarks.ts';
import { drawBanner, drawHero, drawLineup, drawStory, drawTicket } from './pictures/scenes.ts';
import { drawSign } from './pictures/signs.ts';

/** What draws the inside of each kind of picture, by the rest of its id. */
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
 * The picture of an asset, as SVG. `file` is the last part of its address: the asset's id, its size
 * and its ending, as in `dish_laksa-800x600.svg`. Nothing comes back for what nobody has drawn.
 */
export function drawPicture(file: string): string | undefined {
  const [, kind = '', subject = '', width, height] =
    /^([a-z]+)_(\w+)-(\d+)x(\d+)\.\w+$/.exec(file) ?? [];
  const drawing = KINDS[kind]?.(subject) ?? drawMark(`${kind}_${subject}`);
  if (drawing === undefined) return undefined;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${drawing}</svg>`;
}
