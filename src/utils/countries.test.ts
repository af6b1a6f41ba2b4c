import { findCountries } from './countries';

test.each([
  [' turki', ['Türkiye']],
  ['KOREA', ['North Korea', 'South Korea']],
  ['hk', ['Hong Kong']],
  ['guinea', ['Guinea', 'Guinea-Bissau', 'Equatorial Guinea', 'Papua New Guinea']],
  ['(', ['Cocos (Keeling) Islands']],
])('"%s" finds %j', (search, names) => {
  expect(findCountries(search).map(({ name }) => name)).toEqual(names);
});
