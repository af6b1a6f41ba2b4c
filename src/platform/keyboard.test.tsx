import { Dimensions, Keyboard } from 'react-native';

import { focusField, watchKeyboardHeight } from './keyboard';

test('a keyboard that is already open is reported, with the navigation bar beneath it', () => {
  const screenY = Dimensions.get('window').height - 348;
  jest.spyOn(Keyboard, 'metrics').mockReturnValue({ screenX: 0, screenY, width: 390, height: 300 });
  const report = jest.fn();
  watchKeyboardHeight(report)();
  expect(report.mock.calls).toEqual([[348]]);
});

test.each([
  ['focused, keyboard hidden by the back key', true, false, ['blur', 'focus']],
  ['focused, keyboard open', true, true, ['focus']],
  ['not focused', false, false, ['focus']],
])('a tap beside a field brings the keyboard: %s', (_, isFocused, isKeyboardOpen, expected) => {
  jest.spyOn(Keyboard, 'isVisible').mockReturnValue(isKeyboardOpen);
  const calls: string[] = [];
  focusField({
    isFocused: () => isFocused,
    blur: () => calls.push('blur'),
    focus: () => calls.push('focus'),
  });
  expect(calls).toEqual(expected);
});
