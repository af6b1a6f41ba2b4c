import { fireEvent, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { renderScreen } from '../../testing/renderScreen';
import { NewPasswordForm } from './NewPasswordForm';

// The real frame loads logos from the CMS, which this test doesn't need.
jest.mock('./AuthFrame', () => ({
  AuthFrame: ({ children }: { children: ReactNode }) => children,
}));

test('the second password is compared even while the first one breaks a rule', async () => {
  await renderScreen(<NewPasswordForm kind="first" onSubmit={jest.fn()} />);
  const type = (label: string, text: string) =>
    fireEvent.changeText(screen.getByLabelText(label), text);

  await type('Password', 'Lantern-88');
  await type('Confirm Password', 'Lantern-88');
  await type('Password', 'Lantern');
  expect(await screen.findByText("Passwords don't match")).toBeTruthy();
});
