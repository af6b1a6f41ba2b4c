import { act, renderHook } from '@testing-library/react-native';
import { Dimensions, TextInput } from 'react-native';

import * as keyboard from '../../platform/keyboard';
import { useFieldAboveKeyboard } from './useFieldAboveKeyboard';

const windowHeight = Dimensions.get('window').height;
let moveKeyboard: (height: number) => void;

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(keyboard, 'watchKeyboardHeight').mockImplementation((report) => {
    moveKeyboard = report;
    return () => {};
  });
});
afterEach(() => jest.useRealTimers());

test.each([
  ['under the keyboard', 300, [104]],
  ['above the keyboard', 420, []],
])(
  'reports how far the keyboard hides a field %s, and the next field with the focus',
  async (_, fromBottom, reported) => {
    jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue({
      measureInWindow: (report: (...frame: number[]) => void) =>
        report(0, windowHeight - fromBottom, 200, 80),
    } as never);
    const onHidden = jest.fn();
    const { result } = await renderHook(() => useFieldAboveKeyboard(true, onHidden));
    expect(result.current).toBe(0);

    await act(() => moveKeyboard(250));
    await act(() => moveKeyboard(300));
    expect(result.current).toBe(324);
    await act(() => jest.advanceTimersByTime(100));
    expect(onHidden.mock.calls.flat()).toEqual(reported);

    jest.mocked(TextInput.State.currentlyFocusedInput).mockReturnValue({
      measureInWindow: (report: (...frame: number[]) => void) =>
        report(0, windowHeight - 400, 200, 80),
    } as never);
    await act(() => jest.advanceTimersByTime(500));
    expect(onHidden.mock.calls.flat()).toEqual([...reported, 4]);

    await act(() => moveKeyboard(0));
    expect(result.current).toBe(0);
  },
);
