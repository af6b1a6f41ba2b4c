import type { LongListStyles } from './longList.types';

/**
 * Keeps long lists smooth in a browser: a row that is added while the list scrolls costs only its
 * own layout and paint. In a flex column the browser would measure all rows again each time, and
 * without `contain` it would repaint them all, which takes longer than a frame.
 */
export const longList = {
  content: { display: 'block' },
  // Leaves room for what a row draws outside its box, such as a glow.
  row: { contain: 'content', overflowClipMargin: 4 },
} as object as LongListStyles;
