/*
 * Builds the parts of harbour scenes as SVG strings, which a caller stacks from back to front.
 * Backdrops such as the sky, the town, the water and the planks use the coordinates of the 1200 by
 * 800 canvas and run past its edges, while single objects such as boats, stalls and lanterns are
 * drawn around their own origin and must be moved with place. What looks random comes from dice
 * with a word as its seed, so the same arguments give the same picture. The number and order of
 * the draws therefore matter: one more draw changes everything after it.
 */
import {
  box,
  circle,
  dice,
  faded,
  INK,
  line,
  oval,
  place,
  repeat,
  shape,
  type Fill,
} from './ink.ts';

/** The harbour and the pier, on a canvas of 1200 by 800 that can be cropped on every side. */

export const ground = (colour: Fill) => box(600, 400, 1400, 1000, colour);

/**
 * The stars stay in the upper 460 of the 800. Each takes three draws in turn, so a higher count
 * adds stars without moving the earlier ones.
 */
export const stars = (word: string, count = 60) => {
  const chance = dice(word);
  return repeat(count, () =>
    circle(chance.between(0, 1200), chance.between(0, 460), chance.between(1.5, 4), INK.cream),
  );
};

/**
 * The halo and the dark spots are given as shares of r, so the moon keeps its proportions at every
 * size. With r = 100, the largest spot has a radius of 20 and lies 30 left of the middle and 20
 * above it.
 */
export const moon = (x: number, y: number, r: number, colour: Fill = INK.gold) =>
  faded(0.12, circle(x, y, r * 1.5, colour) + circle(x, y, r * 1.25, colour)) +
  circle(x, y, r, colour) +
  faded(
    0.14,
    circle(x - r * 0.3, y - r * 0.2, r * 0.2, INK.black) +
      circle(x + r * 0.36, y + r * 0.26, r * 0.14, INK.black) +
      circle(x + r * 0.1, y - r * 0.5, r * 0.1, INK.black),
  );

/** The town across the water, with lights in some windows. */
export function skyline(
  y: number,
  colour: Fill,
  word: string,
  { lit = INK.amber as Fill, tallest = 250 } = {},
) {
  const chance = dice(word);
  let x = -40;
  let town = '';
  // The houses stand side by side from x = -40 until they pass 1240, so no gap shows at either
  // edge. The width is drawn before the height, then one number for each window.
  while (x < 1240) {
    const width = chance.between(44, 100);
    const height = chance.between(tallest / 4, tallest);
    // One unit of extra width makes neighbours overlap, which hides the thin seams between them.
    town += box(x + width / 2, y - height / 2, width + 1, height, colour);
    // A house 60 wide and 200 high gets 5 floors of 2 windows, and about 36% of them are lit. Dark
    // windows use up a number too. A change to tallest alters the number of floors, and with it
    // the widths of the houses that follow.
    town += repeat(Math.floor(height / 34), (floor) =>
      repeat(Math.floor(width / 26), (window) =>
        chance.between(0, 1) < 0.36
          ? box(x + 18 + window * 24, y - height + 24 + floor * 32, 9, 13, lit)
          : '',
      ),
    );
    x += width;
  }
  return town;
}

/** Rows of waves from a height down to the bottom. Each covers part of the one before. */
export const tide = (y: number, colours: readonly Fill[], step = 62) =>
  colours
    .map((colour, row) => {
      // Odd rows start 70 further right, so that their crests do not line up with those of the row
      // before.
      const top = y + row * step;
      // Eight pairs of crest and trough make 1600, so a row that starts at -160 ends at 1440, well
      // past the right edge.
      const crests = 'q50 -44 100 0t100 0'.repeat(8);
      return shape(`M${-160 + (row % 2) * 70} ${top}${crests}V1000H-200Z`, colour);
    })
    .join('');

/**
 * These run from light to dark, so in tide the rows nearer to the viewer become darker.
 */
export const SEA: readonly Fill[] = ['#10405F', '#0D3650', '#0B2F4A', '#092639', '#071D2C'];

