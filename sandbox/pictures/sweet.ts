/*
 * Builds pictures of desserts and drinks in two tables of functions, one per dish, so a picture is
 * made when its entry is called. Most entries pass their parts to a vessel from tableware.ts,
 * though a few stand without one. In the drinks, whatever is given to the glass or cup belongs to
 * its contents, while straws, spoons and garnishes are joined on afterwards with + and so are
 * painted over the vessel. Coordinates start from the middle of the picture, with y growing
 * downwards.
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
  within,
  INK,
} from './ink.ts';
import { at, small, type Dishes } from './serving.ts';
import * as ware from './tableware.ts';

/** Desserts. */
export const SWEETS: Dishes = {
  tofu_pudding: () =>
    ware.bowl(
      '#8C3B2A',
      '#E3A33B',
      shape(
        'M-150 -20C-110 -130 120 -140 150 -10C150 90 60 140 -20 130C-110 130 -160 70 -150 -20Z',
        '#FFF9EC',
      ),
      line('M-90 -30Q-20 -70 70 -40M-80 30Q10 0 100 34M-40 84Q20 66 70 88', '#E9DCC2', 9),
      scatter(12, 110, dice('ginger'), () => box(0, 0, 30, 8, '#E8B24A', { corner: 4 })),
    ),
  // Toast and egg are each drawn around their own 0, 0 and then placed, so the yolks and pepper
  // keep their position in the egg when it is moved.
  kaya_toast: () =>
    ware.plate(
      '#EADFCB',
      INK.cream,
      place(
        -54,
        -36,
        food.toast(
          box(0, 0, 150, 150, '#8FBF4F', { corner: 22 }),
          box(10, 0, 84, 58, '#FFE27A', { corner: 8, turn: 8 }),
        ),
        { turn: -14 },
      ),
      place(
        92,
        76,
        circle(0, 0, 84, '#FFFFFF') +
          circle(0, 0, 70, '#FDF6DC') +
          circle(-16, -12, 28, '#F59A23') +
          circle(26, 14, 26, '#F7A62B') +
          scatter(16, 52, dice('pepper'), () => circle(0, 0, 3.5, '#3B1F14')),
      ),
    ),
  // The rings depend on one another. The disc of 150 on the one of 164 leaves a crust of 14, and
  // the eight cuts, 98 long and centred at 102, run from 53 to 151, from the hole to the crust. In
  // the hole, the cream disc of 42 is off centre by 3 and 6 and still fits inside the 50, leaving
  // a darker wall that is thicker at the upper left.
  pandan_cake: () =>
    ware.plate(
      INK.amber,
      INK.cream,
      shadow((fill) => circle(0, 0, 164, fill)),
      circle(0, 0, 164, '#4F8C33'),
      circle(0, 0, 150, '#8CCB5E'),
      scatter(60, 140, dice('crumb'), () => oval(0, 0, 7, 4, '#6FB048')),
      around(8, 102, () => box(0, 0, 5, 98, '#5E9C3A')),
      circle(0, 0, 50, '#4F8C33'),
      circle(3, 6, 42, INK.cream),
      // One slice has been moved out of the cake.
      place(
        62,
        -62,
        shadow((fill) => shape('M-28 30L-58 -82Q2 -112 62 -82L28 30Z', fill)) +
          shape('M-28 30L-58 -82Q2 -112 62 -82L28 30Z', '#B5E08A') +
          shape('M-58 -82Q2 -112 62 -82L58 -66Q2 -94 -54 -66Z', '#4F8C33'),
        { turn: 42, size: 1.12 },
      ),
    ),
  // Despite its name, small enlarges here, since 1.02 is above 1.
  egg_waffle: () => small(1.02, food.eggWaffle()),
  // The scoops are painted before the cone, so its front edge covers their lower parts. The
  // dimples form rows of 5, 4, 3, 2 and 1, centred by (count - 1) / 2: the first row runs from x
  // -104 to 104, the second from -78 to 78. This shifts each row by half a step of 52 and follows
  // the narrowing cone.
  waffle_cone: () =>
    place(
      0,
      26,
      shadow((fill) => shape('M-150 -90H150L34 226H-34Z', fill)) +
        circle(-62, -124, 78, '#A9714B') +
        circle(66, -130, 78, '#B97F57') +
        circle(0, -178, 80, '#C79068') +
        at(
          box(0, 0, 34, 9, INK.red, { corner: 4 }),
          [-40, -196, 30],
          [32, -214, -40],
          [72, -150, 10],
          [-86, -132, -30],
        ) +
        shape('M-156 -96Q0 -30 156 -96L36 226H-36Z', '#E0A144') +
        [5, 4, 3, 2, 1]
          .map((count, row) =>
            repeat(count, (index) =>
              circle((index - (count - 1) / 2) * 52, -34 + row * 54, 20, '#F6C56B'),
            ),
          )
          .join(''),
      { size: 0.86 },
    ),
  egg_tarts: () =>
    ware.plate('#5A1A28', '#F0DDC0', at(food.eggTart(), [-94, -28, 10], [92, 34, -20])),
  // The crossed lines start and end well outside the crust, and within trims them to it. The
  // crust's path therefore appears twice and must stay the same in both, or the pattern will no
  // longer match the bun.
  pineapple_bun: () =>
    ware.plate(
      '#2F5D7C',
      INK.cream,
      shadow((fill) => box(0, 20, 330, 200, fill, { corner: 96 })),
      shape('M-168 34Q-172 118 -110 118H110Q172 118 168 34Z', '#C67B26'),
      box(0, 30, 340, 34, '#FFE27A', { corner: 14 }),
      box(40, 24, 190, 20, '#FFF3B8', { corner: 10 }),
      shape('M-170 18C-170 -140 170 -140 170 18Z', '#D98E32'),
      within(
        shape('M-170 18C-170 -140 170 -140 170 18Z', ''),
        repeat(
          9,
          (index) =>
            line(`M${-250 + index * 50} -110L${-150 + index * 50} 20`, '#F7C873', 9) +
            line(`M${250 - index * 50} -110L${150 - index * 50} 20`, '#F7C873', 9),
        ),
      ),
    ),
  // Every third flake, starting with index 0, is pure white, which makes 14 of the 40. A mango
  // cube carries its lighter face inside the same drawing, so the face turns with the cube.
  mango_ice: () =>
    ware.bowl(
      '#4FA3C7',
      '#CBE9F5',
      scatter(40, 176, dice('snow'), (index) =>
        circle(0, 0, 34, index % 3 === 0 ? '#FFFFFF' : '#EAF7FC'),
      ),
      shape(
        'M-90 -60C-40 -130 70 -120 100 -40C130 20 80 60 60 100C30 80 -10 120 -40 70C-100 60 -120 0 -90 -60Z',
        '#FFB52E',
      ),
      at(
        box(0, 0, 58, 58, '#FFA014', { corner: 10 }) +
          box(-6, -7, 40, 38, '#FFC65A', { corner: 8 }),
        [-56, -48, 14],
        [18, -78, 40],
        [66, -16, 20],
        [-6, -6, 0],
        [-62, 26, 50],
        [28, 46, 30],
      ),
      place(-4, -26, food.herb(), { size: 0.9, turn: -20 }),
    ),
  // The swirl is one open line that winds inwards and ends near the middle, at 0, 14.
  sesame_soup: () =>
    ware.bowl(
      '#E9E1D3',
      '#1C191B',
      line(
        'M-110 -10C-90 -100 90 -110 104 -6C110 84 -60 100 -66 14C-66 -44 50 -50 46 6C44 34 4 36 0 14',
        '#4A4448',
        15,
      ),
      food.sesame(26, 150, '#D8CFC0'),
    ),
  glutinous_balls: () =>
    ware.bowl(
      '#7A1F2B',
      '#E0A84A',
      at(
        food.riceBall(),
        [-66, -76],
        [36, -96, 20],
        [100, -20, 50],
        [-6, 0],
        [-104, 28, 10],
        [66, 76, 30],
        [-40, 96],
      ),
      scatter(9, 150, dice('ginger'), () => box(0, 0, 44, 13, '#F7D27A', { corner: 6 })),
      place(
        110,
        -98,
        around(5, 13, () => oval(0, 0, 8, 13, '#FFB52E')),
      ),
    ),
  churros: () =>
    ware.paperTray(
      INK.plum,
      at(food.churro(), [-46, -74, -4], [-54, -12, 6], [-40, 54, -2], [-52, 110, 5]),
      place(158, 22, ware.sauceDish('#3B1F14'), { size: 1.05 }),
    ),
};

