/*
 * Draws dishes, a glass, cutlery and the table itself as strings of SVG markup, most of them
 * around the origin so that callers can place them. An object is built from the bottom up: its
 * shadow, its body, its hollow, and then the food, which arrives as finished markup. The shadow
 * gets the outline as a function of the fill, so that it can paint the same shape in its own
 * colour. Contents that mustn't cross an edge go through within; other contents simply lie on top
 * and may overhang.
 */
import {
  box,
  circle,
  faded,
  INK,
  line,
  oval,
  place,
  repeat,
  ring,
  shadow,
  shape,
  within,
  type Dice,
  type Fill,
} from './ink.ts';

/**
 * Dishes and glasses. A dish is seen from above, with a radius of 210, and a glass from the side.
 */

export const plate = (rim: Fill, inside: Fill, ...food: string[]) =>
  shadow((fill) => circle(0, 0, 232, fill), 12, 18) +
  circle(0, 0, 232, rim) +
  circle(0, 0, 212, inside) +
  ring(0, 0, 168, '#00000018', 4) +
  food.join('');

/**
 * Food is cut off at the broth's edge, unlike on a plate. The broth sits 4 lower than the bowl, so
 * 12 of the dark wall shows at the top and 4 at the bottom, which gives depth. The clip has to
 * keep the same centre and radius as the broth. The glint comes last, to stay above the food.
 */
export const bowl = (glaze: Fill, broth: Fill, ...food: string[]) =>
  shadow((fill) => circle(0, 0, 228, fill), 14, 22) +
  circle(0, 0, 228, glaze) +
  ring(0, 0, 214, '#FFFFFF40', 5) +
  circle(0, 0, 198, '#00000059') +
  circle(0, 4, 190, broth) +
  within(circle(0, 4, 190, ''), food.join('')) +
  line('M-150 -128A198 198 0 0 1 -60 -188', '#FFFFFF8C', 9);

/**
 * The slats are 400 long and clipped to the round base. The food is outside the clip, so it can
 * reach over the rim.
 */
export const steamer = (...food: string[]) =>
  shadow((fill) => circle(0, 0, 236, fill), 14, 22) +
  circle(0, 0, 236, INK.bark) +
  circle(0, 0, 226, INK.wood) +
  ring(0, 0, 206, INK.bark, 7) +
  circle(0, 0, 196, '#E3B777') +
  within(
    circle(0, 0, 196, ''),
    repeat(13, (index) => box(-192 + index * 32, 0, 4, 400, '#B98245')),
  ) +
  food.join('');

/**
 * Only the grain is clipped, to the rounded corners; the food may hang over the edge.
 */
export const board = (width: number, height: number, ...food: string[]) =>
  shadow((fill) => box(0, 0, width, height, fill, { corner: 28 }), 12, 18) +
  box(0, 0, width, height, INK.wood, { corner: 28 }) +
  within(
    box(0, 0, width, height, '', { corner: 28 }),
    repeat(6, (index) => {
      // The middle of each of six equal strips. With a height of 520 the lines run from about -217
      // to 217.
      const y = (index - 2.5) * (height / 6);
      // The "t" mirrors the first curve, so the line bends one way in the left half and the other
      // way in the right, and ends exactly at the right edge.
      return line(
        `M${-width / 2} ${y}q${width / 4} 14 ${width / 2} 0t${width / 2} 0`,
        '#A8743A',
        5,
      );
    }),
  ) +
  food.join('');

