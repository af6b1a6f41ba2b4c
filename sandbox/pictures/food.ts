/*
 * Returns food as strings of SVG shapes around the point (0, 0), for a caller to join and to move
 * into position with `place`. Later shapes cover earlier ones, so a typical drawing starts with
 * its shadow, goes on with a dark outline and a smaller, lighter body, and ends with the details.
 * Scattered parts get their positions from `dice`, which is started from a word instead of from
 * the time or the request. Some pieces are built from others, as the scallop is from noodles and
 * scallions, so a change to a small one can show up in several dishes.
 */
import {
  around,
  box,
  circle,
  dice,
  INK,
  line,
  oval,
  place,
  repeat,
  ring,
  scatter,
  shadow,
  shape,
  within,
  type Fill,
} from './ink.ts';

/** Ingredients and small dishes. Each is drawn around its own centre. */

// Vegetables

export const scallions = (count: number, spread = 150, word = 'scallions') =>
  scatter(count, spread, dice(word), (index) =>
    index % 3 === 0
      ? ring(0, 0, 9, '#B7E38F', 5)
      : ring(0, 0, 8, index % 2 === 0 ? '#4CAF50' : '#7CCB5B', 6),
  );

/**
 * Each row is x, y and turn. The leaves come in mirrored pairs around the one at the tip, so a
 * change to one side needs the same change with the opposite sign on the other.
 */
export const herb = (colour: Fill = '#3FA45B') =>
  line('M0 46V-10', '#2C7A43', 6) +
  [
    [0, -34, 0],
    [-24, -6, -55],
    [24, -6, 55],
    [-20, 24, -70],
    [20, 24, 70],
  ]
    .map(([x = 0, y = 0, turn = 0]) => oval(x, y, 13, 25, colour, turn))
    .join('');

export const chilli = () =>
  shape('M-52 -6C-20 -26 30 -20 56 18C26 10 -14 20 -46 14Z', INK.red) +
  line('M-50 4l-22 -8', '#4CAF50', 9);

/**
 * Two heaps with the same count, spread and word start from the same dice. Pass another `word` for
 * a second heap on the same dish.
 */
export const chilliRings = (count: number, spread: number, word = 'chilli') =>
  scatter(count, spread, dice(word), () => ring(0, 0, 8, INK.red, 6) + circle(0, 0, 3, '#FFE3B0'));

export const sesame = (count: number, spread: number, colour: Fill = INK.cream) =>
  scatter(count, spread, dice('sesame'), () => oval(0, 0, 3.5, 6.5, colour));

/**
 * The radii leave a rim of 46 - 39 = 7 for the peel. The segments are 30 long and centred 19 from
 * the middle, so they reach from 4 to 34 and leave 5 of cream inside the peel.
 */
export const citrus = (peel: Fill, flesh: Fill) =>
  circle(0, 0, 46, peel) +
  circle(0, 0, 39, INK.cream) +
  around(8, 19, () => shape('M0 -15Q12 2 0 15Q-12 2 0 -15Z', flesh));

export const lime = () => citrus('#5BA829', '#B9E06A');
export const lemon = () => citrus('#F2C12E', '#FFE577');

/**
 * The straight edge is 92 long, exactly twice the radius of 46, which makes the arc a half circle
 * that hangs down to y 38. Change the edge and the radius together. The same goes for the flesh,
 * with 74 and 37.
 */
export const limeWedge = () =>
  shape('M-46 -8A46 46 0 0 0 46 -8Z', '#5BA829') +
  shape('M-37 -8A37 37 0 0 0 37 -8Z', '#CBEB8A') +
  line('M0 -6V26M-4 -6L-24 16M4 -6L24 16', INK.cream, 4);

export const cucumber = () =>
  circle(0, 0, 30, '#3C8C46') +
  circle(0, 0, 25, '#D5F0B0') +
  around(6, 11, () => oval(0, 0, 3, 6, '#A5D27C'));

export const mushroom = () =>
  shape('M-40 0C-40 -46 40 -46 40 0Q40 12 22 10L15 44H-15L-22 10Q-40 12 -40 0Z', '#E8D3B4') +
  line('M-26 2Q0 14 26 2', '#A98A62', 6);

