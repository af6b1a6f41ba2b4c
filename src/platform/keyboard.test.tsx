import { Dimensions, Keyboard } from 'react-native';

import { watchKeyboardHeight } from './keyboard';

test('a keyboard that is already open is reported, with the navigation bar beneath it', () => {
  const screenY = Dimensions.get('window').height - 348;
  jest.spyOn(Keyboard, 'metrics').mockReturnValue({ screenX: 0, screenY, width: 390, height: 300 });
  const report = jest.fn();
  watchKeyboardHeight(report)();
  expect(report.mock.calls).toEqual([[348]]);
});
