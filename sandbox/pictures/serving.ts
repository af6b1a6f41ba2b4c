import { place } from './ink.ts';

export type Dishes = Record<string, () => string>;

/** Repeats a drawing at several positions: x, y, and optionally its rotation. */
export const at = (drawing: string, ...spots: [x: number, y: number, turn?: number][]) =>
  spots.map(([x, y, turn = 0]) => place(x, y, drawing, { turn })).join('');

export const small = (size: number, drawing: string) => place(0, 0, drawing, { size });
