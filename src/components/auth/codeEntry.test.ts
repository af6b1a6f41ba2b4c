import { enterText } from './codeEntry';

/** Converts between the boxes and a string in which "." stands for an empty box. */
const split = (boxes: string) => [...boxes].map((digit) => (digit === '.' ? '' : digit));
const join = (digits: string[]) => digits.map((digit) => (digit === '' ? '.' : digit)).join('');

it.each([
  ['a digit, and on to the next box', '......', 0, '4', '4.....', 1],
  ['the last digit, and no further', '12345.', 5, '6', '123456', undefined],
  ['no letters', '1.....', 1, 'x', '1.....', undefined],
  ['an emptied box', '123...', 1, '', '1.3...', undefined],
  ['a digit typed after the one that is there', '12....', 1, '27', '17....', 2],
  ['the same digit typed again', '12....', 1, '22', '12....', 2],
  ['a code pasted with blanks into any box', '9.....', 4, ' 12 34 56 ', '123456', 5],
  ['a part of a code, from the first box on', '....5.', 4, '123', '123...', 2],
  ['no more digits than there are boxes', '......', 0, '12345678', '123456', 5],
])('takes %s', (_, before, index, text, after, focus) => {
  const entry = enterText(split(before), index, text);
  expect(join(entry.digits)).toBe(after);
  expect(entry.focus).toBe(focus);
});