export const lantern = (colour: Fill = INK.red) =>
  faded(0.18, circle(0, 0, 66, colour)) +
  line('M0 -44V-70', INK.black, 5) +
  oval(0, 0, 36, 40, colour) +
  oval(0, 0, 17, 38, '#FFFFFF40') +
  box(0, -39, 30, 9, INK.black, { corner: 3 }) +
  box(0, 39, 30, 9, INK.black, { corner: 3 }) +
  line('M0 44V64', INK.gold, 5);

/** A string of lanterns from edge to edge. */
export const garland = (
  y: number,
  count = 9,
  colours: readonly Fill[] = [INK.red, INK.amber, INK.coral],
) =>
  line(`M-20 ${y - 60}Q600 ${y + 90} 1220 ${y - 60}`, INK.black, 5) +
  repeat(count, (index) => {
    const t = (index + 0.5) / count;
    // This is the same curve as the cord, which hangs 75 lower in the middle than at its ends. For
    // the fifth of nine lanterns t is 0.5, so x is 600 and the sag is the full 75. The extra 68
    // leaves room for the lantern's hook, which reaches 70 above its centre; change them together.
    const sag = 4 * t * (1 - t) * 75;
    return place(t * 1200, y - 60 + sag + 68, lantern(colours[index % colours.length]));
  });

/** The ferry, some 520 long. Its waterline is in the middle. */
export const ferry = (hull: Fill = INK.red) =>
  shape('M-270 -30H270L214 60H-226Z', hull) +
  box(-6, -4, 470, 13, INK.cream, { corner: 6 }) +
  box(-20, -70, 400, 84, INK.cream, { corner: 10 }) +
  box(-30, -136, 280, 56, INK.cream, { corner: 10 }) +
  repeat(8, (index) => box(-180 + index * 46, -68, 30, 36, INK.amber, { corner: 5 })) +
  repeat(5, (index) => box(-126 + index * 48, -136, 30, 26, INK.amber, { corner: 5 })) +
  box(20, -196, 54, 72, hull) +
  box(20, -222, 54, 21, INK.black) +
  line('M-190 -160V-230M-190 -230L-140 -216L-190 -200', INK.cream, 7);

export const sampan = (hull: Fill = INK.bark, sail: Fill = INK.coral) =>
  line('M0 10V-190', INK.black, 9) +
  shape('M8 -190Q120 -110 110 -10H8Z', sail) +
  line('M10 -140Q60 -120 84 -112M10 -90Q70 -76 104 -72M10 -44Q70 -36 110 -32', '#00000040', 6) +
  shape('M-130 0H140Q120 60 70 62H-70Q-116 56 -130 0Z', hull);

export const steamOver = (x: number, y: number, colour: Fill = INK.cream, size = 1) =>
  place(
    x,
    y,
    faded(
      0.42,
      repeat(3, (index) => line(`M${(index - 1) * 40} 0q-26 -36 0 -72t0 -72`, colour, 15)),
    ),
    { size },
  );

/** A food stall, 260 wide. The middle of its bottom edge is at the origin. */
export const stall = (colour: Fill, on: string = '') =>
  box(-116, -150, 13, 300, '#5A2F14') +
  box(116, -150, 13, 300, '#5A2F14') +
  box(0, -150, 220, 170, '#FFD98B') +
  box(0, -46, 264, 92, colour, { corner: 6 }) +
  box(0, -92, 284, 17, INK.cream, { corner: 6 }) +
  place(0, -100, on) +
  repeat(6, (index) =>
    shape(
      `M${-150 + index * 50} -300h50v54a25 25 0 0 1 -50 0Z`,
      index % 2 === 0 ? colour : INK.cream,
    ),
  ) +
  box(0, -300, 312, 17, '#5A2F14', { corner: 6 });

/**
 * The bottom edge is at y = 0, so a pot passed to stall stands on its counter.
 */
export const pot = (colour: Fill = '#4B5563') =>
  box(0, -30, 96, 60, colour, { corner: 10 }) + box(0, -62, 110, 13, '#2B3038', { corner: 6 });

/** A person from behind, as a silhouette. */
export const onlooker = (word: string, colour: Fill = INK.black) => {
  const chance = dice(word);
  const size = chance.between(0.86, 1.14);
  const hair = chance.pick([
    '',
    circle(0, -58, 17, colour),
    shape('M-38 -10Q-46 30 -30 44H30Q46 30 38 -10Z', colour),
    oval(0, -34, 52, 13, colour),
  ]);
  return place(
    0,
    0,
    circle(0, 0, 36, colour) +
      hair +
      shape('M-74 220C-74 80 -50 52 0 50C50 52 74 80 74 220Z', colour),
    { size },
  );
};

