/*
 * Builds the floor maps as strings of drawing markup, with coordinates in one shared map space.
 * Two base drawings, one for the quay and one for the sheds, join their pieces back to front, so a
 * later piece covers an earlier one. The positions of booths and places come from the festival
 * grounds data, which is why a change there moves them here too. Named entries in a table combine
 * a base drawing with the places on its floor, and the combined map shrinks both and adds lists
 * from the booth and partner data.
 */
import { BOOTHS } from '../festival/foodBooths.ts';
import {
  BOOTH,
  boothSpot,
  LANES,
  MAKERS_TABLES,
  MAP_HEIGHT,
  MAP_WIDTH,
  PLACES,
  type Floor,
} from '../festival/grounds.ts';
import { PARTNERS } from '../festival/partners.ts';
import { around, box, circle, INK, line, place, repeat, shape, within, type Fill } from './ink.ts';
import { write, writeLines } from './letters.ts';

/** The floor maps. They use the same layout as the pins in the documents. */

const WATER = '#0B2F4A';
const PIER = '#EFE4D2';
/**
 * Matched to LANES by position, so reordering the lanes also changes their colours. A sixth lane
 * would fall back to red in the quay drawing.
 */
const LANE_COLOURS: readonly Fill[] = ['#3E7CA6', INK.red, '#E07B2A', '#8A4AA0', '#2E8B57'];

/**
 * Each wave piece is 180 wide: a 60 crest, a mirrored 60 trough and a 60 gap. Odd rows start 60
 * further right, so that the gaps don't line up from row to row.
 */
const sea = () =>
  box(MAP_WIDTH / 2, MAP_HEIGHT / 2, MAP_WIDTH, MAP_HEIGHT, WATER) +
  repeat(11, (row) =>
    line(
      `M${-60 + (row % 2) * 60} ${40 + row * 96}${'q30 -22 60 0t60 0m60 0'.repeat(10)}`,
      '#14486B',
      8,
    ),
  );

const title = (words: string, x: number, y: number) =>
  write(words, x, y, { size: 60, fill: INK.deep, from: 'left', spaced: 0.02 });

const PLACE_COLOURS: Partial<Record<keyof typeof PLACES, Fill>> = {
  tideStage: INK.plum,
  longTables: '#B98245',
  tokenDesk: INK.gold,
  lanternSteps: INK.red,
  saltShed: INK.plum,
  kitchenTheatre: '#B5303A',
  craneLoft: '#20588A',
  ropewalk: '#2E7D4B',
  dockShop: INK.amber,
  quietRoom: '#4B5563',
};

const places = (floor: Floor) =>
  Object.entries(PLACES)
    .filter(([, one]) => one.floor === floor)
    .map(([key, { x, y, width, height, name }]) => {
      // The colour table is partial, so a new place still draws, in slate, before it gets a colour
      // of its own.
      const colour = PLACE_COLOURS[key as keyof typeof PLACES] ?? INK.slate;
      // Gold and amber get dark lettering and the other colours get cream. Another pale colour in
      // the table would need adding to this test.
      const ink = colour === INK.gold || colour === INK.amber ? INK.night : INK.cream;
      return (
        box(x + 5, y + 8, width, height, '#00000033', { corner: 14 }) +
        box(x, y, width, height, colour, { corner: 14 }) +
        writeLines(name.en.toUpperCase(), x, y + 14, {
          size: 42,
          room: width - 36,
          fill: ink,
          spaced: 0.02,
        })
      );
    })
    .join('');

/**
 * Draws one stall with its number. The awning is five stripes that scale with the width: at 116
 * each is 23.2 wide, and together they span exactly from edge to edge.
 */
const booth = (number: string, colour: Fill, width: number = BOOTH.width) => {
  const { x, y } = boothSpot(number);
  return (
    box(x + 4, y + 6, width, BOOTH.height, '#00000033', { corner: 8 }) +
    box(x, y, width, BOOTH.height, colour, { corner: 8 }) +
    repeat(5, (index) =>
      box(
        x + (index - 2) * (width / 5),
        y - BOOTH.height / 2 + 8,
        width / 5,
        16,
        index % 2 === 0 ? '#FFFFFF' : colour,
      ),
    ) +
    write(number, x, y + 27, { size: 46, fill: '#FFFFFF' })
  );
};

/** Seats, for the free spaces between the booths. */
const seats = (x: number, y: number) =>
  place(x, y, around(4, 27, () => circle(0, 0, 9, '#B98245')) + circle(0, 0, 18, '#D9A25A'));

const sign = (x: number, y: number, colour: Fill, letter: string) =>
  circle(x, y, 25, colour) + write(letter, x, y + 13, { size: 36, room: 38, fill: '#FFFFFF' });

