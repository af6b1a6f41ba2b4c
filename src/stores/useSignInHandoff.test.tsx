import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';

import { storage } from '../platform/storage';
import { navigationRef } from '../routing/navigationRef';
import { apiClient } from '../services/api/apiClient';
import { clearPendingHandoffKeys } from '../services/session/authData';
import { type Handoff, readHandoffs } from '../services/session/handoffs';
import type { SessionUser } from '../services/session/sessionUser';
import { AuthProvider, type AuthStore, useAuthStore } from './AuthStore';
import { useSignInHandoff } from './useSignInHandoff';

const HANDOFF: Handoff = { kind: 'pricingSession', sessionId: 's1', invitationId: 'i1' };
const Stack = createNativeStackNavigator();
const Blank = () => null;
let session: AuthStore;

function Invitation() {
  const { switchAccount } = useSignInHandoff(HANDOFF);
  return <Text onPress={() => void switchAccount()}>Switch Account</Text>;
}

function Root() {
  const store = useAuthStore();
  useEffect(() => {
    session = store;
  });
  if (store.isLoading) return null;
  return (
    <NavigationContainer ref={navigationRef}>
      <Stack.Navigator>
        <Stack.Screen name={store.isGuest || store.user ? 'Main' : 'Auth'} component={Blank} />
        <Stack.Screen name="Invitation" component={Invitation} />
      </Stack.Navigator>
    </NavigationContainer>
  );
}

const VISITORS = {
  nobody: () => session.setLoading(false),
  guest: () => session.continueAsGuest(),
  member() {
    session.setUser({ id: 'mei' } as SessionUser);
    session.setLoading(false);
  },
};

async function openInvitation(visitor: keyof typeof VISITORS) {
  await render(<Root />, { wrapper: AuthProvider });
  await act(async () => VISITORS[visitor]());
  await act(() => navigationRef.navigate('Invitation' as never));
}

const openRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

async function expectHandedOff() {
  await waitFor(() => expect(openRoutes()).toEqual(['Auth']));
  await waitFor(async () => expect(await readHandoffs()).toEqual([HANDOFF]));
}

beforeEach(clearPendingHandoffKeys);
afterEach(() => jest.restoreAllMocks());

it.each(['nobody', 'guest'] as const)(
  'sends %s to the sign-in, and stores the hand-off',
  async (who) => {
    await openInvitation(who);
    await expectHandedOff();
  },
);

it('hands off a member whose session ends', async () => {
  await openInvitation('member');
  await act(() => apiClient.clearSession('expired'));
  await expectHandedOff();
});

it('lets a member stay, and keeps the hand-off when they switch the account', async () => {
  await openInvitation('member');
  expect(await readHandoffs()).toEqual([]);
  await fireEvent.press(screen.getByText('Switch Account'));
  await expectHandedOff();
});

it('stays on the screen when the hand-off can’t be stored', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(storage, 'setItemAsync').mockRejectedValue(new Error('Keystore is locked'));
  await openInvitation('guest');
  await waitFor(() => expect(log).toHaveBeenCalled());
  expect(openRoutes()).toEqual(['Main', 'Invitation']);
});
