/*
 * Draws a partner's, maker's or charity's logo with its name below it on a white square of 600. A
 * table holds one drawing function for each key, and the name is looked up separately in the
 * charity and partner data, so a new logo needs an entry here and a matching key there. The marks
 * are drawn around the origin and are moved and scaled once, when the whole picture is put
 * together.
 */
import { CHARITIES } from '../festival/charities.ts';
import { PARTNERS } from '../festival/partners.ts';
import {
  around,
  box,
  circle,
  INK,
  line,
  oval,
  place,
  repeat,
  ring,
  shape,
  type Fill,
} from './ink.ts';
import { write, writeLines } from './letters.ts';

/** The logos of partners, makers and charities, some 300 wide, for a white background. */

const wave = (y: number, colour: Fill, width = 13) =>
  line(`M-130 ${y}q33 -28 65 0t65 0t65 0t65 0`, colour, width);

/**
 * Keep each mark centred on 0, 0 and within about 150 of it. The caller sets it at y = 250 with
 * the name at 476, so a much taller mark would run into the lettering.
 */
const MARKS: Record<string, () => string> = {
  // The wave is four arcs of 65, from -130 to 130, the same width as the top of the hull.
  reach_ferries: () =>
    shape('M-130 10H130L96 76H-96Z', INK.red) +
    box(-10, -24, 120, 60, INK.deep, { corner: 6 }) +
    box(20, -84, 26, 66, INK.red) +
    wave(110, INK.sea),
  // The card and its contents are turned separately by the same -8. Both turns are about the
  // card's centre, so the details stay aligned with it; change the two values together.
  harbour_card: () =>
    box(0, 0, 260, 170, INK.deep, { corner: 22, turn: -8 }) +
    place(
      0,
      0,
      box(-70, -20, 52, 40, INK.amber, { corner: 8 }) +
        line('M-96 50q24 -20 48 0t48 0t48 0t48 0', INK.sky, 11),
      { turn: -8 },
    ),
  tidewell: () =>
    shape('M0 -130Q100 -10 84 50A84 84 0 0 1 -84 50Q-100 -10 0 -130Z', '#2E8FB5') +
    line('M-52 50q26 -24 52 0t52 0', '#FFFFFF', 13),
  lamplight: () =>
    around(10, 118, () => box(0, 0, 13, 34, INK.amber, { corner: 6 })) +
    circle(0, -12, 72, INK.gold) +
    box(0, 70, 60, 40, INK.night, { corner: 8 }) +
    line('M-22 0L0 20L22 0M0 20V50', INK.night, 9),
  // Nine petals in three repeating colours: the last takes the third colour and the first takes
  // the first, so no neighbours match, even where the circle closes.
  ninefold: () =>
    around(9, 62, (index) =>
      shape(
        'M0 -62L46 30L-46 30Z',
        index % 3 === 0 ? INK.leaf : index % 3 === 1 ? '#6FBF4B' : INK.pine,
      ),
    ),
  umbrella: () =>
    shape(
      'M-140 10A140 140 0 0 1 140 10Q105 -22 70 10Q35 -22 0 10Q-35 -22 -70 10Q-105 -22 -140 10Z',
      INK.plum,
    ) + line('M0 6V100Q0 130 -34 126', INK.plum, 15),
  arts_fund: () =>
    circle(-54, -20, 70, INK.coral) +
    box(64, -24, 124, 124, INK.sea, { turn: 12 }) +
    shape('M-30 120L50 0L120 120Z', INK.amber),
  // The factor 0.72 is close to the sine of 45 degrees, so each arc covers about a quarter circle
  // around the dot. For r = 70 it runs from x = -50.4 to 50.4 at y = -0.4.
  night_radio: () =>
    circle(0, 50, 30, INK.night) +
    [70, 116, 162]
      .map((r) =>
        line(
          `M${-r * 0.72} ${50 - r * 0.72}A${r} ${r} 0 0 1 ${r * 0.72} ${50 - r * 0.72}`,
          INK.plum,
          19,
        ),
      )
      .join(''),
  // The arms start 16 apart and spread as they fall. The middle one hangs straight, while the
  // outer left one goes from x = -32 to -84.
  inkfish: () =>
    shape('M0 -140L70 -60L40 20H-40L-70 -60Z', INK.night) +
    repeat(5, (index) =>
      line(`M${-32 + index * 16} 20q${(index - 2) * 16} 50 ${(index - 2) * 26} 100`, INK.night, 13),
    ) +
    circle(-18, -14, 9, '#FFFFFF') +
    circle(18, -14, 9, '#FFFFFF'),
  saltwash: () =>
    box(0, 30, 230, 120, '#8CC5B4', { corner: 40 }) +
    write('SALT', 0, 52, { size: 70, fill: '#FFFFFF', spaced: 0.06 }) +
    circle(-60, -70, 34, '#CDE9E0') +
    circle(6, -100, 24, '#CDE9E0') +
    circle(50, -62, 17, '#CDE9E0'),
  second_sail: () =>
    shape('M-10 -140V70H-130Q-80 -20 -10 -140Z', INK.coral) +
    shape('M14 -110Q110 -40 120 70H14Z', INK.deep) +
    line('M-136 100H136', INK.night, 17) +
    line('M40 10l14 14l14 -14l14 14', INK.amber, 7),
  plank_lace: () =>
    shape('M-140 -30Q-40 -40 20 -10Q90 20 140 24V60H-140Z', INK.wood) +
    box(-100, 80, 50, 40, INK.bark) +
    box(80, 80, 50, 40, INK.bark) +
    line('M-50 -34L-20 -76M-8 -22L24 -60M34 0L64 -34', INK.red, 15),
  cup_asylum: () =>
    shape('M-100 -80H90L70 90H-80Z', '#3E7CA6') +
    line('M84 -46Q150 -46 140 6Q130 46 74 40', '#3E7CA6', 21) +
    line('M-40 -80L-10 -26L-46 10L0 90', INK.gold, 11),
  kite_department: () =>
    shape('M0 -140L96 -20L0 110L-96 -20Z', INK.red) +
    shape('M0 -140L96 -20H0ZM0 110L-96 -20H0Z', INK.amber) +
    line('M0 110q30 20 0 44', INK.night, 9),
  slow_radio: () =>
    box(0, 10, 250, 170, INK.pine, { corner: 26 }) +
    circle(-50, 10, 56, INK.amber) +
    ring(-50, 10, 34, INK.pine, 7) +
    circle(74, -12, 24, INK.cream) +
    box(74, 54, 66, 15, INK.cream, { corner: 7 }) +
    line('M70 -76L120 -140', INK.pine, 11),
  // Every third of the twelve ticks is wider, 11 instead of 6, which marks the quarter hours. The
  // centre dot comes last to cover the start of the hand.
  minute_hand: () =>
    ring(0, 0, 120, INK.night, 17) +
    around(12, 96, (index) => box(0, 0, index % 3 === 0 ? 11 : 6, 21, INK.night)) +
    line('M0 0L56 -64', INK.red, 15) +
    circle(0, 0, 15, INK.red),
  // The books are 40 wide and 52 apart, which leaves gaps of 12. Heights alternate between 220 and
  // 186 around the same middle, so the short ones are 17 less at both top and bottom.
  chopstick_library: () =>
    repeat(
      4,
      (index) =>
        box(
          -78 + index * 52,
          10,
          40,
          220 - (index % 2) * 34,
          [INK.red, INK.pine, INK.amber, INK.deep][index] ?? INK.red,
          { corner: 5 },
        ) + box(-78 + index * 52, -30, 40, 11, INK.cream),
    ) + line('M120 -130L150 120M146 -130L160 120', INK.wood, 11),
  // One formula gives all three ribs: x = 0 stays straight, while 64 starts at 25.6 and bulges to
  // about 54 at the middle. The cross comes last so that the ribs don't cut through it.
  lantern_clinic: () =>
    oval(0, 0, 112, 96, INK.red) +
    [-64, 0, 64]
      .map((x) => line(`M${x * 0.4} -92Q${x * 1.3} 0 ${x * 0.4} 92`, INK.wine, 7))
      .join('') +
    box(0, -102, 80, 21, INK.night, { corner: 6 }) +
    box(0, 102, 80, 21, INK.night, { corner: 6 }) +
    box(0, 0, 84, 28, INK.cream) +
    box(0, 0, 28, 84, INK.cream),
  // Blades at opposite corners belong to the same oar, so they share the sign of their tilt.
  rowing_club: () =>
    line('M-120 -100L120 100M120 -100L-120 100', INK.deep, 15) +
    oval(-112, -92, 24, 52, INK.coral, -50) +
    oval(112, -92, 24, 52, INK.coral, 50) +
    oval(-112, 92, 24, 52, INK.coral, 50) +
    oval(112, 92, 24, 52, INK.coral, -50),
  light_keepers: () =>
    shape('M-44 110L-26 -60H26L44 110Z', INK.red) +
    box(0, 24, 70, 34, '#FFFFFF') +
    box(0, -84, 66, 44, INK.gold) +
    shape('M-44 -106L0 -146L44 -106Z', INK.night) +
    shape('M40 -90L150 -130V-36ZM-40 -90L-150 -130V-36Z', '#FFE89A'),
  house: () =>
    shape('M-130 0H130Q116 116 0 116Q-116 116 -130 0Z', INK.red) +
    repeat(3, (index) => line(`M${(index - 1) * 46} -30q-20 -26 0 -50t0 -46`, INK.red, 13)),
  soup_run: () =>
    ring(-84, 66, 50, INK.deep, 13) +
    ring(84, 66, 50, INK.deep, 13) +
    line('M-84 66L-30 -10H50L84 66M-30 -10L10 66H84M50 -10L40 -50H70', INK.deep, 11) +
    shape('M-76 -24H-6Q-10 26 -41 26Q-72 26 -76 -24Z', INK.red) +
    line('M-54 -44q-9 -15 0 -30M-28 -44q-9 -15 0 -30', INK.red, 9),
  clean_bay: () =>
    shape(
      'M-60 50V-50Q-60 -72 -44 -72Q-30 -72 -30 -50V-84Q-30 -104 -14 -104Q0 -104 0 -84V-94Q0 -114 16 -114Q32 -114 32 -92V-66Q32 -84 48 -84Q62 -84 62 -62V30Q62 96 0 96Q-60 96 -60 50Z',
      INK.leaf,
    ) + wave(40, '#FFFFFF', 15),
  first_apron: () =>
    line('M-50 -60Q0 -170 50 -60', INK.sea, 13) +
    shape('M-54 -70H54L66 0Q96 20 96 110H-96Q-96 20 -66 0Z', INK.sea) +
    box(0, 54, 90, 50, INK.cream, { corner: 8 }),
  // The white bands are 52 long against a ring 46 thick, so they cover its full width with a
  // little to spare.
  old_lifeboat: () =>
    ring(0, 0, 100, INK.red, 46) + around(4, 100, () => box(0, 0, 44, 52, '#FFFFFF'), 45),
};

/**
 * Looks among the charities first, then the partners, so a charity's name wins if both have the
 * key. A key found in neither is labelled Saltgrove.
 */
const nameOf = (key: string): string => {
  // Charity ids are written with hyphens and the logo keys with underscores, so an id like
  // `clean-bay` has to be converted before it can match `clean_bay`.
  const charity = Object.entries(CHARITIES).find(([id]) => id.replaceAll('-', '_') === key);
  return charity?.[1].name.en ?? PARTNERS.find((one) => one.key === key)?.name.en ?? 'Saltgrove';
};

export function drawPartner(key: string): string | undefined {
  const mark = MARKS[key];
  // Stops before the name lookup. Without this, a key that has no drawing would go on to the call
  // of `mark` and fail.
  if (mark === undefined) return undefined;
  return (
    box(300, 300, 600, 600, '#FFFFFF') +
    place(300, 250, mark(), { size: 1.06 }) +
    writeLines(nameOf(key).toUpperCase(), 300, 476, {
      size: 58,
      room: 390,
      fill: INK.night,
      spaced: 0.03,
    })
  );
}