export const tomato = () =>
  circle(0, 0, 34, '#C9302C') +
  circle(0, 0, 26, '#E9584C') +
  around(5, 13, () => oval(0, 0, 5, 8, '#F7B267'));

// Rice, noodles and dough

const grainTones = ['#FFFFFF', '#E9DFD0', '#F8F1E6'];

/** A heap of rice or other small grains. */
export const rice = (radius: number, ground: Fill = '#F3EADC', tones = grainTones) => {
  // The radius is part of the word, so heaps of different sizes are not scaled copies of each
  // other. The number of grains grows with the radius and not with the area: 55 for a radius of 50
  // and 110 for 100, so larger heaps look looser.
  const chance = dice(`rice${radius}`);
  return (
    circle(0, 0, radius, ground) +
    scatter(Math.round(radius * 1.1), radius * 0.92, chance, () =>
      oval(0, 0, 4, 9, chance.pick(tones)),
    )
  );
};

/** A nest of noodles, drawn as overlapping loops. */
export const noodles = (colour: Fill, dark: Fill, radius = 150, word = 'noodles') => {
  // With the colour in the word, two kinds of noodles get different nests even if both keep the
  // default `word`. All the strands share these dice, so the order of the draws below is part of
  // the look.
  const chance = dice(word + colour);
  return (
    circle(0, 0, radius, dark) +
    repeat(17, (index) => {
      // At most 0.9 of the radius, so that a strand's thickness still fits the nest: for 150, the
      // far end is at 135, plus half of the width of 19.
      const r = radius * chance.between(0.35, 0.9);
      const turn = chance.between(0, 360);
      const bend = radius * chance.between(0.2, 0.7);
      const path = `M${-r} 0C${-r * 0.6} ${-bend} ${r * 0.4} ${-bend} ${r * 0.92} ${bend * 0.3}`;
      // The same path twice: the dark line is 3 wider on each side, or 4 on every fourth strand.
      // That edge keeps strands apart where they cross.
      const strand = line(path, dark, 19) + line(path, colour, index % 4 === 0 ? 11 : 13);
      return place(0, 0, strand, { turn });
    })
  );
};

export const dumpling = (skin: Fill = '#F6E7C8') => {
  const half = 'M-74 18C-70 -46 70 -46 74 18Q0 40 -74 18Z';
  return (
    shadow((fill) => shape(half, fill), 6, 9) +
    shape(half, skin) +
    line('M-62 10Q0 26 62 10', '#C9AE7E', 5) +
    repeat(6, (index) => line(`M${-45 + index * 18} -14l${(index - 2.5) * 3} -16`, '#C9AE7E', 5))
  );
};

export const wonton = () =>
  shadow((fill) => circle(0, 0, 44, fill), 5, 8) +
  shape('M-66 -34Q-20 -18 0 -46Q20 -18 66 -34Q52 20 0 44Q-52 20 -66 -34Z', '#F3DDB4') +
  circle(0, 6, 25, '#F2A07E') +
  line('M-46 -24Q0 6 46 -24', '#CFAE78', 5);

export const soupDumpling = () =>
  shadow((fill) => circle(0, 0, 58, fill), 5, 8) +
  circle(0, 0, 58, '#F8EDD8') +
  around(12, 33, () => shape('M0 20Q9 0 3 -19Q-7 0 0 20Z', '#DCC7A0')) +
  circle(0, 0, 11, '#C9B083');

export const siuMai = () =>
  shadow((fill) => circle(0, 0, 54, fill), 5, 8) +
  around(11, 42, () => circle(0, 0, 17, '#F2C24B')) +
  circle(0, 0, 42, '#E0A92F') +
  circle(0, 0, 36, '#D98D6B') +
  scatter(9, 26, dice('siu mai'), () => circle(0, 0, 5, '#F3C2A6')) +
  circle(0, 0, 11, '#FF7A2E');

