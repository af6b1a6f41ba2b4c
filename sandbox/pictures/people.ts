/*
 * Draws people from the waist up, along with instruments and other stage props, as strings of
 * drawing markup. One function layers a person from back to front, with hair and mouths taken from
 * tables, and a second one picks a varied look and passes it on to the first. Accessories such as
 * glasses are separate drawings in the same coordinates, with the head centred on 0, 0, so they
 * fit when handed in as extra layers.
 */
import {
  around,
  box,
  circle,
  dice,
  INK,
  line,
  oval,
  repeat,
  ring,
  shape,
  type Fill,
} from './ink.ts';

/**
 * Only `top` is required; the person function fills in the rest. The three drawing layers are
 * finished strings, placed in the head's own coordinates.
 */
interface Person {
  skin?: Fill;
  hair?: Fill;
  cut?: 'short' | 'bun' | 'bob' | 'curls' | 'long' | 'bald' | 'spikes';
  top: Fill;
  /** What is drawn behind the head, on the face, and in front of the chest. */
  behind?: string;
  face?: string;
  front?: string;
  smile?: 'wide' | 'small' | 'sing';
}

/**
 * The first tone is also the default for a person without a given skin, so the order matters.
 */
export const SKINS = ['#F3C9A4', '#E2AE84', '#C98E63', '#F0D2B6', '#B57A50'] as const;

/**
 * Hair comes in two parts because the head has to go between them: the first is painted before the
 * body, the second over the head. The type demands an entry for each cut, so adding a cut without
 * hair here doesn't compile.
 */
const HAIR: Record<
  NonNullable<Person['cut']>,
  (colour: Fill) => [behind: string, above: string]
> = {
  short: (colour) => [
    '',
    shape(
      'M-128 -10C-150 -170 150 -170 128 -10C112 -80 60 -96 0 -92C-60 -96 -112 -80 -128 -10Z',
      colour,
    ),
  ],
  // The bun reaches up to -216 while the head ends near -137, so its top shows although it is
  // painted first.
  bun: (colour) => [
    circle(0, -158, 58, colour),
    shape(
      'M-130 0C-150 -168 150 -168 130 0C116 -66 50 -100 0 -100C-50 -100 -116 -66 -130 0Z',
      colour,
    ),
  ],
  bob: (colour) => [
    shape('M-156 110C-176 -190 176 -190 156 110Q120 130 96 96H-96Q-120 130 -156 110Z', colour),
    shape('M-126 -24C-120 -130 120 -130 126 -24Q40 -64 0 -62Q-40 -64 -126 -24Z', colour),
  ],
  // The sine lifts the curls into an arch: the outer ones are at y = -56 and the middle one at
  // -130.
  curls: (colour) => [
    '',
    repeat(7, (index) =>
      circle(-129 + index * 43, -56 - 74 * Math.sin((index / 6) * Math.PI), 46, colour),
    ) + shape('M-124 -30C-120 -140 120 -140 124 -30Q0 -100 -124 -30Z', colour),
  ],
  long: (colour) => [
    shape('M-150 250C-190 -210 190 -210 150 250H84V0H-84V250Z', colour),
    shape(
      'M-128 10C-140 -160 140 -160 128 10C110 -70 40 -90 -20 -96C-60 -80 -110 -60 -128 10Z',
      colour,
    ),
  ],
  bald: () => ['', ''],
  spikes: (colour) => [
    '',
    shape(
      'M-130 -6L-150 -110L-96 -92L-84 -176L-30 -116L6 -196L40 -116L100 -172L100 -90L152 -104L130 -6C110 -80 60 -92 0 -92C-60 -92 -110 -80 -130 -6Z',
      colour,
    ),
  ],
};

/**
 * These are ready strings and not functions, as the mouths take no colour from the person.
 */
const SMILES = {
  wide: line('M-44 52Q0 96 44 52', '#7A2E2A', 13),
  small: line('M-26 62Q0 76 26 62', '#7A2E2A', 11),
  sing: oval(0, 66, 25, 33, '#7A2E2A') + oval(0, 82, 17, 13, '#E07A74'),
};

/** A person from the waist up. The head is in the centre, and some 260 wide. */
export function person({
  skin = SKINS[0],
  hair = INK.night,
  cut = 'short',
  top,
  behind = '',
  face = '',
  front = '',
  smile = 'wide',
}: Person): string {
  // The fringe follows the head but comes before the eyes, so no haircut covers them. The `face`
  // layer comes after the eyes and mouth, and `front` is last of all.
  const [back, fringe] = HAIR[cut](hair);
  return (
    behind +
    back +
    shape('M-290 1200V520C-290 260 -190 210 -70 196H70C190 210 290 260 290 520V1200Z', top) +
    shape('M-62 90H62V206Q0 262 -62 206Z', skin) +
    shape('M-62 130Q0 176 62 130V150Q0 196 -62 150Z', '#00000026') +
    circle(-132, 14, 27, skin) +
    circle(132, 14, 27, skin) +
    shape(
      'M-132 -10C-132 -180 132 -180 132 -10C132 90 70 146 0 146C-70 146 -132 90 -132 -10Z',
      skin,
    ) +
    fringe +
    circle(-50, 4, 13, INK.night) +
    circle(50, 4, 13, INK.night) +
    circle(-78, 42, 21, '#E8836A59') +
    circle(78, 42, 21, '#E8836A59') +
    SMILES[smile] +
    face +
    front
  );
}

