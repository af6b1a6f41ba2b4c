/*
 * Builds pictures of dishes as strings of drawing markup, held in two tables keyed by dish name.
 * An entry is a function, so loading the module draws nothing and a dish is drawn when its entry
 * is called. The entry hands a list of parts to a vessel from tableware.ts; the parts come ready
 * made from food.ts or are put together on the spot from the shapes in ink.ts. Positions are
 * counted from the middle of the dish at 0, 0, with y growing downwards. Where parts are joined
 * with +, a later one is painted over an earlier one.
 */
import * as food from './food.ts';
import {
  around,
  box,
  circle,
  dice,
  line,
  oval,
  place,
  repeat,
  ring,
  scatter,
  shadow,
  shape,
  INK,
} from './ink.ts';
import { at, small, type Dishes } from './serving.ts';
import * as ware from './tableware.ts';

/**
 * These three are read from the module object while this module loads, so food.ts has to be
 * evaluated first. An import leading from food.ts back to here could break this line, whereas the
 * other parts are looked up through food when a dish is drawn.
 */
const { scallions, noodles, rice } = food;

/** Dishes to eat with chopsticks. */
export const BOWLS: Dishes = {
  // The 0.78 applies to a single dumpling inside the callback, so the ring's radius of 134 is not
  // shrunk with it. The sauce dish gets no position and therefore stays in the middle of the ring.
  boiled_dumplings: () =>
    ware.plate(
      '#2F5D7C',
      '#3E7CA6',
      around(7, 134, () => small(0.78, food.dumpling())),
      small(0.84, ware.sauceDish('#5A1F14', scallions(5, 30))),
    ),
  // food.wonton() runs once and at repeats the resulting string at six spots, so the wontons
  // differ in place and turn but not in shape. To vary the shape, each would need its own call.
  chilli_wontons: () =>
    ware.bowl(
      '#E9E1D3',
      '#B3261E',
      scatter(26, 180, dice('oil'), () => circle(0, 0, 13, '#E4572E')),
      at(
        food.wonton(),
        [-84, -72, -20],
        [62, -92, 30],
        [100, 34, 70],
        [-18, 12, 8],
        [-112, 58, -40],
        [10, 116, 160],
      ),
      food.sesame(40, 170),
      scallions(24, 160),
    ),
  century_congee: () =>
    ware.bowl(
      '#2F5D7C',
      '#F7EFDD',
      scatter(60, 180, dice('grains'), () => oval(0, 0, 5, 11, '#E6D8BC')),
      at(food.centuryEgg(), [-70, -50, 20], [56, -78, -30], [70, 52, 60], [-48, 78, -10]),
      scatter(14, 90, dice('pork'), () => box(0, 0, 44, 9, '#C58A6A', { corner: 4 })),
      scallions(24, 150),
    ),
  // Six dumplings go on the ring, and the seventh has no position, so it lands in the middle. A
  // smaller radius than 122 would bring the ring closer to that centre one.
  soup_dumplings: () =>
    ware.steamer(
      around(6, 122, () => food.soupDumpling()),
      food.soupDumpling(),
    ),
  steamed_egg: () =>
    ware.bowl(
      '#3B6E57',
      '#F9D66B',
      circle(0, 0, 180, '#FFE186'),
      around(5, 96, () => food.clam(), 18),
      scallions(16, 120),
      scatter(7, 60, dice('soy'), () => oval(0, 0, 15, 7, '#A65A2A')),
    ),
  // The spots leave out the turn, so at uses 0 and the four pieces stand upright. There is one in
  // each quarter of the steamer, a few units off an exact square.
  siu_mai: () =>
    ware.steamer(
      circle(0, 0, 176, '#F4EAD2'),
      at(food.siuMai(), [-68, -62], [66, -66], [-66, 66], [68, 64]),
    ),
  pork_buns: () =>
    ware.steamer(
      circle(0, 0, 176, '#F4EAD2'),
      at(food.porkBun(), [-4, -86], [-80, 54, 50], [80, 56, 170]),
    ),
  // The rice is shifted 108 to the left, while the tofu spots have x values from 20 to 104. That
  // keeps rice and tofu on their own sides; a cube with a negative x would land on the rice side.
  mapo_tofu: () =>
    ware.bowl(
      '#22333B',
      '#A8221B',
      place(-108, 0, rice(112)),
      scatter(16, 120, dice('oil'), () => circle(0, 0, 16, '#D9442B')),
      at(
        food.tofu(),
        [40, -96, 12],
        [104, -44, 40],
        [28, -22, -16],
        [92, 32, 8],
        [20, 58, 30],
        [84, 104, -20],
      ),
      scallions(20, 140),
    ),
  beef_noodles: () =>
    ware.bowl(
      '#F0E7D8',
      '#8E4B22',
      noodles('#F6D896', '#D9AE60', 146),
      at(food.beefSlice('#7E3B28'), [-70, -74, -10], [8, -96, 20], [74, -52, 60]),
      place(-84, 62, small(1, food.egg()), { turn: -30 }),
      at(food.herb(), [78, 74, 60], [112, 46, 40]),
      scallions(18, 90),
    ),
  // The eleven strips fan out as the index grows. Strip 0 stands at x -62 with a turn of 24, strip
  // 10 at x 58 with a turn of 44. Odd strips sit 8 lower and take the paler green, so neighbours
  // stay distinguishable.
  sesame_noodles: () =>
    ware.bowl(
      '#D98F3E',
      '#C98A4B',
      noodles('#EBC07A', '#BF8640', 168, 'cold'),
      repeat(11, (index) =>
        box(
          -62 + index * 12,
          8 + (index % 2) * 8,
          7,
          150,
          index % 2 === 0 ? '#8CC56A' : '#D8F0B4',
          { corner: 3, turn: 24 + index * 2 },
        ),
      ),
      food.sesame(60, 160),
      food.chilliRings(7, 110),
    ),
  garlic_scallops: () =>
    ware.plate(
      '#2B4A5E',
      '#35596F',
      at(food.scallop(), [0, -96], [-98, 68, -20], [98, 68, 20]),
      place(0, 14, food.herb(), { size: 0.8 }),
    ),
  // The pork slices step down by 50 in y and drift to the right. Since at joins its spots in
  // order, a slice is painted over the one before it where they overlap; reversing the list would
  // reverse the overlap.
  roast_pork_rice: () =>
    ware.plate(
      '#7A1F2B',
      INK.cream,
      place(-62, -8, rice(124)),
      at(food.porkSlice(), [56, -96, 22], [72, -46, 20], [84, 4, 18], [90, 54, 16]),
      at(food.cucumber(), [-36, 128], [14, 138], [62, 122]),
      place(-70, -14, food.egg(), { turn: 20 }),
    ),
  laksa: () =>
    ware.bowl(
      '#173F5F',
      '#F08A3C',
      scatter(22, 180, dice('coconut'), () => circle(0, 0, 17, '#F7A860')),
      noodles('#FFF3D9', '#E3C48F', 112, 'laksa'),
      at(food.prawn(), [-76, -86, 10], [86, -70, 90], [84, 78, 170]),
      place(-86, 70, food.egg(), { turn: 30 }),
      at(food.herb(), [4, 112, 10], [34, 96, 60]),
      food.chilliRings(8, 120),
    ),
  papaya_salad: () =>
    ware.plate(
      '#B5532B',
      '#F3E6CF',
      repeat(44, (index) => {
        // Each strand asks for dice under its own name, shred0 to shred43, and takes its position,
        // colour and turn from them. A single name for the whole loop would give the strands
        // nothing to tell them apart. Half a turn is enough, because a strand has no front or back
        // end.
        const chance = dice(`shred${index}`);
        return place(
          chance.between(-92, 92),
          chance.between(-92, 92),
          line('M-52 0Q0 -16 52 4', chance.pick(['#C9E58A', '#A9D06A', '#E4F2B8', '#F0913A']), 9),
          { turn: chance.between(0, 180) },
        );
      }),
      at(food.tomato(), [-78, 54], [70, -66], [24, 92]),
      scatter(20, 120, dice('peanut'), () => oval(0, 0, 9, 13, '#D9A25A')),
      at(food.chilli(), [62, 34, 30], [-62, -70, 150]),
      place(-138, -96, food.limeWedge(), { turn: -30 }),
    ),
  // The sauce is one closed path lying mostly to the right of the centre, and the chunks at x 34
  // to 108 are placed to sit on it. Path and spots use the same coordinates, so they have to be
  // moved together.
  rendang: () =>
    ware.plate(
      INK.pine,
      '#F1E3C4',
      place(-72, -26, rice(108)),
      shape(
        'M-10 -90C100 -150 190 -40 160 60C130 150 0 150 -40 96C20 60 -20 -20 -10 -90Z',
        '#6B3216',
      ),
      at(
        food.chunk('#4A1F10', '#8C4A22'),
        [48, -66],
        [108, -10, 60],
        [44, 12, 120],
        [104, 62, 20],
        [34, 92, 200],
      ),
      scatter(24, 60, dice('toasted'), () => oval(0, 0, 4, 8, '#E3B777')),
      at(food.cucumber(), [-110, 96], [-66, 122]),
    ),
  // The last part is a small star: eight ovals on a ring of radius 15, then a dot joined after
  // them so that it covers the point where they meet. The place around it at 0, 0 moves nothing,
  // but a new position there would carry the whole star along.
  pho: () =>
    ware.bowl(
      '#EFE6D6',
      '#C98A4B',
      noodles('#FFFFFF', '#DDD2BD', 136, 'pho'),
      at(food.beefSlice('#C4695A'), [-62, -72, 10], [20, -96, -20], [-94, 6, 70]),
      at(food.herb(), [92, 12, 30], [74, 66, 80], [118, -34, 0]),
      at(ring(0, 0, 30, '#F6E3EE', 8), [-20, 66], [18, 96], [-60, 96]),
      place(108, 108, food.lime()),
      food.chilliRings(6, 110),
      place(0, 0, around(8, 15, () => oval(0, 0, 6, 14, '#6B3216')) + circle(0, 0, 6, '#8C4A22')),
    ),
  // One roll is drawn around its own middle and then set down three times. The prawn spots are
  // inside the roll's coordinates, so they tilt with it. The order matters: shadow, wrapper, green
  // filling, prawns, and last the white streak that lies over them. The shadow repeats the
  // wrapper's 300 by 78 box with the same corner, so a change of size has to be made in both.
  summer_rolls: () =>
    ware.plate(
      INK.deep,
      '#E7EFF2',
      at(
        shadow((fill) => box(0, 0, 300, 78, fill, { corner: 36 })) +
          box(0, 0, 300, 78, '#F7FBF4', { corner: 36 }) +
          box(-20, 10, 240, 34, '#BFE39A', { corner: 16 }) +
          at(small(0.72, food.prawn()), [-84, -4, 10], [-8, -4, 10], [70, -4, 10]) +
          line('M-120 -24H100', '#FFFFFF', 7),
        [-6, -96, -6],
        [2, 0, 2],
        [-4, 94, -3],
      ),
      place(176, 4, ware.sauceDish('#A65A2A', food.sesame(9, 34)), { size: 0.9 }),
    ),
};

