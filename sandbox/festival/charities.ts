/*
 * Keeps the charities' keys and texts in one record and turns each entry into CMS documents with a
 * logo. The `as const satisfies` checks the texts but keeps the literal keys, so other code can
 * derive a type from them.
 */
import { draft, picture, translated, type CmsDocument, type Told } from './cms.ts';

/** The charities that can receive the remaining tokens. The vote refers to them by these keys. */
export const CHARITIES = {
  'soup-run': {
    name: { en: 'The Midnight Soup Run', hans: '午夜送汤队', hant: '午夜送湯隊' },
    description: {
      en: 'Four flasks, two bicycles, and everyone who sleeps outside between the bay and the hill.',
      hans: '四只保温壶，两辆自行车，探访海湾与山坡之间每一位露宿者。',
      hant: '四個暖壺，兩架單車，探訪海灣與山坡之間每一位露宿者。',
    },
  },
  'clean-bay': {
    name: { en: 'Hands for the Bay', hans: '净湾行动', hant: '淨灣行動' },
    description: {
      en: 'Volunteers who go out at low tide and come back with other people’s bottles.',
      hans: '退潮时出发的义工，带着别人的瓶子回来。',
      hant: '潮退時出發的義工，帶着別人的膠樽回來。',
    },
  },
  'first-apron': {
    name: { en: 'First Apron', hans: '第一条围裙', hant: '第一條圍裙' },
    description: {
      en: 'Pays for a year of cookery school for young people who are already cooking at home for four.',
      hans: '资助已在家为四口人做饭的年轻人读一年烹饪学校。',
      hant: '資助已在家為四口人煮飯的年輕人讀一年廚藝學校。',
    },
  },
  'old-lifeboat': {
    name: { en: 'The Old Lifeboat Society' },
    description: {
      en: 'Keeps a ninety-year-old boat ready, just in case. It has been the case twice.',
    },
  },
} as const satisfies Record<string, { name: Told; description: Told }>;

/**
 * The key "soup-run" gives the logo "partner_soup_run", whose kind, "partner", means 600 by 600
 * pixels. Three charities yield four documents each, including the record of translations; the
 * lifeboat society, told only in English, yields one. The draft adds a key that isn't in
 * CHARITIES.
 */
export const charities = (): CmsDocument[] => [
  ...Object.entries<{ name: Told; description: Told }>(CHARITIES).flatMap(([key, words]) =>
    translated('charity', `charity-${key}`, {
      charityKey: key,
      ...words,
      logo: picture(`partner_${key.replaceAll('-', '_')}`),
    }),
  ),
  draft('charity', 'charity-pier-cats', {
    charityKey: 'pier-cats',
    name: 'Friends of the Pier Cats',
  }),
];
