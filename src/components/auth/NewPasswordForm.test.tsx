import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { NewPasswordForm } from './NewPasswordForm';

// The form is tried here, without the logos of the CMS around it.
jest.mock('./AuthFrame', () => ({
  AuthFrame: ({ children }: { children: ReactNode }) => children,
}));

const Stack = createNativeStackNavigator();
const Form = () => <NewPasswordForm kind="first" onSubmit={jest.fn()} />;

test('the second password is compared also while the first one breaks a rule', async () => {
  await render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Form" component={Form} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const type = (label: string, text: string) =>
    fireEvent.changeText(screen.getByLabelText(label), text);

  await type('Password', 'Lantern-88');
  await type('Confirm Password', 'Lantern-88');
  await type('Password', 'Lantern');
  expect(await screen.findByText("Passwords don't match")).toBeTruthy();
});