/** Dishes to eat by hand, or to share. */
export const BOARDS: Dishes = {
  dough_sticks: () =>
    ware.paperTray(INK.red, at(food.doughStick(), [-70, 0, 62], [30, 8, 82], [-10, 10, 104])),
  grilled_squid: () =>
    ware.board(
      620,
      390,
      place(-30, 0, food.squid(), { turn: -72, size: 1.05 }),
      at(food.limeWedge(), [-226, 110, -20], [-168, 142, 14]),
      at(food.herb(), [232, -126, 40]),
    ),
  // The nine crumbs run from x -130 to 126 in steps of 32, alternating between y 30 and 38, and
  // each is turned 23 degrees further than the last. The lower crust starts at y 74, below the
  // filling, and is listed after it.
  crackling_roll: () =>
    ware.paperTray(
      INK.deep,
      shadow((fill) => box(0, 20, 330, 190, fill, { corner: 90 })),
      shape('M-170 30C-170 -110 170 -110 170 30Z', '#D08A3C'),
      line('M-110 -36Q-60 -74 10 -76', '#F0BC73', 13),
      shape(
        'M-172 34Q-120 76 -80 40Q-40 82 0 44Q44 84 84 42Q130 74 172 34L166 14H-166Z',
        '#6FBF4B',
      ),
      at(food.porkSlice(), [-92, 44, 3], [10, 52, -4], [100, 46, 4]),
      repeat(9, (index) =>
        box(-130 + index * 32, 30 + (index % 2) * 8, 26, 20, '#F2B24A', {
          corner: 5,
          turn: index * 23,
        }),
      ),
      shape('M-164 74H164Q160 132 110 132H-110Q-160 132 -164 74Z', '#C27C32'),
    ),
  // The three skewers are 92 apart, at y -116, -24 and 68. The first two share one drawing because
  // their pieces have the same colours; the third needs a separate call for its own list.
  skewers: () =>
    ware.board(
      640,
      400,
      at(
        food.skewer(['#8C3F28', '#A8502F', '#7E3622', '#A8502F', '#8C3F28']),
        [0, -116, -4],
        [10, -24, 3],
      ),
      at(food.skewer(['#8C3F28', '#6FBF4B', '#A8502F', '#D9442B', '#7E3622']), [-6, 68, -2]),
      place(0, 150, food.sesame(36, 60, '#D9A441')),
      place(238, 134, ware.sauceDish('#D9442B', food.sesame(10, 36)), { size: 0.8 }),
    ),
  miso_corn: () =>
    ware.paperTray(
      INK.pine,
      at(food.corn(), [-24, -62, -8], [-10, 62, 6]),
      scallions(18, 120),
      place(160, -96, food.limeWedge(), { turn: 30 }),
    ),
  // The 0.92 shrinks the base and its toppings together, so spots are written in the unscaled size
  // of the flatbread. The mushroom at x 110, for example, ends up at about 101 on the board.
  mushroom_flatbread: () =>
    ware.board(
      590,
      480,
      small(
        0.92,
        food.flatbread(
          '#F1E3C4',
          scatter(16, 150, dice('cheese'), () => circle(0, 0, 24, '#FFF7E2')),
          at(
            food.mushroom(),
            [-90, -70, 20],
            [30, -104, -30],
            [110, -22, 70],
            [-20, 6, 160],
            [-126, 46, -60],
            [70, 84, 20],
            [-42, 106, 100],
          ),
          scatter(18, 150, dice('thyme'), () => oval(0, 0, 5, 14, '#3FA45B')),
        ),
      ),
    ),
  tomato_flatbread: () =>
    ware.board(
      590,
      480,
      small(
        0.92,
        food.flatbread(
          '#C8402F',
          scatter(12, 150, dice('milk'), () => circle(0, 0, 27, '#FFF7E2')),
          at(food.tomato(), [-104, -52], [0, -102], [96, -46], [-30, 4], [60, 62], [-88, 78]),
          at(food.herb(), [-10, 70, 30], [46, -16, -50], [-140, 10, 80]),
        ),
      ),
    ),
  // The seven char marks run from x -150 to 150, inside a body that reaches from -200 to 200. The
  // stick spans -275 to -185, so it overlaps the body by 15 and no gap shows between them.
  otak: () =>
    ware.bananaLeaf(
      700,
      430,
      at(
        shadow((fill) => box(0, 0, 400, 64, fill, { corner: 16 })) +
          box(0, 0, 400, 64, '#E8703A', { corner: 16 }) +
          repeat(7, (index) =>
            box(-150 + index * 50, 0, 13, 60, '#8C3B1A', { corner: 6, turn: 16 }),
          ) +
          box(-230, 0, 90, 9, '#E3B777'),
        [20, -84, -3],
        [24, 0, 2],
        [16, 84, -2],
      ),
      place(232, 8, food.limeWedge()),
    ),
  // The basket and its rice are joined into one string so that a single place moves them together.
  // On the chicken, the five marks start at x -72 to 72 and run from y -34 to 34, which leaves
  // them 10 short of the upper and lower edges of the 88 high body.
  sticky_rice_chicken: () =>
    ware.bananaLeaf(
      700,
      440,
      place(
        -150,
        0,
        shadow((fill) => circle(0, 0, 104, fill)) +
          circle(0, 0, 108, INK.bark) +
          circle(0, 0, 98, INK.wood) +
          around(20, 98, () => box(0, 0, 8, 26, INK.bark)) +
          rice(80),
      ),
      at(
        shadow((fill) => box(0, 0, 220, 88, fill, { corner: 40 })) +
          box(0, 0, 220, 88, '#C9752D', { corner: 40 }) +
          repeat(5, (index) => line(`M${-72 + index * 36} -34l18 68`, '#6B3413', 11)),
        [98, -72, -12],
        [116, 38, 6],
      ),
      place(-10, 128, ware.sauceDish('#C8402F'), { size: 0.72 }),
    ),
  // The darker triangle reuses the right edge of the parcel, from 0, -120 to 130, 84, and so reads
  // as a folded face. The string crosses both faces and the knot covers the crossing, so these two
  // must stay last.
  leaf_parcel: () =>
    ware.board(
      600,
      420,
      at(
        shadow((fill) => shape('M-130 84L0 -120L130 84Z', fill)) +
          shape('M-130 84L0 -120L130 84Z', '#3C9A5F') +
          shape('M0 -120L130 84L18 40Z', '#2E7D4B') +
          line('M-96 32Q0 -4 92 24M-8 -116Q14 0 -4 82', '#F0DDB4', 9) +
          circle(0, 10, 12, '#F0DDB4'),
        [-128, 10, -8],
        [120, 22, 12],
      ),
    ),
  fried_rice: () =>
    ware.wok(
      place(0, 0, rice(180, '#F0D79A', ['#FFF0C4', '#E3BF72', '#F7DFA2'])),
      scatter(22, 160, dice('peas'), () => circle(0, 0, 11, '#6FBF4B')),
      scatter(18, 160, dice('carrot'), () => box(0, 0, 18, 18, '#F0803A', { corner: 4 })),
      scatter(12, 150, dice('egg'), () => box(0, 0, 50, 24, '#FFCB3D', { corner: 10 })),
      scallions(16, 160),
      at(food.prawn(), [-70, -40, 20], [74, 30, 120]),
    ),
};