/** A steamed bun that is split open at the top. */
export const porkBun = () =>
  shadow((fill) => circle(0, 0, 70, fill), 6, 10) +
  circle(0, 0, 70, '#FBF5EA') +
  around(3, 24, () => shape('M-24 14Q0 -46 24 14Q0 2 -24 14Z', '#A3302A')) +
  circle(0, 0, 17, '#7E1F1C') +
  line('M-44 -34A56 56 0 0 1 -12 -54', '#FFFFFF', 8);

export const doughStick = () => {
  // The corner of 37 is half the width of 74, which makes the ends fully round.
  const outline = box(0, 0, 74, 330, '#D9963A', { corner: 37 });
  return (
    shadow((fill) => box(0, 0, 74, 330, fill, { corner: 37 }), 8, 10) +
    outline +
    box(-16, 0, 24, 306, '#EDB85C', { corner: 12 }) +
    line('M2 -146V146', '#A96A1F', 6) +
    repeat(7, (index) => circle(index % 2 === 0 ? 20 : -22, -126 + index * 42, 6, '#F7D58D'))
  );
};

export const bun = (crust: Fill, shine: Fill) =>
  shadow((fill) => circle(0, 0, 96, fill), 8, 12) +
  circle(0, 0, 96, crust) +
  line('M-62 -46A76 76 0 0 1 -14 -76', shine, 12);

/**
 * The toppings are drawn last and are not clipped. To stay on the crumb, they have to fit within
 * 82 of the centre.
 */
export const toast = (...top: string[]) =>
  shadow((fill) => box(0, 0, 190, 190, fill, { corner: 34 }), 8, 12) +
  box(0, 0, 190, 190, '#B26E2B', { corner: 34 }) +
  box(0, 0, 164, 164, '#EBC07A', { corner: 26 }) +
  top.join('');

export const flatbread = (sauce: Fill, ...top: string[]) => {
  // Starts new dice on each call, from the same word, so that the crust and the sauce get the same
  // bumps at their two radii. Sharing one `chance` between the calls would give the sauce an
  // outline of its own, and an uneven rim.
  const edge = (radius: number) => {
    const chance = dice('flatbread');
    const points = Array.from({ length: 14 }, (_, index) => {
      const angle = (index / 14) * Math.PI * 2;
      const r = radius * chance.between(0.94, 1.06);
      return `${(Math.cos(angle) * r * 1.12).toFixed(0)} ${(Math.sin(angle) * r * 0.94).toFixed(0)}`;
    });
    return `M${points.join('L')}Z`;
  };
  // The stroke has the colour of the fill. It adds 17 all round, and its round joins soften the 14
  // corners of the outline.
  const crust = (radius: number, fill: Fill) =>
    `<path d="${edge(radius)}" fill="${fill}" stroke="${fill}" stroke-width="34" stroke-linejoin="round"/>`;
  return (
    shadow((fill) => crust(190, fill)) +
    crust(190, '#D8994A') +
    crust(166, sauce) +
    around(9, 194, (index) => oval(0, 0, 15 + (index % 3) * 4, 9, '#6B3E18')) +
    top.join('')
  );
};

/** Thirty bubbles in one piece. */
export const eggWaffle = () => {
  // Subtracting (count - 1) / 2 centres each row: three bubbles are at -68, 0 and 68, four at
  // -102, -34, 34 and 102. Neighbouring rows are thus shifted by half a step, and with 59 between
  // rows, the diagonal distance is also about 68, as in a honeycomb.
  const bubbles = [3, 4, 5, 6, 5, 4, 3].flatMap((count, row) =>
    Array.from({ length: count }, (_, index): [number, number] => [
      (index - (count - 1) / 2) * 68,
      (row - 3) * 59,
    ]),
  );
  // A radius of 39 is more than half of the distance of 68, so the brown circles join into one
  // piece. The light tops, with 28, leave a seam of about 12 between them.
  return (
    shadow((fill) => bubbles.map(([x, y]) => circle(x, y, 38, fill)).join('')) +
    bubbles.map(([x, y]) => circle(x, y, 39, '#C47F2C')).join('') +
    bubbles
      .map(([x, y]) => circle(x, y, 28, '#F0B955') + oval(x - 9, y - 10, 9, 6, '#FFE09A', -35))
      .join('')
  );
};

// Seafood and eggs

