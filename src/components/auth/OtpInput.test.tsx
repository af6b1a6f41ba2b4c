import { fireEvent, render, screen } from '@testing-library/react-native';

import { OtpInput } from './OtpInput';

const box = (place: number) => screen.getByLabelText(`Enter Code ${place}`);
const digits = () => [1, 2, 3, 4].map((place) => box(place).props.value as string).join('|');

test.each<[string, [place: number, text: string][], string, string[]]>([
  [
    'typed',
    [
      [1, '1'],
      [2, '2'],
      [3, '3'],
      [4, '4'],
    ],
    '1|2|3|4',
    ['1234'],
  ],
  ['pasted with blanks', [[1, '12 34']], '1|2|3|4', ['1234']],
  ['pasted and too long', [[1, '123456']], '1|2|3|4', ['1234']],
  ['pasted in part', [[1, '123']], '1|2|3|', []],
  [
    'letters',
    [
      [1, '1'],
      [2, 'x'],
    ],
    '1|||',
    [],
  ],
  [
    'a missing digit in the middle',
    [
      [1, '1234'],
      [2, ''],
      [2, '9'],
    ],
    '1|9|3|4',
    ['1234', '1934'],
  ],
])('%s', async (_case, entries, shown, codes) => {
  const onComplete = jest.fn();
  await render(<OtpInput length={4} onComplete={onComplete} />);
  for (const [place, text] of entries) await fireEvent.changeText(box(place), text);
  expect(digits()).toBe(shown);
  expect(onComplete.mock.calls.flat()).toEqual(codes);
});

test('backspace in an empty box deletes the digit before it', async () => {
  await render(<OtpInput length={4} onComplete={jest.fn()} />);
  await fireEvent.changeText(box(1), '12');
  await fireEvent(box(3), 'keyPress', { nativeEvent: { key: 'Backspace' } });
  expect(digits()).toBe('1|||');
});