/**
 * The rings share their centres with the eyes in `person`. With a radius of 40 they come to within
 * 20 of each other, exactly the length of the bridge.
 */
export const glasses = (colour: Fill) =>
  ring(-50, 4, 40, colour, 11) + ring(50, 4, 40, colour, 11) + line('M-10 2h20', colour, 9);

/**
 * Follows the chest of `person`, whose shoulders start at about 196, so it belongs in the `front`
 * layer.
 */
export const apron = (colour: Fill) =>
  shape('M-110 236L-90 200M-120 520V300Q0 340 120 300V520Z', colour) +
  line('M-104 306L-66 204M104 306L66 204', colour, 19);

/** A small figure for a group. Each index looks a little different. */
export const member = (index: number, top: Fill, rest: Partial<Person> = {}) => {
  // The index and the colour together form the text for the dice, so changing the colour of a top
  // can also change the face and hair.
  const chance = dice(`member${index}${top}`);
  // `rest` is spread last, so a given value wins over the picked one. The picks leave out the bun,
  // bald and spiked cuts, which have to be asked for.
  return person({
    top,
    skin: chance.pick(SKINS),
    hair: chance.pick([INK.night, '#4A2E1E', '#6B6460']),
    cut: chance.pick(['short', 'bob', 'curls', 'long'] as const),
    smile: chance.pick(['wide', 'small'] as const),
    ...rest,
  });
};

export const trumpet = () =>
  line('M-170 0H120', INK.gold, 25) +
  shape('M90 -14L210 -84V84L90 14Z', INK.gold) +
  ring(-30, 26, 44, INK.gold, 17) +
  repeat(3, (index) => box(-62 + index * 32, -26, 15, 40, '#C98A1B', { corner: 5 }));

/**
 * Drawn upright around the upper part of the body. The neck ends at -60, below the body's top edge
 * at -96, so the body painted over it hides the joint.
 */
export const guitar = () =>
  box(0, -190, 31, 260, '#5A2F14') +
  box(0, -330, 52, 62, '#3B1F14', { corner: 8 }) +
  circle(0, 0, 96, '#C9702B') +
  circle(0, 110, 126, '#C9702B') +
  circle(0, 50, 40, '#3B1F14') +
  box(0, 150, 92, 17, '#3B1F14', { corner: 6 });

/**
 * The origin is the middle of the drumhead and not of the drum, so the y given when placing it is
 * the height of the playing surface.
 */
export const drum = (colour: Fill) =>
  shape('M-170 0V130Q0 200 170 130V0Z', colour) +
  oval(0, 0, 170, 56, INK.cream) +
  repeat(6, (index) => line(`M${-150 + index * 60} 44L${-120 + index * 60} 150`, INK.gold, 9));

/** A lion dancer's mask, some 520 wide. */
export const lion = () =>
  around(15, 196, () => circle(0, 0, 52, INK.cream)) +
  circle(0, 0, 200, INK.red) +
  circle(0, -140, 44, INK.gold) +
  [-1, 1]
    .map(
      (side) =>
        circle(side * 84, -40, 62, '#FFFFFF') +
        circle(side * 84, -40, 50, INK.gold) +
        circle(side * 80, -34, 31, INK.night) +
        circle(side * 80 - 10, -46, 10, '#FFFFFF') +
        line(`M${side * 30} -112Q${side * 84} -140 ${side * 142} -96`, INK.cream, 23),
    )
    .join('') +
  oval(0, 34, 42, 30, INK.gold) +
  shape('M-140 70Q0 120 140 70Q120 190 0 196Q-120 190 -140 70Z', INK.night) +
  shape('M-120 82Q0 122 120 82L112 112Q0 148 -112 112Z', '#FFFFFF') +
  shape('M-50 140Q0 118 50 140Q44 200 0 204Q-44 200 -50 140Z', INK.coral);

/**
 * The handle and spout are painted before the belly, which covers their inner ends. The lid's
 * shadow and the highlight are partly transparent black and white, so they work on whatever colour
 * is passed.
 */
export const teapot = (colour: Fill) =>
  line('M110 -40Q220 -60 196 50Q170 110 100 90', colour, 27) +
  shape('M-110 0L-220 -80L-236 -60L-120 90Z', colour) +
  oval(0, 20, 134, 112, colour) +
  oval(0, -84, 62, 17, '#00000040') +
  circle(0, -112, 21, colour) +
  line('M-76 -30A96 80 0 0 1 -20 -66', '#FFFFFF80', 13);
