/*
 * Draws the square sign of a booth, 800 by 800, as a markup string. A booth's key picks a ground
 * colour and a drawing from one table, while the name written underneath is looked up in the
 * festival's list of booths, so the same key has to be used in both places. Drawings are made
 * around their own 0, 0, and drawSign alone decides where they go on the square. The small helpers
 * at the top hold motifs that more than one sign can use. The ground colour can also be had
 * without drawing anything, and there an unknown key yields a default colour, where drawSign
 * yields undefined.
 */
import { BOOTHS } from '../festival/foodBooths.ts';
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
  shape,
  within,
  type Fill,
} from './ink.ts';
import { write, writeLines } from './letters.ts';

/** The signs above the booths. Each has a colour and a drawing, some 420 wide. */

const waves = (y: number, colour: Fill, width = 9) =>
  line(`M-200 ${y}q33 -26 67 0t67 0t67 0t67 0t67 0t67 0`, colour, width);

/**
 * The inner tongue is painted second and lies wholly within the height of the outer one, from y
 * -20 to 136 against -150 to 150, so a rim of the outer colour stays visible around it. Swapping
 * the two shapes would hide the inner one.
 */
const flame = (outer: Fill, inner: Fill) =>
  shape(
    'M0 -150C30 -80 110 -50 100 50C94 120 50 150 0 150C-50 150 -94 120 -100 50C-104 10 -76 -10 -66 -50C-44 -30 -34 -20 -30 0C-20 -50 -20 -100 0 -150Z',
    outer,
  ) +
  shape(
    'M4 -20C20 20 54 40 48 84C44 122 24 136 0 136C-24 136 -46 120 -46 84C-44 50 -8 30 4 -20Z',
    inner,
  );

/**
 * The deck is 380 wide at y 40 and the bottom 260 wide at y 130. Signs that add a stripe rely on
 * this slope: at y 69.5, the lower edge of their stripe, the hull is still about 340 wide, so a
 * stripe of 330 stays inside. A narrower hull needs a shorter stripe.
 */
const hull = (colour: Fill) => shape('M-190 40H190L130 130H-130Z', colour);

/**
 * Here x is the middle of three wisps, which stand at x - 46, x and x + 46, and y is their lower
 * end. Each rises 108 in two halves; the t command mirrors the bend of the first half, which gives
 * the S shape. For the house sign, starting at y -44, the tips reach y -152.
 */
const steamFrom = (x: number, y: number, colour: Fill) =>
  repeat(3, (index) => line(`M${x + (index - 1) * 46} ${y}q-22 -28 0 -54t0 -54`, colour, 13));

/**
 * The drawing is a function, so looking up a colour does not build the picture. Some drawings
 * repeat their ground colour to look cut out: the 3 on third_kettle, the nostrils and eyes of
 * patient_pig, the hole in comet_churros and the waves on house. Change those along with the
 * ground. Loops often count from the middle or alternate by index. In plum_boat the ticks lean by
 * (index - 3) * 4, from -12 to 12, and in seven_sparks the odd count puts two gold sparks, 0 and
 * 6, side by side.
 */
