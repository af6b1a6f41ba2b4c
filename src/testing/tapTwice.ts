import { act, fireEvent, screen } from '@testing-library/react-native';

/** Presses a button twice before it re-renders as busy. */
export async function tapTwice(name: string): Promise<void> {
  const button = screen.getAllByRole('button', { name }).at(-1)!;
  await act(async () => {
    await fireEvent.press(button);
    await fireEvent.press(button);
  });
}
