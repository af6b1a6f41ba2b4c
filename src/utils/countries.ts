import { COUNTRY_NAMES } from '../config/countryNames';

export interface Country {
  code: string;
  name: string;
}

/** Without capitals and accents: "Curaçao" is found by "curacao". */
const plain = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();

const COUNTRIES = Object.entries(COUNTRY_NAMES)
  .map(([code, name]) => ({ code, name, plainName: plain(name) }))
  .sort((a, b) => (a.plainName < b.plainName ? -1 : 1));

export const POPULAR_COUNTRIES: Country[] = ['HK', 'CN', 'KR', 'JP'].flatMap((popular) =>
  COUNTRIES.filter(({ code }) => code === popular),
);

/** Sorted by name, but names that start with the search text come before those that contain it. */
export function findCountries(search: string): Country[] {
  const wanted = plain(search.trim());
  const found = COUNTRIES.filter(
    ({ code, plainName }) => plainName.includes(wanted) || code.toLowerCase() === wanted,
  );
  return [
    ...found.filter(({ plainName }) => plainName.startsWith(wanted)),
    ...found.filter(({ plainName }) => !plainName.startsWith(wanted)),
  ];
}

/** The two letters as regional indicators, which an emoji font draws as a flag. */
export const flagOf = (code: string): string =>
  String.fromCodePoint(...[...code].map((letter) => 0x1f1a5 + letter.charCodeAt(0)));
