import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking, Text } from 'react-native';

import { ENV } from '../../config/env';
import { apiClient } from '../../services/api/apiClient';
import { AuthProvider, useAuthStore } from '../../stores/AuthStore';
import { answerWith } from '../../testing/fakeBackEnd';
import { InactiveAccountModal } from './InactiveAccountModal';

function AskForCode() {
  const { requestMagicLink } = useAuthStore();
  const ask = () => requestMagicLink({ email: 'bo@festival.example' }).catch(() => undefined);
  return <Text onPress={() => void ask()}>Send me a code</Text>;
}

test.each([
  ['OK', 0],
  ['Contact us', 1],
])(
  'a visitor with a deactivated account is told why no code comes, and %s closes the message',
  async (button, visits) => {
    jest.spyOn(console, 'error').mockImplementation(() => undefined);
    const openURL = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue(undefined);
    answerWith(apiClient, () => ({ status: 403, body: { code: 'USER_ACCOUNT_INACTIVE' } }));
    await render(
      <AuthProvider>
        <AskForCode />
        <InactiveAccountModal />
      </AuthProvider>,
    );

    await fireEvent.press(screen.getByText('Send me a code'));
    expect(await screen.findByText('Unable to send link')).toBeTruthy();
    await fireEvent.press(screen.getByText(button));

    expect(screen.queryByText('Unable to send link')).toBeNull();
    expect(openURL.mock.calls).toEqual(Array(visits).fill([ENV.OPERATOR_CONTACT_URL]));
  },
);