/** Drinks. */
export const DRINKS: Dishes = {
  // The 24 beans form three rows of eight. Index 10 is in column 2 of row 1, which gives x -30 and
  // y 186. The growing turn keeps neighbours from lying parallel.
  red_bean_ice: () =>
    ware.glass(
      [
        [0.24, '#7A1F2B'],
        [0.5, '#E9D3C8'],
      ],
      repeat(24, (index) =>
        oval(
          -70 + (index % 8) * 20,
          156 + Math.floor(index / 8) * 30,
          9,
          13,
          '#4F101B',
          index * 40,
        ),
      ),
      at(food.iceCube(), [-36, -16, 12], [40, 24, -20], [-20, 80, 34], [34, -60, 8]),
      circle(0, -122, 70, '#FFF9EC'),
      circle(-22, -142, 16, '#FFFFFF'),
    ) + place(66, -196, box(0, 0, 17, 240, INK.red, { corner: 8, turn: 16 })),
  lemon_tea: () =>
    ware.glass(
      [[0.84, '#C9702B']],
      at(food.iceCube(), [-44, -70, 10], [36, -96, 30], [-10, 96, 50], [48, 40, -14]),
      at(food.lemon(), [-38, 10], [42, -30], [-20, 168], [34, 118]),
    ) +
    place(-96, -196, food.lemon()) +
    place(54, -196, box(0, 0, 17, 250, INK.mint, { corner: 8, turn: 12 })),
  milk_tea: () =>
    ware.cup(
      INK.red,
      '#C98E5E',
      ring(0, 3, 92, '#DDAA7E', 8),
      line('M-60 -40Q0 -76 56 -44', '#E9C6A4', 9),
    ) + place(-196, 96, ware.spoon('#BFC5CC'), { turn: 40, size: 0.62 }),
  // The foam's edge is four bends of 55, going from x -110 to 110 and alternately dipping and
  // rising.
  salt_coffee: () =>
    ware.glass(
      [
        [0.5, '#3B1F14'],
        [0.14, '#8A5A3A'],
        [0.24, '#FFF6E6'],
      ],
      at(food.iceCube(), [-30, 96, 20], [36, 150, -10]),
      line('M-110 -34q28 26 55 0t55 0t55 0t55 0', '#FFF6E6', 26),
    ) +
    place(
      0,
      -122,
      scatter(16, 70, dice('salt'), () => box(0, 0, 9, 9, '#8FB0BD', { turn: 45 })),
    ),
  // The bubbles' colour has eight digits; the final B3 is the alpha value, about 70 percent, so
  // the layers show through.
  plum_soda: () =>
    ware.glass(
      [
        [0.3, '#B0243F'],
        [0.3, '#E0587A'],
        [0.28, '#F9B8C6'],
      ],
      at(food.iceCube(), [-40, -90, 16], [38, -40, -24], [-26, 10, 40]),
      at(
        circle(0, 0, 34, '#7A1730') + line('M-12 -24Q6 0 -8 26', '#B0243F', 6),
        [-34, 176],
        [38, 156],
      ),
      scatter(26, 170, dice('fizz'), () => ring(0, 0, 7, '#FFFFFFB3', 3)),
    ) + place(64, -186, food.herb(), { turn: 24, size: 1.1 }),
};