export const egg = () =>
  oval(0, 0, 50, 60, '#FFFDF8') + circle(0, 8, 27, '#F59A23') + oval(-8, -1, 8, 5, '#FFD27A', -30);

export const centuryEgg = () =>
  shape('M-50 6A50 34 0 0 1 50 6Q0 34 -50 6Z', '#4A3B2A') +
  shape('M-30 6A30 20 0 0 1 30 6Q0 20 -30 6Z', '#2F5D50') +
  oval(0, 1, 12, 7, '#16302A');

/**
 * Both lines use the same path, so the darker one shows as an edge of 6. Change them together. The
 * tail comes last, to cover the round end of the body.
 */
export const prawn = () =>
  line('M-34 26C-58 -30 20 -62 42 -12', '#E8663C', 33) +
  line('M-34 26C-58 -30 20 -62 42 -12', '#FF9A6B', 21) +
  [
    [-42, -2],
    [-26, -28],
    [2, -40],
    [28, -32],
  ]
    .map(([x = 0, y = 0]) => circle(x, y, 5, '#E8663C'))
    .join('') +
  shape('M-38 26L-64 46L-40 52L-22 60L-22 32Z', '#D94F2B');

export const clam = () =>
  shape('M-42 18Q0 44 42 18Q36 -34 0 -36Q-36 -34 -42 18Z', '#8A6E55') +
  line('M0 26V-22M-4 26L-22 -14M4 26L22 -14', '#C9AE92', 5) +
  oval(0, 21, 20, 8, '#F2C79A');

/**
 * The lobes and the ribs share the count of 9 and the start of -112, which puts a rib in line with
 * each lobe. The noodles get a radius of 44, but their strands keep their full thickness, as
 * `noodles` scales only the paths.
 */
export const scallop = () =>
  shadow((fill) => circle(0, 0, 88, fill), 6, 10) +
  around(9, 72, () => circle(0, 0, 26, '#E9C9A6'), -112) +
  circle(0, 0, 76, '#F5E2CB') +
  around(9, 58, () => box(0, 0, 5, 44, '#D8B48C'), -112) +
  place(0, 4, noodles('#FFFFFF', '#D9D3C4', 44, 'glass')) +
  circle(0, 2, 26, '#FFF3DE') +
  scatter(12, 36, dice('garlic'), () => circle(0, 0, 5, '#E8B24A')) +
  scallions(5, 38, 'scallop');

export const squid = () => {
  const body = 'M0 -190L96 -120L62 -96C74 -20 62 60 40 84H-40C-62 60 -74 -20 -62 -96L-96 -120Z';
  // The tentacles start at y 80 and the body ends at 84, so drawing the body after them hides
  // where they begin. The first three curl to the left and the others to the right.
  return (
    shadow((fill) => shape(body, fill)) +
    repeat(6, (index) =>
      line(
        `M${-34 + index * 14} 80q${(index - 2.5) * 12} 50 ${(index - 2.5) * 16} 96q0 22 ${index < 3 ? -20 : 20} 18`,
        '#C5533F',
        15,
      ),
    ) +
    shape(body, '#E58A6B') +
    repeat(6, (index) => line(`M-50 ${-84 + index * 28}q50 20 100 0`, '#8C3B2A', 8)) +
    circle(-17, 66, 7, INK.black) +
    circle(17, 66, 7, INK.black)
  );
};

// From the grill

export const porkSlice = () =>
  shadow((fill) => box(0, 0, 118, 54, fill, { corner: 12 }), 5, 7) +
  box(0, 0, 118, 54, '#C8683F', { corner: 12 }) +
  box(0, -21, 118, 14, '#F2C078', { corner: 7 }) +
  box(0, 2, 112, 7, '#F1C7A6') +
  box(0, 18, 112, 6, '#E5A27C');

export const beefSlice = (colour: Fill = '#9A4B38') =>
  shape('M-56 -8C-40 -40 30 -38 54 -14C64 14 20 36 -18 32C-46 32 -62 14 -56 -8Z', colour) +
  line('M-36 -6Q0 -22 34 -6M-26 12Q4 0 30 8', '#D89A84', 5);

