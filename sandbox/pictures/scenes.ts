/*
 * Draws the festival's larger pictures as markup strings: story scenes, wide crops of them,
 * tickets, banners and the line-up poster. Apart from the poster, a picture is looked up by name,
 * and an unknown name gives undefined instead of an empty picture. Parts are joined from back to
 * front, so sky comes before town, town before water and lettering last. The harbour parts are
 * shared with the poster, whose shift of -60 is half the difference between a 1200 wide scene and
 * its own 1080.
 */
import { PICTURE_SIZES } from '../festival/cms.ts';
import { TALENTS } from '../festival/talents.ts';
import { serve } from './dishes.ts';
import { ground, moon, SEA, skyline, stars, tide } from './harbour.ts';
import { box, circle, faded, INK, line, oval, place, repeat, shape, type Fill } from './ink.ts';
import { write } from './letters.ts';
import { NIGHT_SCENES } from './nightScenes.ts';
import { lion, teapot } from './people.ts';
import { TABLE_SCENES } from './tableScenes.ts';

/** Scenes by name, on a canvas of 1200 by 800. */
export type Scenes = Record<string, () => string>;

/**
 * If both sets have a scene of the same name, the one from TABLE_SCENES wins, because it is spread
 * last.
 */
const SCENES: Scenes = { ...NIGHT_SCENES, ...TABLE_SCENES };

export const drawStory = (name: string): string | undefined => SCENES[name]?.();

/** A scene, cropped to a wide format. */
export function drawHero(name: string): string | undefined {
  const scene = SCENES[name];
  if (scene === undefined) return undefined;
  const [width, height] = PICTURE_SIZES.hero;
  const size = width / 1200;
  // The scene is scaled to the full width and centred in height, and whatever sticks out is cut.
  // For a frame of 1800 by 600 the size would be 1.5, the scene 1200 high and the offset -300,
  // losing 300 at the top and at the bottom.
  return place(0, (height - 800 * size) / 2, scene(), { size });
}

/** The tickets share a view of the bay. They differ in time of day, water level and text. */
const TICKETS: Record<string, [sky: Fill, town: Fill, light: Fill, water: number, word: string]> = {
  day_1: ['#0F3D2E', '#17523F', INK.gold, 590, 'RISING'],
  day_2: ['#0B3C5D', '#124B72', INK.cream, 470, 'HIGH WATER'],
  day_3: ['#5A1E4B', '#6E2A5E', INK.coral, 640, 'THE EBB'],
  all_tides: ['#7A1F2B', '#8F2C39', INK.gold, 540, 'SIX TIDES'],
  front_deck: ['#20303A', '#2C414E', INK.mint, 600, 'FRONT DECK'],
  night_owl: ['#1B1036', '#281A4C', INK.sky, 560, 'NIGHT OWL'],
  captain: ['#111111', '#242021', INK.gold, 580, 'THE CAPTAIN'],
  neighbour: ['#2E6B4F', '#387D5E', INK.cream, 610, 'NEIGHBOUR'],
  breakfast: ['#D98E32', '#E8A54C', '#FFF3C4', 600, 'BREAKFAST'],
  supper: ['#3A2A1A', '#4C3824', INK.amber, 600, 'SUPPER'],
};

export function drawTicket(name: string): string | undefined {
  const ticket = TICKETS[name];
  if (ticket === undefined) return undefined;
  const [sky, town, light, water, word] = ticket;
  // A smaller water value means a higher tide, as y grows downwards. The town's base goes 10 below
  // the water line, at 600 for day_1 with its 590, so the tide painted after it hides the foot of
  // the buildings.
  return (
    ground(sky) +
    stars(name, 50) +
    moon(870, 250, 120, light) +
    skyline(water + 10, town, name, { lit: light, tallest: 170 }) +
    tide(water, SEA, 56) +
    write(word, 70, 300, { size: 190, room: 560, fill: INK.cream, from: 'left' })
  );
}

const book = () =>
  shape(
    'M0 -130Q-120 -180 -250 -130V140Q-120 90 0 140Q120 90 250 140V-130Q120 -180 0 -130Z',
    INK.cream,
  ) +
  line('M0 -128V138', '#CDBB9E', 9) +
  repeat(4, (row) =>
    line(
      `M-210 ${-80 + row * 46}Q-120 ${-110 + row * 46} -40 ${-84 + row * 46}M40 ${-84 + row * 46}Q120 ${-110 + row * 46} 210 ${-80 + row * 46}`,
      INK.sea,
      9,
    ),
  );

/**
 * Both eyes come from one drawing with side as the sign of x. The glints sit at 50 rather than 58,
 * which moves them towards the beak on either side.
 */
