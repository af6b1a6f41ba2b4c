/*
 * Builds table and kitchen scenes as strings of SVG markup, with one function for each scene in a
 * record keyed by scene name. The helpers above the record draw an object around its own origin,
 * and the scenes then move, turn and scale it with place. Pieces are joined with +, and a later
 * piece is painted over an earlier one, so each scene starts with its tabletop or ground. The
 * scenes share no changing state, and their markup is made when the function is called.
 */
import { serve } from './dishes.ts';
import * as food from './food.ts';
import { ground, lantern, tabletop } from './harbour.ts';
import {
  around,
  box,
  circle,
  dice,
  faded,
  INK,
  line,
  oval,
  place,
  repeat,
  ring,
  scatter,
  shadow,
  shape,
  type Fill,
} from './ink.ts';
import { write } from './letters.ts';
import { teapot } from './people.ts';
import type { Scenes } from './scenes.ts';
import * as ware from './tableware.ts';

/**
 * The fallback keeps the word "undefined" out of the markup when serve has no dish of that name,
 * so a misspelt name raises no error here.
 */
const dish = (name: string, x: number, y: number, size = 0.8, turn = 0) =>
  place(x, y, serve(name) ?? '', { size, turn });

/**
 * The inner box is 30 smaller each way, which leaves a wooden rim of 15 on every side. The
 * contents aren't clipped, so they have to fit into 300 by 220 by themselves.
 */
const crate = (colour: Fill, ...inside: string[]) =>
  shadow((fill) => box(0, 0, 330, 250, fill, { corner: 12 })) +
  box(0, 0, 330, 250, INK.bark, { corner: 12 }) +
  box(0, 0, 300, 220, colour) +
  inside.join('');

/**
 * The spread is 92 whatever the container, so the count alone decides how dense a heap looks.
 */
const heap = (word: string, count: number, draw: (index: number) => string) =>
  scatter(count, 92, dice(word), draw);

/**
 * The green back reaches down to y = 55 and the cream front only to 48, so a strip of 7 shows
 * below and gives the tile its thickness. The face comes last, or the cream would cover it.
 */
const tile = (face: string) =>
  shadow((fill) => box(0, 0, 74, 100, fill, { corner: 10 }), 5, 8) +
  box(0, 5, 74, 100, '#2E8B57', { corner: 10 }) +
  box(0, 0, 74, 96, INK.cream, { corner: 10 }) +
  face;

/**
 * A face has to fit on the 74 by 96 front. The three bars stand at -19, 0 and 19 and are 9 wide,
 * so they reach 23.5 of the 37 available. The mahjong scene picks with "% 5", which has to change
 * along with the number of faces.
 */
const FACES_OF_TILES = [
  () => write('發', 0, 24, { size: 62, fill: INK.leaf }),
  () => write('中', 0, 24, { size: 62, fill: INK.red }),
  () => around(6, 24, () => circle(0, 0, 9, INK.sea)),
  () => repeat(3, (index) => box((index - 1) * 19, 0, 9, 62, INK.leaf, { corner: 4 })),
  () => circle(0, 0, 25, INK.red) + circle(0, 0, 12, INK.cream),
];

/**
 * Callers add the contents after the jar, so those lie over the highlight and the lid's ring, and
 * aren't clipped to the inside.
 */
const jar = (lid: Fill, inside: Fill) =>
  shadow((fill) => circle(0, 0, 96, fill)) +
  circle(0, 0, 96, '#DDE6E8') +
  circle(0, 0, 82, inside) +
  ring(0, 0, 62, '#FFFFFF40', 9) +
  ring(0, 0, 92, lid, 13);

/**
 * The fold starts just inside the upper corners and meets at y = 20. The stamp ends at 110 and 69,
 * inside the edges at 125 and 80.
 */
const envelope = (colour: Fill) =>
  shadow((fill) => box(0, 0, 250, 160, fill, { corner: 8 })) +
  box(0, 0, 250, 160, colour, { corner: 8 }) +
  line('M-116 -70L0 20L116 -70', '#00000033', 8) +
  box(88, 44, 44, 50, INK.red) +
  oval(88, 44, 9, 17, INK.cream, 30);