export const crowd = (y: number, word: string, colour: Fill = INK.black) =>
  repeat(13, (index) => {
    // onlooker seeds its own dice with the same word, so its first number equals the one used here
    // for the height. A person who stands lower is therefore also larger, as if nearer: at 0.5 the
    // shift is 0 and the size is 1.
    const chance = dice(`${word}${index}`);
    return place(
      -10 + index * 102,
      y + chance.between(-26, 26),
      onlooker(`${word}${index}`, colour),
    );
  });

/** The planks of the pier, in perspective. */
export const deck = (y: number, colour: Fill = '#4A3320', gap: Fill = '#33231A') =>
  box(600, y + 300, 1400, 600, colour) +
  repeat(15, (index) =>
    line(`M${600 + (index - 7) * 70} ${y}L${600 + (index - 7) * 190} ${y + 460}`, gap, 7),
  );

/** Beams of light from above the stage. */
export const beams = (colours: readonly Fill[]) =>
  faded(
    0.16,
    colours
      .map((colour, index) => {
        // Three colours start at 120, 600 and 1080. A single colour would divide zero by zero, so
        // the divisor is at least 1 and the beam starts at 120.
        const x = 120 + (index * 960) / Math.max(1, colours.length - 1);
        // At the bottom each beam is 420 wide, and its distance from the middle shrinks to a
        // fifth: the one from 120 lands around 504.
        return shape(
          `M${x - 20} -20H${x + 20}L${600 + (x - 600) * 0.2 + 210} 820H${600 + (x - 600) * 0.2 - 210}Z`,
          colour,
        );
      })
      .join(''),
  );

export const snow = (word: string) => {
  const chance = dice(word);
  return repeat(90, () =>
    circle(chance.between(0, 1200), chance.between(0, 800), chance.between(3, 8), '#FFFFFFCC'),
  );
};

/** A table from above, from edge to edge. */
export const tabletop = (colour: Fill, grain: Fill) =>
  ground(colour) +
  repeat(11, (index) =>
    line(`M-60 ${index * 82 - 10}q330 ${index % 2 === 0 ? 26 : -26} 660 0t660 0`, grain, 7),
  );

/**
 * The same outline is drawn at sizes 1, 0.74 and 0.48, the largest first, so that each smaller
 * flame lies inside the one before.
 */
export const flames = (colours: readonly [Fill, Fill, Fill] = [INK.red, '#F08A3C', INK.gold]) =>
  colours
    .map((colour, index) =>
      place(
        0,
        0,
        shape(
          'M-230 60C-260 -80 -170 -110 -170 -240C-110 -190 -100 -130 -96 -90C-60 -170 -70 -280 10 -360C0 -270 70 -210 70 -110C100 -150 110 -190 104 -240C190 -160 250 -60 220 60Z',
          colour,
        ),
        {
          size: 1 - index * 0.26,
        },
      ),
    )
    .join('');

export const floating = (count: number, y: number, word: string) => {
  const chance = dice(word);
  return repeat(count, (index) => {
    // Each light has its own slot, so they spread evenly: with a count of 6 the slots are 200
    // wide, and the first light lies between 70 and 130.
    const x = (index + 0.5) * (1200 / count) + chance.between(-30, 30);
    const down = y + chance.between(0, 210);
    // Lower means nearer, so the size grows from 0.5 at the top to about 1.08 at the bottom; 180
    // further down it is exactly 1.
    const size = 0.5 + (down - y) / 360;
    const colour = chance.pick([INK.amber, INK.coral, INK.gold]);
    return place(
      x,
      down,
      faded(0.2, oval(0, 34, 84, 21, colour)) +
        shape('M-34 -40H34L44 26H-44Z', colour) +
        box(0, -8, 27, 34, '#FFFFFF66', { corner: 8 }) +
        box(0, 30, 108, 11, INK.bark, { corner: 5 }),
      { size },
    );
  });
};
