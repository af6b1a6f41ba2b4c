/*
 * Draws pictures of goods as SVG fragments. drawGoods looks a name up in a table of grounds and
 * drawing functions, paints the ground with pale waves on it, and sets the drawing near the middle
 * of an 800 by 800 square. The drawings are built around their own origin and joined as strings. A
 * later part covers an earlier one, so the order of the + terms is the order of the layers. The
 * helpers above the table hold what several goods share, such as the emblem, a shadowed outline,
 * the lantern and the coin.
 */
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
  shadow,
  shape,
  within,
  type Fill,
} from './ink.ts';
import { write } from './letters.ts';
import { chopsticks } from './tableware.ts';

/**
 * The products of the Dock Shop and the items on vouchers, some 500 wide, on a plain background.
 */

const moonAndTide = (ink: Fill) =>
  circle(0, -40, 62, INK.gold) +
  line('M-104 20q26 -24 52 0t52 0t52 0t52 0M-104 56q26 -24 52 0t52 0t52 0t52 0', ink, 11);

/**
 * The path is drawn twice, first in black, faded and shifted by shadow, then in its own fill on
 * top. Only this outline casts a shadow, so details that are added later stay flat.
 */
const withShadow = (path: string, fill: Fill) =>
  shadow((dark) => shape(path, dark)) + shape(path, fill);

/**
 * The ribs are curves whose control point lies further out than the rib itself: for x = 1 it is at
 * 200, but the rib bulges only to 130, inside the body's 170. The rib ends stand at 60, where the
 * body is just 35 or so to each side, so the two dark caps must come after the ribs to cover them.
 */
const lantern = (colour: Fill) =>
  shadow((fill) => oval(0, 0, 170, 190, fill)) +
  oval(0, 0, 170, 190, colour) +
  [-1, -0.5, 0, 0.5, 1]
    .map((x) => line(`M${x * 60} -186Q${x * 200} 0 ${x * 60} 186`, '#00000033', 7))
    .join('') +
  oval(0, 0, 84, 120, '#FFFFFF2E') +
  box(0, -190, 130, 34, INK.night, { corner: 8 }) +
  box(0, 190, 130, 34, INK.night, { corner: 8 }) +
  line('M0 -206V-262', INK.night, 9) +
  line('M0 208V280', INK.gold, 15);

/**
 * The 24 beads sit 15 degrees apart at radius 180, between the inner ring at 164 and the edge of
 * the gold at 196. The number is set at size 190, and write shrinks it if it is wider than 240, so
 * a count with more digits still stays inside the ring.
 */
const coin = (count: number) =>
  shadow((fill) => circle(0, 0, 210, fill), 14, 22) +
  circle(0, 0, 210, '#C98A1B') +
  circle(0, 0, 196, INK.gold) +
  ring(0, 0, 164, '#C98A1B', 9) +
  around(24, 180, () => circle(0, 0, 6, '#C98A1B')) +
  write(String(count), 0, 46, { size: 190, room: 240, fill: INK.night }) +
  write('TAVO TOKENS', 0, 104, { size: 42, room: 210, fill: INK.night, spaced: 0.06 });

/**
 * Each entry pairs the ground colour with a function, not with a finished drawing. So only the
 * requested picture is composed, and a font file is not read until a drawing with text needs it.
 * The keys are the names that drawGoods accepts.
 */
