/**
 * The common style of all pictures: flat shapes, hard shadows, and a dozen colours on a dark
 * background. The functions return SVG, centred on its origin unless their comment says otherwise.
 */

export const INK = {
  black: '#0B0809',
  night: '#161314',
  slate: '#2B2628',
  cream: '#F4EDE6',
  paper: '#E6D9C8',
  red: '#DE3641',
  coral: '#FF6B6B',
  amber: '#F4B942',
  gold: '#FFD700',
  mint: '#5DFF9E',
  leaf: '#2E8B57',
  pine: '#0F3D2E',
  sky: '#B5E3F0',
  sea: '#1976A8',
  deep: '#0B2F4A',
  plum: '#4A1F5C',
  wine: '#5A1A28',
  wood: '#C98F4E',
  bark: '#7A4A24',
  soy: '#3B1F14',
} as const;

export type Fill = string;

const round = (value: number) => Math.round(value * 10) / 10;

export const circle = (x: number, y: number, r: number, fill: Fill) =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="${fill}"/>`;

/** The outline of a circle. */
export const ring = (x: number, y: number, r: number, colour: Fill, width: number) =>
  `<circle cx="${round(x)}" cy="${round(y)}" r="${round(r)}" fill="none" stroke="${colour}" stroke-width="${width}"/>`;

export const oval = (x: number, y: number, rx: number, ry: number, fill: Fill, turn = 0) =>
  `<ellipse cx="${round(x)}" cy="${round(y)}" rx="${round(rx)}" ry="${round(ry)}" fill="${fill}"${
    turn === 0 ? '' : ` transform="rotate(${round(turn)} ${round(x)} ${round(y)})"`
  }/>`;

/** A rectangle, by its centre. */
export const box = (
  x: number,
  y: number,
  width: number,
  height: number,
  fill: Fill,
  { corner = 0, turn = 0 } = {},
) =>
  `<rect x="${round(x - width / 2)}" y="${round(y - height / 2)}" width="${round(width)}" height="${round(height)}" rx="${corner}" fill="${fill}"${
    turn === 0 ? '' : ` transform="rotate(${round(turn)} ${round(x)} ${round(y)})"`
  }/>`;

export const shape = (path: string, fill: Fill) => `<path d="${path}" fill="${fill}"/>`;

export const line = (path: string, colour: Fill, width: number) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Moves, rotates and scales a drawing. */
export const place = (x: number, y: number, drawing: string, { turn = 0, size = 1 } = {}) =>
  `<g transform="translate(${round(x)} ${round(y)})${turn === 0 ? '' : ` rotate(${round(turn)})`}${
    size === 1 ? '' : ` scale(${size})`
  }">${drawing}</g>`;

export const faded = (opacity: number, drawing: string) => `<g opacity="${opacity}">${drawing}</g>`;

/** A shadow: the same drawing in one colour, and a little lower. */
export const shadow = (drawing: (fill: Fill) => string, x = 10, y = 16) =>
  place(x, y, faded(0.35, drawing('#000000')));

/** A random number generator that always returns the same numbers for the same word. */
export function dice(word: string) {
  let seed = 2166136261;
  for (const letter of word) seed = Math.imul(seed ^ letter.charCodeAt(0), 16777619);
  const next = () => {
    seed = (seed + 0x6d2b79f5) | 0;
    let value = Math.imul(seed ^ (seed >>> 15), 1 | seed);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296;
  };
  return {
    between: (from: number, to: number) => from + next() * (to - from),
    pick: <T>(items: readonly T[]): T => items[Math.floor(next() * items.length)] as T,
  };
}

export type Dice = ReturnType<typeof dice>;

export const repeat = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** Repeats a drawing in a circle, at equal distances and each rotated outwards. */
export const around = (count: number, radius: number, draw: (index: number) => string, from = 0) =>
  repeat(count, (index) => {
    const turn = from + (360 / count) * index;
    const angle = (turn * Math.PI) / 180;
    return place(Math.sin(angle) * radius, -Math.cos(angle) * radius, draw(index), { turn });
  });

/** Scatters small drawings over a circle. */
export const scatter = (
  count: number,
  radius: number,
  chance: Dice,
  draw: (index: number) => string,
) =>
  repeat(count, (index) => {
    const angle = chance.between(0, Math.PI * 2);
    const distance = Math.sqrt(chance.between(0, 1)) * radius;
    return place(Math.cos(angle) * distance, Math.sin(angle) * distance, draw(index), {
      turn: chance.between(0, 360),
    });
  });

let clips = 0;

/** Clips a drawing to a shape. */
export function within(outline: string, drawing: string) {
  clips = (clips + 1) % 100000;
  const id = `c${clips}`;
  return `<clipPath id="${id}">${outline}</clipPath><g clip-path="url(#${id})">${drawing}</g>`;
}
