import type { LongListStyles } from './longList.types';

/**
 * With these, a row that comes in while a list scrolls costs a browser only its own layout and
 * drawing. The toolkit's flex column measures all rows again each time, and without borders between
 * them all are drawn again; that takes longer than a frame lasts.
 */
export const longList = {
  content: { display: 'block' },
  // What a row draws beyond its edge, such as a glow, may still show.
  row: { contain: 'content', overflowClipMargin: 4 },
} as object as LongListStyles;
