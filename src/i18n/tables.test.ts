/*
 * Flattens the nested text tables to dotted keys and compares each Chinese table with the English
 * one, in rows and in markup. The lists of exceptions are exact: a gap that isn't listed fails,
 * and so does a listed gap that has been filled.
 */
import { en } from './en/en';
import { zhHans } from './zh-Hans/zhHans';
import { zhHant } from './zh-Hant/zhHant';

type Table = { [name: string]: string | Table };

/**
 * Walks the groups recursively and carries the path along: `{ a: { b: 'x' } }` gives `[['a.b',
 * 'x']]`.
 */
const rowsOf = (table: Table, group = ''): [key: string, text: string][] =>
  Object.entries(table).flatMap(([name, row]): [string, string][] =>
    typeof row === 'string' ? [[group + name, row]] : rowsOf(row, `${group}${name}.`),
  );

const english = new Map(rowsOf(en));

/** Rows that both Chinese tables leave to English. */
const ENGLISH_ONLY = [
  'shop.limitPerItem_one',
  'shop.limitPerItem_other',
  'shop.limitPerCollection_one',
  'shop.limitPerCollection_other',
  'shop.maxItemsPerCustomer_one',
  'shop.maxItemsPerCustomer_other',
  'shop.overLimit',
  'topUp.selectTicketFirst',
  'wallet.claimLinkForAnotherUser',
  'wishlist.used',
  'wishlist.usedCanScanAgain',
];

describe.each([
  {
    language: 'zh-Hans',
    table: zhHans,
    missing: [...ENGLISH_ONLY, 'wallet.ticket', 'wallet.out'],
    withoutEmphasis: ['topUp.oneTopUpPerTransaction'],
  },
  {
    language: 'zh-Hant',
    table: zhHant,
    missing: [...ENGLISH_ONLY, 'rsvp.emailMismatch'],
    withoutEmphasis: ['topUp.pickTicket', 'topUp.oneTopUpPerTransaction'],
  },
])('$language', ({ table, missing, withoutEmphasis }) => {
  const chinese = new Map(rowsOf(table));

  test('has the rows that English has', () => {
    expect([...english.keys()].filter((key) => !chinese.has(key)).sort()).toEqual(missing.sort());
    expect([...chinese.keys()].filter((key) => !english.has(key))).toEqual([]);
  });

  test('has the placeholders and tags that English has', () => {
    // Repeats and order don't count, because Chinese may order a sentence differently. A text
    // without marks gives an empty string.
    const marks = (text = '') => [...new Set(text.match(/{{.*?}}|<.*?>/g))].sort().join(' ');
    const differing = [...chinese].filter(([key, text]) => {
      // "Tap a seat" leaves out the number that "Tap 2 seats" has; Chinese says it always.
      const pattern = english.get(key.replace(/_one$/, '_other'));
      // Chinese rows that English lacks are passed over here, as the test above reports them.
      return pattern !== undefined && marks(text) !== marks(pattern);
    });
    expect(differing.map(([key]) => key).sort()).toEqual(withoutEmphasis.sort());
  });
});