const SIGNS: Record<string, [ground: Fill, drawing: () => string]> = {
  plum_boat: [
    INK.wine,
    () =>
      shape('M-120 36Q-110 -92 0 -104Q110 -92 120 36Z', '#F6E7C8') +
      repeat(7, (index) => line(`M${-72 + index * 24} -52l${(index - 3) * 4} -30`, '#D1B17C', 9)) +
      hull(INK.coral) +
      box(0, 62, 330, 15, INK.cream, { corner: 6 }) +
      waves(160, INK.cream),
  ],
  third_kettle: [
    '#14384A',
    () =>
      line('M-92 -40C-92 -170 92 -170 92 -40', INK.cream, 19) +
      shape('M-130 -30Q0 -90 130 -30L156 130H-156Z', INK.amber) +
      shape('M136 30L216 -50L236 -30L146 100Z', INK.amber) +
      circle(0, -66, 19, INK.cream) +
      write('3', 0, 106, { size: 170, fill: '#14384A' }),
  ],
  cloud_ladle: [
    '#3E7CA6',
    () =>
      circle(-84, -10, 78, INK.cream) +
      circle(10, -62, 98, INK.cream) +
      circle(106, 0, 70, INK.cream) +
      box(10, 34, 270, 78, INK.cream, { corner: 39 }) +
      box(70, 20, 17, 250, INK.amber, { corner: 8, turn: 38 }) +
      shape('M-72 84A62 62 0 0 0 50 132Z', INK.amber),
  ],
  morning_crane: [
    INK.red,
    () =>
      circle(30, -20, 150, INK.amber) +
      shape('M-170 60C-90 -30 40 -10 130 60C60 130 -70 140 -170 60Z', INK.cream) +
      shape('M-170 60L-216 26L-150 34Z', INK.black) +
      line('M110 50C170 0 96 -60 130 -130', INK.cream, 25) +
      circle(134, -136, 23, INK.cream) +
      circle(132, -150, 12, INK.red) +
      shape('M152 -144L212 -130L152 -122Z', INK.black) +
      line('M-10 120V190M30 116V190', INK.black, 9),
  ],
  siu_mun: [
    '#2E6B4F',
    () =>
      circle(70, -80, 84, INK.gold) +
      shape('M-150 -20L0 -76L150 -20L0 40Z', '#FFFFFF') +
      shape('M-150 -20L0 40V170L-150 104Z', '#E9DFC9') +
      shape('M150 -20L0 40V170L150 104Z', '#D3C5A6'),
  ],
  noodle_weather: [
    '#20304F',
    () =>
      circle(96, -96, 62, INK.gold) +
      circle(-70, -40, 74, INK.sky) +
      circle(20, -78, 88, INK.sky) +
      circle(104, -24, 62, INK.sky) +
      box(16, 2, 250, 70, INK.sky, { corner: 35 }) +
      repeat(6, (index) =>
        line(
          `M${-92 + index * 42} 56q18 22 0 44t0 44t0 ${index % 2 === 0 ? 36 : 14}`,
          '#F6D896',
          15,
        ),
      ),
  ],
  ember_oar: [
    '#241E20',
    () =>
      place(0, 0, box(0, 0, 19, 420, INK.wood, { corner: 8 }) + oval(0, -170, 36, 74, INK.wood), {
        turn: 42,
      }) +
      place(0, 0, box(0, 0, 19, 420, INK.wood, { corner: 8 }) + oval(0, -170, 36, 74, INK.wood), {
        turn: -42,
      }) +
      place(0, 8, flame(INK.coral, INK.gold), { size: 0.94 }),
  ],
  patient_pig: [
    '#8A2F45',
    () =>
      shape('M-130 -60L-150 -160L-40 -116ZM130 -60L150 -160L40 -116Z', '#F28CA0') +
      circle(0, 0, 150, '#F7A9B8') +
      oval(0, 40, 70, 50, '#F28CA0') +
      oval(-24, 40, 11, 19, '#8A2F45') +
      oval(24, 40, 11, 19, '#8A2F45') +
      line('M-86 -34q22 -22 44 0M42 -34q22 -22 44 0', '#8A2F45', 13),
  ],
  seven_sparks: [
    '#2A1744',
    () =>
      around(7, 156, (index) =>
        shape(
          'M0 -44L11 -11L44 0L11 11L0 44L-11 11L-44 0L-11 -11Z',
          index % 2 === 0 ? INK.gold : INK.coral,
        ),
      ) + write('7', 0, 84, { size: 250, fill: INK.cream }),
  ],
  smoke_signal: [
    '#5E3A12',
    () =>
      circle(0, 90, 50, INK.cream) +
      circle(40, 10, 66, INK.cream) +
      circle(-30, -86, 86, INK.cream) +
      shape('M-120 190L0 130L120 190Z', INK.coral) +
      line('M-100 196L100 150M100 196L-100 150', INK.wood, 19),
  ],
  laksa_lagoon: [
    '#0F5A66',
    () =>
      circle(0, -40, 110, INK.gold) +
      line('M90 40C84 -40 96 -90 120 -130', INK.bark, 17) +
      place(
        122,
        -136,
        around(6, 44, () => oval(0, 0, 17, 50, INK.mint), 20),
      ) +
      shape('M-180 20H180Q160 170 0 170Q-160 170 -180 20Z', '#F08A3C') +
      waves(62, INK.cream, 11),
  ],
  grandma_pandan: [
    '#3F7D3A',
    () =>
      circle(0, -136, 54, '#D8D3CF') +
      circle(0, 0, 146, '#D8D3CF') +
      circle(0, 24, 118, '#F0C6A0') +
      ring(-46, 10, 34, INK.black, 9) +
      ring(46, 10, 34, INK.black, 9) +
      line('M-12 6h24M-40 74Q0 108 40 74', INK.black, 9) +
      oval(92, -120, 17, 62, INK.mint, 50) +
      oval(60, -150, 15, 54, '#8CCB5E', 20),
  ],
  papaya_radio: [
    '#D46A1E',
    () =>
      line('M90 -110L170 -210', INK.cream, 13) +
      box(0, 20, 380, 250, '#2E6B4F', { corner: 40 }) +
      circle(-84, 26, 84, INK.cream) +
      circle(-84, 26, 70, '#F0913A') +
      place(
        -84,
        26,
        scatter(13, 26, dice('seeds'), () => oval(0, 0, 7, 11, INK.black)),
      ) +
      box(96, -40, 130, 44, INK.mint, { corner: 8 }) +
      circle(62, 70, 27, INK.cream) +
      circle(130, 70, 27, INK.cream),
  ],
  banana_post: [
    '#14503C',
    () =>
      box(0, 10, 370, 250, '#6FBF4B', { corner: 16 }) +
      line('M-172 -104L0 40L172 -104', '#2E7D4B', 15) +
      repeat(5, (index) =>
        line(`M${-150 + index * 16} 120l60 -70M${150 - index * 16} 120l-60 -70`, '#57A63B', 7),
      ) +
      box(126, 90, 74, 84, INK.cream, { corner: 4, turn: 6 }) +
      circle(126, 90, 24, INK.red),
  ],
  star_anise: [
    '#1B1036',
    () =>
      scatter(26, 200, dice('sky'), () => circle(0, 0, 5, INK.cream)) +
      around(
        8,
        92,
        () =>
          oval(0, 0, 34, 88, '#8C4A22') +
          oval(0, 10, 11, 40, '#4A2410') +
          circle(0, 12, 12, INK.gold),
      ) +
      circle(0, 0, 30, '#5E2F14'),
  ],
  waffle_works: [
    INK.deep,
    () =>
      around(10, 156, () => box(0, 0, 58, 62, '#C47F2C', { corner: 10 })) +
      circle(0, 0, 150, '#C47F2C') +
      around(6, 86, () => circle(0, 0, 38, '#F0B955') + oval(-10, -12, 10, 7, '#FFE09A')) +
      circle(0, 0, 38, '#F0B955') +
      oval(-10, -12, 10, 7, '#FFE09A'),
  ],
  half_moon: [
    '#20244E',
    () =>
      shape('M40 -180A180 180 0 1 0 40 180A220 220 0 0 1 40 -180Z', INK.gold) +
      line('M-96 -70l52 -22M-120 0h56M-96 70l52 22', '#C98A1B', 15) +
      shape('M112 -96L122 -66L152 -56L122 -46L112 -16L102 -46L72 -56L102 -66Z', INK.cream) +
      circle(146, 56, 11, INK.cream),
  ],
  snowmelt: [
    '#2E8FB5',
    () =>
      around(
        6,
        84,
        () =>
          box(0, 0, 23, 170, INK.cream, { corner: 11 }) +
          line('M-44 -64L0 -20L44 -64', INK.cream, 19),
      ) +
      shape('M0 120Q42 176 0 200Q-42 176 0 120Z', INK.sky) +
      shape('M104 64Q130 100 104 116Q78 100 104 64Z', INK.sky),
  ],
  sesame_engine: [
    '#7D6110',
    () =>
      around(8, 156, () => box(0, 0, 74, 70, INK.night, { corner: 12 })) +
      circle(0, 0, 150, INK.night) +
      circle(0, 0, 100, '#E3C04A') +
      around(5, 46, () => oval(0, 0, 19, 36, INK.night)),
  ],
  comet_churros: [
    '#3B1A6B',
    () =>
      line('M-180 130Q-60 100 40 -20', INK.gold, 19) +
      line('M-190 70Q-80 50 20 -50', INK.coral, 15) +
      line('M-130 176Q-20 130 70 10', INK.coral, 15) +
      circle(90, -76, 92, '#D08B45') +
      place(
        90,
        -76,
        around(9, 62, () => circle(0, 0, 21, '#A8642A')),
      ) +
      circle(90, -76, 32, '#3B1A6B'),
  ],
  lemon_ferry: [
    '#1976A8',
    () =>
      circle(0, -30, 124, '#F2C12E') +
      circle(0, -30, 108, INK.cream) +
      place(
        0,
        -30,
        around(8, 52, () => shape('M0 -44Q30 8 0 42Q-30 8 0 -44Z', '#FFE577')),
      ) +
      hull(INK.red) +
      box(0, 62, 330, 15, INK.cream, { corner: 6 }) +
      waves(164, INK.cream),
  ],
  ten_pulls: [
    '#6B3A1E',
    () =>
      shape('M40 -186H190L170 -90H60Z', INK.cream) +
      line('M54 -176C-20 -160 -66 -60 -70 70', '#D9A679', 27) +
      shape('M-176 50H36L10 180H-150Z', INK.cream) +
      box(-70, 76, 176, 26, '#D9A679') +
      write('10', 116, 150, { size: 130, fill: INK.amber }),
  ],
  salt_customs: [
    '#20303A',
    () =>
      ring(0, 0, 170, INK.cream, 13) +
      ring(0, 0, 142, INK.cream, 6) +
      oval(0, 0, 76, 106, '#8A5A3A', 24) +
      line('M34 -88C-30 -30 40 20 -36 86', '#3B1F14', 15) +
      around(12, 156, () => box(0, 0, 13, 13, INK.cream, { turn: 45 })),
  ],
  plum_rain: [
    '#7A1F4B',
    () =>
      shape(
        'M-180 10A180 170 0 0 1 180 10Q150 -24 120 10Q90 -24 60 10Q30 -24 0 10Q-30 -24 -60 10Q-90 -24 -120 10Q-150 -24 -180 10Z',
        '#F9B8C6',
      ) +
      line('M0 0V130Q0 170 -40 166', INK.cream, 15) +
      [
        [-130, 80],
        [-76, 140],
        [76, 90],
        [136, 150],
      ]
        .map(
          ([x = 0, y = 0]) =>
            circle(x, y, 23, '#C2185B') + line(`M${x} ${y - 22}l11 -21`, INK.mint, 7),
        )
        .join(''),
  ],
  house: [
    INK.red,
    () =>
      steamFrom(0, -44, INK.cream) +
      shape('M-170 0H170Q150 150 0 150Q-150 150 -170 0Z', INK.cream) +
      waves(46, INK.red, 13),
  ],
};