const GOODS: Record<string, [ground: Fill, drawing: () => string]> = {
  apron: [
    '#D9C7AE',
    () =>
      line('M-84 -200Q0 -330 84 -200', INK.night, 17) +
      line('M-150 -20L-250 30M150 -20L250 30', INK.night, 17) +
      withShadow('M-92 -220H92L112 -70Q170 -30 176 260H-176Q-170 -30 -112 -70Z', INK.deep) +
      box(0, 90, 190, 110, '#12405F', { corner: 10 }) +
      line('M0 36V144', INK.deep, 7) +
      place(0, -116, moonAndTide(INK.cream), { size: 0.62 }),
  ],
  bowl: [
    INK.pine,
    () =>
      withShadow('M-230 -60H230Q210 170 90 200H-90Q-210 170 -230 -60Z', '#E9E1D3') +
      oval(0, -60, 230, 54, '#CFC4B2') +
      oval(0, -54, 204, 42, '#2E6B8A') +
      line('M-186 50q46 -34 93 0t93 0t93 0t93 0', INK.red, 15) +
      box(0, 208, 170, 26, '#CFC4B2', { corner: 8 }),
  ],
  chopsticks: [
    '#8A2F45',
    () =>
      shadow((fill) => box(-70, 30, 130, 420, fill, { corner: 16 })) +
      box(-70, 30, 130, 420, '#E6D9C8', { corner: 16 }) +
      place(-70, 60, moonAndTide(INK.deep), { size: 0.5 }) +
      place(110, 0, chopsticks(INK.wood), { turn: 10 }),
  ],
  towel: [
    INK.sea,
    () =>
      shadow((fill) => box(0, 0, 380, 500, fill, { corner: 8 })) +
      box(0, 0, 380, 500, INK.cream, { corner: 8 }) +
      write('TIDE TABLE', 0, -176, { size: 62, room: 300, fill: INK.deep }) +
      repeat(
        8,
        (row) =>
          line(`M-150 ${-126 + row * 44}H150`, '#0B2F4A33', 4) +
          line(
            `M-150 ${-112 + row * 44}q38 ${row % 2 === 0 ? -26 : 26} 75 0t75 0t75 0t75 0`,
            row % 3 === 0 ? INK.red : INK.sea,
            7,
          ),
      ) +
      box(0, 236, 380, 17, INK.red),
  ],
  tee: [
    INK.coral,
    () =>
      withShadow(
        'M-90 -230Q0 -170 90 -230L240 -150L184 -40L140 -66V240H-140V-66L-184 -40L-240 -150Z',
        '#1C1F3A',
      ) +
      line('M-88 -228Q0 -170 88 -228', '#33375E', 15) +
      moonAndTide(INK.cream),
  ],
  cap: [
    '#3E7CA6',
    () =>
      withShadow('M-200 40Q-200 -180 0 -180Q200 -180 200 40Z', INK.night) +
      line('M0 -178V30M-104 -140Q-84 -60 -90 30M104 -140Q84 -60 90 30', '#3A3538', 7) +
      circle(0, -184, 15, INK.red) +
      withShadow('M-206 34Q0 -10 206 34Q290 70 240 110Q0 40 -240 110Q-290 70 -206 34Z', INK.red) +
      place(0, -50, moonAndTide(INK.cream), { size: 0.46 }),
  ],
  tote: [
    INK.amber,
    () =>
      line('M-84 -110V-190Q-84 -262 0 -262Q84 -262 84 -190V-110', '#CDBB9E', 25) +
      withShadow('M-190 -130H190L210 250H-210Z', INK.cream) +
      place(0, 50, moonAndTide(INK.deep), { size: 1.2 }) +
      write('NIGHT TIDE', 0, 210, { size: 58, room: 300, fill: INK.red, spaced: 0.08 }),
  ],
  pins: [
    INK.plum,
    () =>
      shadow((fill) => box(0, 0, 420, 500, fill, { corner: 16 })) +
      box(0, 0, 420, 500, INK.cream, { corner: 16 }) +
      place(-84, -110, lantern(INK.red), { size: 0.34 }) +
      place(
        94,
        -92,
        circle(0, 0, 66, INK.sea) + line('M-44 0q15 -18 29 0t29 0t29 0', '#FFFFFF', 11),
      ) +
      place(
        0,
        92,
        shape('M-92 26C-86 -66 86 -66 92 26Q0 60 -92 26Z', INK.gold) +
          repeat(5, (index) =>
            line(`M${-40 + index * 20} -22l${(index - 2) * 4} -20`, '#C98A1B', 7),
          ),
      ) +
      write('SALTGROVE', 0, 216, { size: 44, room: 250, fill: INK.night, spaced: 0.08 }),
  ],
  lantern: [INK.deep, () => lantern(INK.coral)],
  poster: [
    '#2B2628',
    () =>
      shadow((fill) => box(0, 0, 380, 520, fill)) +
      box(0, 0, 380, 520, INK.red) +
      circle(40, -90, 104, INK.gold) +
      within(
        box(0, 0, 380, 520, ''),
        repeat(5, (index) =>
          line(
            `M-240 ${40 + index * 40}q40 -36 80 0t80 0t80 0t80 0t80 0t80 0`,
            index % 2 === 0 ? INK.cream : INK.deep,
            19,
          ),
        ),
      ) +
      write('NIGHT TIDE', 0, -190, { size: 70, room: 320, fill: INK.cream }),
  ],
  cup: [
    INK.leaf,
    () =>
      line('M150 -60Q270 -70 250 50Q230 130 130 110', '#E9E1D3', 31) +
      withShadow('M-180 -160H170L140 200H-150Z', '#E9E1D3') +
      oval(-5, -160, 175, 34, '#CFC4B2') +
      write('FIRST', -5, 16, { size: 92, fill: INK.red }) +
      write('SALT', -5, 100, { size: 92, fill: INK.red }),
  ],
  box: [
    '#5E3A12',
    () =>
      withShadow('M-230 -70L0 -150L230 -70V160L0 250L-230 160Z', '#D9A25A') +
      shape('M0 10L230 -70V160L0 250Z', '#B98245') +
      shape('M-230 -70L0 -150L230 -70L0 10Z', '#EBC07A') +
      write('?', -116, 160, { size: 210, fill: INK.night }),
  ],
  bottle: [
    '#2E8FB5',
    () =>
      shadow((fill) => box(0, 30, 190, 420, fill, { corner: 46 })) +
      box(0, 30, 190, 420, INK.cream, { corner: 46 }) +
      box(0, -206, 110, 70, INK.red, { corner: 14 }) +
      place(0, 50, moonAndTide(INK.sea), { size: 0.8 }),
  ],
  ladle: [
    INK.wine,
    () =>
      place(
        0,
        0,
        shadow((fill) => box(0, -70, 30, 380, fill, { corner: 15 }) + circle(0, 150, 120, fill)) +
          box(0, -70, 30, 380, INK.gold, { corner: 15 }) +
          ring(0, -266, 24, INK.gold, 15) +
          circle(0, 150, 120, INK.gold) +
          circle(0, 150, 92, '#C98A1B') +
          line('M-60 110A76 76 0 0 1 -10 80', '#FFF6C2', 13),
        { turn: 32 },
      ),
  ],
  points_25: [INK.sea, () => coin(25)],
  points_50: [INK.pine, () => coin(50)],
  points_100: [INK.red, () => coin(100)],
};

/**
 * Returns the inner SVG elements without an svg root, or undefined for a name that is not in the
 * table. The same name gives the same picture each time, though the poster takes a new clip id
 * from the counter in ink.ts, so its markup can differ between calls.
 */
export function drawGoods(name: string): string | undefined {
  const goods = GOODS[name];
  if (goods === undefined) return undefined;
  const [ground, drawing] = goods;
  // The name is the seed, so each product keeps its own slight tilt between -5 and 5 degrees. A
  // renamed key gets another tilt.
  const chance = dice(name);
  // The seven waves start at x = -40 and run 7 times 120 to x = 800, with rows from y = 40 to y =
  // 784, so they fill the square. They are faded as one group beneath the product. The scale of
  // 1.08 makes a drawing 500 wide take up 540 of the 800.
  return (
    box(400, 400, 800, 800, ground) +
    faded(
      0.08,
      repeat(7, (index) =>
        line(
          `M-40 ${40 + index * 124}q60 -60 120 0t120 0t120 0t120 0t120 0t120 0t120 0`,
          '#FFFFFF',
          25,
        ),
      ),
    ) +
    place(400, 410, drawing(), { size: 1.08, turn: chance.between(-5, 5) })
  );
}