const owl = () =>
  shape(
    'M-130 -120L-90 -190L-40 -140H40L90 -190L130 -120C170 60 110 180 0 180C-110 180 -170 60 -130 -120Z',
    '#7A5AA8',
  ) +
  [-1, 1]
    .map(
      (side) =>
        circle(side * 58, -60, 58, INK.cream) +
        circle(side * 58, -60, 31, INK.night) +
        circle(side * 50, -72, 9, '#FFFFFF'),
    )
    .join('') +
  shape('M0 -40L22 0L-22 0Z', INK.amber) +
  repeat(3, (row) => line(`M-60 ${60 + row * 32}q20 18 40 0t40 0t40 0`, '#5E4288', 9));

/**
 * The hand's outline is symmetrical, so the same path serves left and right, and only the position
 * and the tilt change sign.
 */
const hands = () =>
  [-1, 1]
    .map((side) =>
      place(
        side * 112,
        30,
        shape(
          'M-50 160V-20Q-70 -60 -56 -110Q-40 -140 -24 -110V-130Q-20 -160 0 -160Q20 -160 24 -130V-110Q40 -140 56 -110Q70 -60 50 -20V160Z',
          '#E2AE84',
        ) + box(0, 160, 130, 62, INK.red, { corner: 10 }),
        { turn: side * 16 },
      ),
    )
    .join('') + circle(0, -140, 46, INK.gold);

/** The cards on the home page. Their title is on the left, so the drawing is on the right. */
const BANNERS: Record<string, [colour: Fill, drawing: () => string]> = {
  food: [
    INK.wine,
    () =>
      place(-210, 30, serve('laksa') ?? '', { size: 0.86 }) +
      place(200, -20, serve('soup_dumplings') ?? '', { size: 0.86 }),
  ],
  stage: ['#3B1A6B', () => place(20, 0, lion(), { size: 0.78 })],
  kitchen: ['#8A3A16', () => place(-40, 0, serve('fried_rice') ?? '', { size: 0.94 })],
  hands: [INK.pine, hands],
  small_hours: [
    '#1B1036',
    () =>
      place(-10, 10, owl()) +
      shape('M250 -150A70 70 0 1 0 300 -40A84 84 0 0 1 250 -150Z', INK.gold),
  ],
  makers: [
    INK.deep,
    () =>
      place(-110, 10, teapot(INK.coral)) +
      place(210, 50, oval(0, 0, 74, 64, INK.cream) + oval(0, -34, 62, 17, INK.bark)),
  ],
  logbook: ['#2E6B8A', book],
  recipes: ['#6B4A12', () => place(-30, 0, serve('chilli_wontons') ?? '', { size: 0.9 })],
};

export function drawBanner(name: string): string | undefined {
  const banner = BANNERS[name];
  if (banner === undefined) return undefined;
  const [colour, drawing] = banner;
  // A box is given by its centre, hence 600, 201 for a 1200 by 402 banner. Each repeated piece of
  // wave is 200 wide, so seven run from -80 to 1320 and leave no loose end in view.
  return (
    box(600, 201, 1200, 402, colour) +
    faded(
      0.1,
      repeat(6, (row) =>
        line(`M-80 ${20 + row * 78}${'q50 -44 100 0t100 0'.repeat(7)}`, '#FFFFFF', 21),
      ),
    ) +
    place(860, 201, drawing())
  );
}

/** The poster with the festival's line-up. */
export function drawLineup(): string {
  // The order of the entries in TALENTS decides the order of names on the poster.
  const names = Object.values(TALENTS).map(({ name }) => name.en.toUpperCase());
  const colours = [INK.cream, INK.gold, INK.coral, INK.mint];
  return (
    box(540, 720, 1080, 1440, '#101A33') +
    place(-60, 0, stars('lineup', 90)) +
    moon(540, 330, 190) +
    place(-60, -40, skyline(480, '#1B2A4D', 'lineup', { tallest: 120 }) + tide(470, SEA, 58)) +
    write('NIGHT TIDE', 540, 640, { size: 250, room: 940, fill: INK.cream }) +
    names
      .map((name, index) => {
        // Names fill two columns, left first. Index 5 gives row 2, x 780, y 928 and colour (2 + 5)
        // % 4 = 3, mint. A ninth row would fall at 1432, below the closing line at 1380.
        const row = Math.floor(index / 2);
        return write(name, index % 2 === 0 ? 300 : 780, 760 + row * 84, {
          size: 62,
          room: 440,
          fill: colours[(row + index) % colours.length] ?? INK.cream,
        });
      })
      .join('') +
    write('THREE DAYS · SIX TIDES · NO CLOSING TIME', 540, 1380, {
      size: 46,
      room: 940,
      fill: INK.sky,
      spaced: 0.06,
    })
  );
}
