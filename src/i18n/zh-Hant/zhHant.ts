import type { TranslationTable } from '../en/en';

/** The texts in Traditional Chinese. A row that is missing here shows in English. */
export const zhHant: Partial<TranslationTable> = {};
