import { act, fireEvent, screen } from '@testing-library/react-native';

/** Both taps land before the button is drawn as busy. */
export async function tapTwice(name: string): Promise<void> {
  const button = screen.getAllByRole('button', { name }).at(-1)!;
  await act(async () => {
    await fireEvent.press(button);
    await fireEvent.press(button);
  });
}
