import type { LongListStyles } from './longList.types';

/** Only the browser needs these styles: a phone lays out each row of a list by itself. */
export const longList: LongListStyles = {};
