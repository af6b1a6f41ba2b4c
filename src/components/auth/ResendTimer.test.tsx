import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { ResendTimer } from './ResendTimer';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a second code can be requested only after the countdown, unless the first request failed', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const onResend = jest.fn().mockRejectedValueOnce(new Error('Offline')).mockResolvedValue('sent');
  await render(<ResendTimer initialSeconds={2} onResend={onResend} />);

  await fireEvent.press(screen.getByText('Resend Code'));
  await fireEvent.press(screen.getByText('Resend Code'));
  expect(onResend).toHaveBeenCalledTimes(2);

  await fireEvent.press(screen.getByText('Resend Code (2s)'));
  expect(onResend).toHaveBeenCalledTimes(2);
  await act(() => jest.advanceTimersByTime(1000));
  await fireEvent.press(screen.getByText('Resend Code (1s)'));
  await act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByText('Resend Code')).toBeTruthy();
});