export const chunk = (colour: Fill, light: Fill) =>
  shape('M-38 -18L-6 -36L34 -24L42 12L10 34L-32 24Z', colour) +
  line('M-22 -14L6 -22L26 -14', light, 8);

export const skewer = (pieces: readonly Fill[]) =>
  shadow((fill) => box(0, 0, 430, 50, fill, { corner: 20 }), 6, 10) +
  box(0, 0, 540, 9, '#E3B777', { corner: 4 }) +
  pieces
    .map((colour, index) => {
      // Pieces are 74 apart and the row is shifted by 20, so four are at -91, -17, 57 and 131. Up
      // to six fit on the stick of 540. With no pieces, only the stick and its shadow remain.
      const x = (index - (pieces.length - 1) / 2) * 74 + 20;
      return (
        box(x, 0, 68, 58, colour, { corner: 18, turn: (index % 2) * 6 - 3 }) +
        line(`M${x - 18} -14l12 28M${x + 4} -16l12 28`, '#00000059', 6)
      );
    })
    .join('');

/**
 * The grid of kernels is a rectangle, and clipping it to the cob cuts off what would stick out at
 * the round ends. The dark kernels move with the row: columns 0, 7 and 14 in the first, 4 and 11
 * in the second.
 */
export const corn = () =>
  shadow((fill) => box(0, 0, 330, 98, fill, { corner: 49 }), 8, 12) +
  box(0, 0, 330, 98, '#E3A21F', { corner: 49 }) +
  within(
    box(0, 0, 330, 98, '', { corner: 49 }),
    repeat(5, (row) =>
      repeat(15, (column) =>
        box(
          -154 + column * 22,
          -38 + row * 19,
          18,
          15,
          (row * 3 + column) % 7 === 0 ? '#A5621B' : '#FFD24A',
          {
            corner: 6,
          },
        ),
      ),
    ),
  ) +
  line('M168 0h64', '#E3B777', 15);

// From the pan

export const tofu = () =>
  shadow((fill) => box(0, 0, 52, 52, fill, { corner: 8 }), 5, 7) +
  box(0, 0, 52, 52, '#FBF1DA', { corner: 8 }) +
  box(0, 19, 52, 14, '#E0CDA6', { corner: 6 });

export const riceBall = () =>
  circle(3, 7, 43, '#00000030') +
  circle(0, 0, 43, '#FFFDF8') +
  oval(-14, -16, 11, 7, '#FFFFFF', -35) +
  line('M-24 20A32 32 0 0 0 22 22', '#E2D8C8', 6);

export const iceCube = () =>
  box(0, 0, 62, 62, '#FFFFFF73', { corner: 12 }) + line('M-16 -14h20M-16 -14v16', '#FFFFFFCC', 6);

/**
 * The 18 circles of the rim are about 28 apart and 34 wide, so they overlap into a wavy edge
 * without gaps.
 */
export const eggTart = () =>
  shadow((fill) => circle(0, 0, 92, fill), 7, 11) +
  around(18, 80, () => circle(0, 0, 17, '#C98A3B')) +
  circle(0, 0, 80, '#E2A950') +
  circle(0, 0, 66, '#FFCB3D') +
  oval(20, 14, 17, 10, '#D98B1E', 20) +
  line('M-40 -18A46 46 0 0 1 -8 -42', '#FFF0B0', 9);

export const churro = () => {
  const path = 'M-150 30C-90 -50 70 -60 150 16';
  return (
    shadow((fill) => line(path, fill, 46), 6, 10) +
    line(path, '#A8642A', 46) +
    line(path, '#D08B45', 30) +
    line(path, '#A8642A', 5) +
    repeat(15, (index) => {
      // The sugar follows a sine arch that only approximates the curve of the dough. Halfway, at
      // index 7, y is 30 - 84 + 7 - 5 = -52, while the curve is near -36. As the dough reaches 23
      // to each side, the grain is still on it. A new `path` needs new numbers here.
      const t = index / 14;
      const x = -150 + 300 * t;
      return circle(x, 30 - 84 * Math.sin(t * Math.PI) + (index % 3) * 7 - 10 * t, 4, '#FFF6E0');
    })
  );
};