/** The food quay. In the first year, it had two lanes and no stage. */
const quay = (stalls: readonly number[]) =>
  sea() +
  shape('M40 40H1410Q1450 40 1450 80V880Q1450 905 1425 905H64Q40 905 40 880Z', PIER) +
  line('M44 905H1440', '#C9B79C', 17) +
  title('THE QUAY', 100, 118) +
  LANES.map(({ letter, name }, row) => {
    // A lane beyond the end of the list counts as 0 and gets no name, booths or seats. A lane with
    // some booths is filled up to six spots: with 3 booths, spots 4, 5 and 6 become seats.
    const count = stalls[row] ?? 0;
    const colour = LANE_COLOURS[row] ?? INK.red;
    const { y } = boothSpot(`${letter}1`);
    return (
      (count === 0
        ? ''
        : write(name.toUpperCase(), 104, y + 78, {
            size: 30,
            fill: colour,
            from: 'left',
            spaced: 0.1,
          })) +
      repeat(count, (index) => booth(`${letter}${index + 1}`, colour)) +
      repeat(count === 0 ? 0 : 6 - count, (index) =>
        seats(boothSpot(`${letter}${count + index + 1}`).x, y),
      )
    );
  }).join('') +
  sign(1388, 110, '#20588A', 'WC') +
  sign(1322, 110, '#2E8B57', '+') +
  shape('M1040 130L1084 96V118H1156V142H1084V164Z', INK.red) +
  write('GATE', 1170, 146, { size: 40, fill: INK.red, from: 'left', spaced: 0.04 }) +
  write('FERRY LANDING', 1290, 962, { size: 40, fill: INK.sky, spaced: 0.08 }) +
  shape('M1040 934H1110L1096 966H1054Z', INK.red) +
  box(1074, 922, 34, 22, INK.cream);

const sheds = () =>
  sea() +
  shape('M50 60H1450V880H50Z', PIER) +
  title('THE SHEDS', 96, 142) +
  write('MAKERS’ ROW', 96, 728, { size: 34, fill: '#20588A', from: 'left', spaced: 0.1 }) +
  repeat(MAKERS_TABLES, (index) => booth(`M${index + 1}`, '#20588A', 116)) +
  sign(1388, 118, '#20588A', 'WC') +
  shape('M60 930L100 904V918H176V942H100V956Z', INK.cream) +
  write('TO THE QUAY', 190, 946, { size: 40, fill: INK.cream, from: 'left', spaced: 0.06 });

/** Both maps, with the names of all booths and tables. */
const whole = () => {
  // Booths without a number are left out, and the rest keep the order of the data, since nothing
  // sorts them here.
  const booths = BOOTHS.flatMap(({ number, name }) =>
    number === undefined ? [] : [[number, name.en] as const],
  );
  const makers = PARTNERS.flatMap(({ table, name }) =>
    table === undefined ? [] : [[table, name.en] as const],
  );
  // Rows are 35 apart. From a start of 124, the twelfth row is at 509 and a thirteenth would be at
  // 544, which in the makers' column runs into the text that starts at 530.
  const directory = (rows: readonly (readonly [string, string])[], x: number, y: number) =>
    rows
      .map(([number, name], index) => {
        // Within this callback the name hides the imported drawing function `line`.
        const line = y + index * 35;
        return (
          write(number, x, line, { size: 32, fill: INK.gold, from: 'left' }) +
          write(name, x + 54, line, {
            size: 26,
            room: 268,
            fill: INK.cream,
            from: 'left',
            face: 'text',
          })
        );
      })
      .join('');
  // Shrinks a full map to 0.475 on a cream card. The card's 1520 becomes 722 wide, so it ends near
  // x = 741, clear of the directory at 776. The drawing goes through `within` because the waves
  // run past the map's edges.
  const half = (drawing: string, y: number) =>
    place(
      24,
      y,
      box(750, 507, 1520, 1035, INK.cream) +
        within(box(750, 507, MAP_WIDTH, MAP_HEIGHT, ''), drawing),
      { size: 0.475 },
    );
  return (
    box(MAP_WIDTH / 2, MAP_HEIGHT / 2, MAP_WIDTH, MAP_HEIGHT, INK.night) +
    half(quay(LANES.map(({ booths: count }) => count)) + places('quay'), 20) +
    half(sheds() + places('sheds'), 516) +
    write('WHO IS WHERE', 776, 74, { size: 56, fill: INK.cream, from: 'left', spaced: 0.02 }) +
    directory(booths, 776, 124) +
    directory(makers, 1144, 124) +
    ['The Wandering Wok', 'is somewhere else.']
      .map((words, index) =>
        write(words, 1144, 530 + index * 36, {
          size: 28,
          fill: INK.sky,
          from: 'left',
          face: 'text',
        }),
      )
      .join('')
  );
};

/**
 * The entries are functions, so a map is drawn when it is asked for and not when the module loads.
 */
const MAPS: Record<string, () => string> = {
  quay_tide: () => quay(LANES.map(({ booths }) => booths)) + places('quay'),
  sheds_tide: () => sheds() + places('sheds'),
  // Passes its own counts instead of those in LANES: six booths in the first lane, three in the
  // second, and none in the lanes after that.
  quay_salt: () =>
    quay([6, 3]) +
    write('ROOM FOR NEXT YEAR', 745, 640, { size: 110, fill: '#D9C9AE', spaced: 0.04 }),
  sheds_salt: () => sheds(),
  whole_tide: whole,
};

/**
 * A name like `quay_moon` finds no entry, and the optional call then gives undefined instead of
 * throwing.
 */
export const drawMap = (name: string): string | undefined => MAPS[name]?.();