/**
 * The pattern isn't clipped to the garment, so the caller keeps it within the outline. The scene
 * of the same name is a property and doesn't hide this helper, so its calls arrive here.
 */
const indigo = (pattern: string) =>
  shape('M-110 -190H110L130 -60Q170 -20 176 230H-176Q-170 -20 -130 -60Z', '#1F3F8C') + pattern;

/**
 * The hands end at y = -176 and the feet at 150. The noodles scene counts on both, so a change of
 * pose means new positions there.
 */
const runner = (index: number) => {
  // The remainder starts the colours again after five runners. The fallback satisfies the type of
  // an indexed read.
  const colour = [INK.coral, INK.mint, INK.amber, INK.sky, INK.cream][index % 5] ?? INK.cream;
  return (
    line('M0 40L-44 150M0 40L52 120L96 150', INK.night, 27) +
    line('M0 -50V44', colour, 62) +
    line('M-22 -40L-62 -120L-40 -176M22 -40L66 -120L46 -176', '#E2AE84', 19) +
    circle(2, -98, 36, '#F0C6A0') +
    shape('M-36 -104Q2 -172 40 -104Z', INK.night)
  );
};

/** Scenes at the tables and in the kitchens. */
export const TABLE_SCENES: Scenes = {
  // Both rows of dishes are 172 away from the cloth's middle line. At 0.48, a plate with a radius
  // of 232 shrinks to 111, so the upper row ends at 339, just short of the cloth's edge at 345.
  long_table: () =>
    tabletop('#5E3A1E', '#4A2C16') +
    box(600, 400, 1400, 110, INK.cream) +
    repeat(7, (index) =>
      place(
        90 + index * 170,
        400,
        faded(0.25, circle(0, 0, 48, INK.gold)) +
          circle(0, 0, 25, INK.gold) +
          circle(0, 0, 13, '#FFF6C2'),
      ),
    ) +
    ['laksa', 'roast_pork_rice', 'soup_dumplings', 'papaya_salad', 'beef_noodles']
      .map((name, index) => dish(name, 110 + index * 250, 228, 0.48))
      .join('') +
    ['summer_rolls', 'garlic_scallops', 'rendang', 'siu_mai', 'century_congee']
      .map((name, index) => dish(name, 110 + index * 250, 572, 0.48))
      .join(''),
  // The contents are joined to their jar inside place, so that they move and grow with it.
  pantry_assembly: () =>
    tabletop('#2E6B4F', '#275C44') +
    place(190, 270, jar(INK.red, '#B0243F') + heap('plums', 9, () => circle(0, 0, 19, '#7A1730')), {
      size: 1.2,
    }) +
    place(
      470,
      250,
      jar(INK.gold, '#E8B24A') +
        heap('ginger', 9, () => box(0, 0, 50, 17, '#F7D27A', { corner: 8 })),
      { size: 1.1 },
    ) +
    place(750, 275, jar(INK.sea, '#8CC56A') + heap('pickles', 7, food.cucumber), { size: 1.2 }) +
    place(1020, 250, jar(INK.cream, '#3B1F14') + food.sesame(40, 70), { size: 1.1 }) +
    place(300, 560, food.corn(), { turn: -20 }) +
    place(620, 560, crate('#C98F4E', heap('mushrooms', 9, food.mushroom))) +
    place(950, 560, around(5, 60, food.lemon) + food.lime()) +
    place(1110, 520, food.chilli(), { turn: 60 }),

  // The index runs along rows of four: 7 is column 3 of row 1, at (930, 400). Since every third
  // bun gets sesame in rows of four, the sesame buns (0, 3, 6 and 9) form diagonals instead of a
  // column.
  bakery: () =>
    tabletop('#3B2418', '#2E1B12') +
    shadow((fill) => place(600, 400, box(0, 0, 920, 590, fill, { corner: 24 }))) +
    box(600, 400, 920, 590, '#5B636C', { corner: 24 }) +
    box(600, 400, 870, 540, '#3A4047', { corner: 12 }) +
    repeat(12, (index) =>
      place(
        270 + (index % 4) * 220,
        220 + Math.floor(index / 4) * 180,
        food.bun('#D98E32', '#F7C873') +
          (index % 3 === 0
            ? food.sesame(16, 50)
            : line('M-40 -30L40 30M40 -30L-40 30', '#B06A1C', 7)),
        { size: 0.84 },
      ),
    ),
  // The crates are 370 apart and 330 wide, which leaves gaps of 40. The herbs need their wrapper
  // because food.herb takes a colour first, and heap would pass it the index.
  market: () =>
    tabletop('#20405A', '#1A354C') +
    place(
      230,
      220,
      crate(
        '#E9F2F5',
        [-60, 0, 60]
          .map((y) =>
            place(
              0,
              y,
              shape('M-110 0C-60 -40 50 -40 90 0L130 -28V28L90 0C50 40 -60 40 -110 0Z', '#8FA9B8') +
                circle(-76, -6, 6, INK.night),
            ),
          )
          .join(''),
      ),
    ) +
    place(600, 220, crate('#F0D79A', heap('lemons', 9, food.lemon))) +
    place(970, 220, crate('#3B1F14', heap('chillies', 12, food.chilli))) +
    place(
      230,
      570,
      crate(
        '#E6D9C8',
        heap('greens', 11, () => food.herb()),
      ),
    ) +
    place(600, 570, crate('#DDE6E8', heap('clams', 13, food.clam))) +
    place(970, 570, crate('#C9E58A', heap('tomatoes', 10, food.tomato))),
  // The middle lantern hangs 60 lower than its neighbours, as only index 1 leaves a remainder. The
  // stick and its dark end are joined before the turn, so they stay aligned.
  lanterns: () =>
    tabletop('#6B4A2E', '#5A3D26') +
    [INK.red, INK.amber, INK.mint]
      .map((colour, index) =>
        place(260 + index * 340, 330 + (index % 2) * 60, lantern(colour), { size: 3.1 }),
      )
      .join('') +
    place(
      180,
      690,
      box(0, 0, 300, 13, INK.wood, { corner: 6 }) + box(130, 0, 50, 31, INK.night, { corner: 8 }),
      { turn: -14 },
    ) +
    place(
      980,
      700,
      around(3, 0, (index) =>
        box(0, 0, 260, 11, ['#D9C08A', '#C9AE72', '#E6D2A0'][index] ?? '', { corner: 5 }),
      ),
    ),
  // The four pairs turn by -16, -7, 2 and 11 degrees, like an opening fan. The shavings follow
  // them and so lie on top.
  chopsticks: () =>
    tabletop('#2B3A40', '#223036') +
    place(600, 400, ware.board(900, 520)) +
    ['#D9C7AE', '#B98A5A', '#E6D2A0', '#8C6A4A']
      .map((colour, index) =>
        place(330 + index * 160, 400, ware.chopsticks(colour), { turn: -16 + index * 9 }),
      )
      .join('') +
    place(
      600,
      400,
      scatter(34, 380, dice('shavings'), () => line('M-20 0q10 -22 24 0', '#F0DDB4', 7)),
    ) +
    place(
      930,
      560,
      box(0, 0, 190, 34, '#C9D2D8', { corner: 6 }) + box(140, 0, 130, 40, INK.red, { corner: 14 }),
      { turn: -30 },
    ),
  // The tiles are 75 apart and 74 wide, so they almost touch. Multiplying by 7 before taking the
  // remainder gives the faces 0, 2, 4, 1, 3 and so on, so that no two neighbours in a row match.
  mahjong: () =>
    ground('#14503C') +
    faded(0.4, ring(600, 400, 330, '#1B6B50', 17)) +
    repeat(26, (index) =>
      place(
        150 + (index % 13) * 75,
        index < 13 ? 130 : 670,
        tile(FACES_OF_TILES[(index * 7) % 5]?.() ?? ''),
      ),
    ) +
    place(
      600,
      400,
      scatter(13, 190, dice('discards'), (index) => tile(FACES_OF_TILES[index % 5]?.() ?? '')),
    ) +
    place(1080, 400, food.eggTart(), { size: 0.9 }) +
    place(120, 400, ware.teaCup('#7A1F2B')),
  // A grid of 8 by 6 with a random shift covers the ground more evenly than free scattering would.
  // The cup comes last and hides the chillies beneath it.
  chilli: () =>
    ground('#F4C95D') +
    repeat(48, (index) => {
      // The index is part of the word, so that the chillies don't all ask for the same dice.
      const chance = dice(`heat${index}`);
      // Arguments are evaluated in order, so the draws go to x, y, turn and size. Index 13 is
      // column 5 of row 1, and lands between 825 and 885 across and 150 and 200 down.
      return place(
        (index % 8) * 165 + chance.between(0, 60),
        Math.floor(index / 8) * 150 + chance.between(0, 50),
        food.chilli(),
        { turn: chance.between(0, 360), size: chance.between(1.1, 1.6) },
      );
    }) +
    place(600, 400, ware.cup('#FFFFFF', '#FFFDF8'), { size: 1.2 }),
  // The pegs belong in pairs, 80 to either side of a garment's middle: 170 and 330 hold the one at
  // 250. Move a garment and its two pegs have to follow.
  indigo: () =>
    ground('#E6D9C8') +
    line('M-40 110Q600 180 1240 110', INK.bark, 11) +
    place(250, 370, indigo(repeat(4, (index) => ring(0, 60, 30 + index * 34, INK.cream, 9)))) +
    place(
      610,
      400,
      indigo(
        repeat(5, (row) =>
          line(`M-120 ${-110 + row * 70}q30 -30 60 0t60 0t60 0t60 0`, INK.cream, 11),
        ),
      ),
    ) +
    place(960, 370, indigo(scatter(30, 130, dice('dots'), () => circle(0, 40, 11, INK.cream)))) +
    [170, 330, 530, 690, 880, 1040]
      .map((x) => box(x, 160, 17, 62, INK.red, { corner: 6 }))
      .join(''),
  breakfast: () =>
    tabletop('#C98F4E', '#B57E40') +
    dish('century_congee', 300, 300, 0.92) +
    dish('dough_sticks', 720, 220, 0.72, -8) +
    dish('milk_tea', 1040, 360, 0.66) +
    dish('egg_tarts', 640, 590, 0.74) +
    dish('siu_mai', 980, 690, 0.66) +
    dish('pork_buns', 250, 720, 0.62),
  // The defaults in the destructuring are for the type checker, which sees plain arrays of numbers
  // and not pairs.
  tea: () =>
    tabletop('#4A2630', '#3E1F28') +
    place(420, 330, teapot(INK.pine), { size: 1.3 }) +
    [
      [760, 250],
      [930, 330],
      [820, 440],
    ]
      .map(([x = 0, y = 0]) => place(x, y, ware.teaCup(INK.cream)))
      .join('') +
    place(320, 640, envelope(INK.cream), { turn: -10 }) +
    place(620, 650, envelope('#E6D9C8'), { turn: 7 }) +
    place(920, 640, envelope(INK.sky), { turn: -5 }) +
    place(1060, 180, food.herb('#2E8B57'), { turn: 40, size: 1.4 }),
  // At a size of 1.15 the runners' hands are 202 above 510, at about 308, which is where the
  // noodle runs (306). The noodle is drawn after them, so it lies across their hands. Its two
  // lines share one path: the darker is 31 wide and the lighter 21, which leaves an edge of 5 on
  // both sides. Change both paths together.
  noodles: () =>
    ground('#3E7CA6') +
    box(600, 780, 1400, 260, '#C9B79C') +
    repeat(5, (index) => place(130 + index * 240, 510, runner(index), { size: 1.15 })) +
    line('M-60 270Q60 350 160 306T400 306T640 306T880 306T1120 306T1300 280', '#C9A25A', 31) +
    line('M-60 270Q60 350 160 306T400 306T640 306T880 306T1120 306T1300 280', '#F6D896', 21),
};
