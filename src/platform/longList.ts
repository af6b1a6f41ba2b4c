import type { LongListStyles } from './longList.types';

/** A phone lays out the rows of a list one by one anyway. */
export const longList: LongListStyles = {};