export const bananaLeaf = (width: number, height: number, ...food: string[]) => {
  // The curves only reach three quarters of the way to their control points, so each half is 0.75
  // × 0.62 = 0.465 of the height. The leaf fills about 93% of the height it is given, and its
  // whole width.
  const outline = `M${-width / 2} 0C${-width / 3} ${-height * 0.62} ${width / 3} ${-height * 0.62} ${width / 2} 0C${width / 3} ${height * 0.62} ${-width / 3} ${height * 0.62} ${-width / 2} 0Z`;
  return (
    shadow((fill) => shape(outline, fill)) +
    shape(outline, INK.leaf) +
    within(
      shape(outline, ''),
      repeat(15, (index) => {
        // The middle of each of 15 equal strips: with a width of 600, from -280 to 280.
        const x = -width / 2 + (index + 0.5) * (width / 15);
        // The veins run on to half the height, past the leaf's edge, and the clip trims them.
        return line(
          `M${x} 0L${x + 50} ${-height / 2}M${x} 0L${x + 50} ${height / 2}`,
          '#226B43',
          5,
        );
      }),
    ) +
    line(`M${-width / 2} 0H${width / 2}`, '#7CC08A', 8) +
    food.join('')
  );
};

/**
 * The cream sheet is 4 lower than the dark box and slightly smaller, so a shade of 7 shows along
 * the top and none at the bottom.
 */
export const paperTray = (colour: Fill, ...food: string[]) =>
  shadow((fill) => box(0, 0, 500, 340, fill, { corner: 18 })) +
  box(0, 0, 500, 340, colour, { corner: 18 }) +
  box(0, 0, 450, 290, '#00000026', { corner: 10 }) +
  box(0, 4, 446, 284, INK.cream, { corner: 10 }) +
  food.join('');

/**
 * The handle comes before the pan, which hides its inner end: it starts at 202, inside the radius
 * of 240. Both of its parts turn together around the pan's centre.
 */
export const wok = (...food: string[]) =>
  shadow((fill) => circle(0, 0, 240, fill), 14, 22) +
  place(
    0,
    0,
    box(300, 0, 190, 40, INK.bark, { corner: 20 }) + box(232, 0, 60, 56, '#111', { corner: 10 }),
    {
      turn: -28,
    },
  ) +
  circle(0, 0, 240, '#3A3538') +
  circle(0, 0, 222, '#1B181A') +
  food.join('');

/** A tall glass, filled from the bottom up. Each layer has its share of the height. */
export function glass(layers: readonly [share: number, colour: Fill][], ...inside: string[]) {
  const outline = 'M-112 -240H112L86 220Q84 240 64 240H-64Q-84 240 -86 220Z';
  // The top of what has been filled so far. It starts at the bottom, and y gets smaller upwards.
  let level = 240;
  // The callback moves the level, so the order of the layers matters: the first is the lowest.
  const filled = layers.map(([share, colour]) => {
    // The glass is 480 high, but shares that add up to 1 fill only 440 and leave 40 free below the
    // rim.
    const height = share * 440;
    level -= height;
    // A box is given by its middle. Two shares of 0.5 are 220 high each, with their middles at 130
    // and -90. The extra 1 makes neighbours overlap, so that no gap shows between them.
    return box(0, level + height / 2, 240, height + 1, colour);
  });
  // The replacements turn the closed outline into an open one, without a line across the rim. They
  // look for exact text, so an edit of the outline has to be repeated in them, or the rim gets its
  // line back.
  return (
    shadow((fill) => oval(14, 238, 130, 26, fill), 0, 6) +
    within(
      shape(outline, ''),
      box(0, 0, 240, 480, '#FFFFFF26') + filled.join('') + inside.join(''),
    ) +
    line(
      outline.replace('M-112 -240H112', 'M112 -240').replace('Z', 'L-112 -240'),
      '#FFFFFFB3',
      8,
    ) +
    line('M-78 -190L-62 150', '#FFFFFF80', 12)
  );
}

/** A cup on its saucer, from above. */
export const cup = (glaze: Fill, drink: Fill, ...inside: string[]) =>
  shadow((fill) => circle(0, 0, 214, fill), 12, 18) +
  circle(0, 0, 214, INK.paper) +
  circle(0, 0, 190, INK.cream) +
  box(170, 0, 110, 46, glaze, { corner: 23, turn: 24 }) +
  circle(0, 0, 146, glaze) +
  circle(0, 0, 130, '#00000040') +
  circle(0, 3, 126, drink) +
  within(circle(0, 3, 126, ''), inside.join(''));