/**
 * Searches the booths from the start and takes the English name of the first with this key. A sign
 * whose key belongs to no booth still gets lettering, namely the fallback word, so a mistyped key
 * shows up as a wrong name and not as an error.
 */
const nameOf = (key: string) => BOOTHS.find((booth) => booth.key === key)?.name.en ?? 'Saltgrove';

/** The colour of a booth's sign. */
export const signGround = (key: string): Fill => SIGNS[key]?.[0] ?? INK.wine;

/**
 * Returns undefined for a key without a sign, so callers have to deal with that case. A booth
 * being in BOOTHS is not enough; it also needs an entry in SIGNS.
 */
export function drawSign(key: string): string | undefined {
  const sign = SIGNS[key];
  if (sign === undefined) return undefined;
  const [ground, drawing] = sign;
  // The ground comes first and covers the whole square, as a box is given by its centre. The pale
  // rays follow: 18 wedges on a ring of radius 430, each with its tip 430 below its own middle, so
  // that the tips meet at 400, 330. Their outer ends reach far beyond the square, which is why
  // they are wrapped in within with a box of the sign's size. The drawing and the name are joined
  // afterwards, outside that wrapper, and so lie over the rays without being cut by it.
  return (
    box(400, 400, 800, 800, ground) +
    within(
      box(400, 400, 800, 800, ''),
      place(
        400,
        330,
        faded(
          0.07,
          around(18, 430, () => shape('M-54 -460H54L0 430Z', '#FFFFFF')),
        ),
      ),
    ) +
    // The sheet on a booth's page covers the lowest fifth of the picture.
    place(400, 270, drawing()) +
    writeLines(nameOf(key).toUpperCase(), 400, 590, {
      size: 84,
      room: 660,
      fill: INK.cream,
      spaced: 0.03,
    })
  );
}
