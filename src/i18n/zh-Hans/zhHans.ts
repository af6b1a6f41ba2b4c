import type { TranslationTable } from '../en/en';

/** The texts in Simplified Chinese. A row that is missing here shows in English. */
export const zhHans: Partial<TranslationTable> = {};