/**
 * The gold bands follow the slant of the sticks. A turn of 3 degrees moves a point 226 above the
 * middle sideways by about 12, from 14 to 26. A different turn needs a different x for the band.
 */
export const chopsticks = (colour: Fill) =>
  shadow(
    (fill) => box(-12, 0, 13, 520, fill, { turn: -2 }) + box(14, 0, 13, 520, fill, { turn: 3 }),
    8,
    10,
  ) +
  box(-12, 0, 13, 520, colour, { corner: 5, turn: -2 }) +
  box(14, 0, 13, 520, colour, { corner: 5, turn: 3 }) +
  box(-21, -226, 13, 66, INK.gold, { turn: -2 }) +
  box(26, -226, 13, 66, INK.gold, { turn: 3 });

/**
 * The handle reaches 22 into the bowl of the spoon, which is painted later and covers the joint.
 */
export const spoon = (colour: Fill) =>
  shadow((fill) => oval(0, -90, 46, 62, fill) + box(0, 60, 20, 220, fill, { corner: 10 }), 8, 10) +
  box(0, 60, 20, 220, colour, { corner: 10 }) +
  oval(0, -90, 46, 62, colour) +
  oval(0, -90, 32, 46, '#00000030');

/**
 * The contents aren't clipped, so they have to stay within the sauce's radius of 57.
 */
export const sauceDish = (sauce: Fill, ...inside: string[]) =>
  shadow((fill) => circle(0, 0, 74, fill), 8, 10) +
  circle(0, 0, 74, INK.cream) +
  circle(0, 2, 57, sauce) +
  inside.join('') +
  line('M-32 -30A46 46 0 0 1 4 -44', '#FFFFFF73', 6);

export const teaCup = (glaze: Fill) =>
  shadow((fill) => circle(0, 0, 70, fill), 8, 10) +
  circle(0, 0, 70, glaze) +
  circle(0, 0, 57, '#00000040') +
  circle(0, 3, 54, '#C8873A') +
  line('M-30 -26A42 42 0 0 1 0 -38', '#FFFFFF73', 6);

const TABLES: readonly [ground: Fill, pattern: Fill][] = [
  [INK.pine, '#14503C'],
  [INK.deep, '#10405F'],
  [INK.wine, '#70243A'],
  ['#3B1A4A', '#4F2660'],
  ['#1F1B1C', '#2E292B'],
  ['#5E3A12', '#74491A'],
];

/** The table from above, with one of six colours and four cloths. */
export function table(chance: Dice): string {
  // The colours are picked before the cloth, and the dice are shared, so swapping the two picks
  // would change which draw decides what.
  const [ground, pattern] = chance.pick(TABLES);
  // The cloths are functions, so only the chosen one builds its markup. In the rings and the
  // diamonds, odd rows shift by 46, half a column, like bricks.
  const cloth = chance.pick([
    () =>
      repeat(9, (row) =>
        repeat(11, (column) =>
          [46, 30, 14]
            .map((r) => ring(column * 92 + (row % 2) * 46 - 40, row * 78 + 10, r, pattern, 7))
            .join(''),
        ),
      ),
    () =>
      repeat(12, (index) =>
        line(
          `M-40 ${index * 58}q55 -34 110 0t110 0t110 0t110 0t110 0t110 0t110 0t110 0`,
          pattern,
          9,
        ),
      ),
    () => repeat(9, (index) => box(index * 100, 300, 44, 620, pattern)),
    () =>
      repeat(8, (row) =>
        repeat(10, (column) =>
          box(column * 92 + (row % 2) * 46, row * 88 + 4, 34, 34, pattern, { turn: 45 }),
        ),
      ),
  ]);
  // The ground covers 0 to 800 by 0 to 600. The patterns run past those edges and aren't clipped
  // here.
  return box(400, 300, 800, 600, ground) + cloth();
}

export const steam = (colour: Fill = INK.cream) =>
  faded(
    0.5,
    repeat(3, (index) => line(`M${(index - 1) * 52} 40q-26 -34 0 -66t0 -66`, colour, 11)),
  );
