/*
 * Checks that a claim opened without an account is stored for after the sign-in. The real
 * RootNavigator and AuthProvider run, while the inner navigators are stubs, so the root routes
 * show which side of the app is active. Each test starts through `start` and then reads the
 * captured session.
 */
import { act, render, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';

import { navigate, navigationRef } from '../routing/navigationRef';
import { AuthProvider, type AuthStore, useAuthStore } from '../stores/AuthStore';
import { TestProviders } from '../testing/renderScreen';
import { intendClaim } from './linkIntake';
import { RootNavigator } from './RootNavigator';

jest.mock('./AuthNavigator', () => ({ AuthNavigator: () => null }));
jest.mock('./MainNavigator', () => ({ MainNavigator: () => null }));
jest.mock('./screens', () => {
  // Jest lifts this factory above the imports, so it loads the module itself. TicketClaim keeps
  // its real entry.
  const { TicketClaim } = jest.requireActual('./areas/claim').claimScreens;
  return { screensOf: () => [{ name: 'TicketClaim', ...TicketClaim }] };
});

let session: AuthStore;
function Root() {
  const store = useAuthStore();
  // Without a dependency list, the effect runs after every render of Root, so `session` follows
  // the store.
  useEffect(() => {
    session = store;
  });
  return <RootNavigator />;
}

const rootRoutes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

async function start() {
  await render(
    <TestProviders providers={[AuthProvider]}>
      <Root />
    </TestProviders>,
  );
  await waitFor(() => expect(session.isLoading).toBe(false));
}

test.each([
  ['link', () => navigate('TicketClaim', { token: 'ab12' })],
  ['short link', () => intendClaim('ab12', session)],
])('a guest who opens a claim by a %s gets to the sign-in, and it is kept', async (_by, open) => {
  await start();
  await act(() => session.continueAsGuest());
  // The guest must have reached Main first, or the later change to Auth would prove nothing.
  await waitFor(() => expect(rootRoutes()).toEqual(['Main']));

  await act(open);
  await waitFor(() => expect(rootRoutes()).toEqual(['Auth']), { timeout: 3000 });
  expect(session).toMatchObject({
    isGuest: false,
    intendedUrl: '/tickets/claim/ab12',
    isProcessingClaimLink: true,
  });
});

test('a claim link does not restart a sign-in in progress', async () => {
  await start();
  const signIn = navigationRef.getRootState()?.routes[0]?.key;

  await act(() => navigate('TicketClaim', { token: 'ab12' }));
  // Waits until the link has been handled; otherwise the keys could match simply because nothing
  // had happened yet.
  await waitFor(() => expect(session.intendedUrl).toBe('/tickets/claim/ab12'));
  // An equal key means the same route instance is still mounted; a reset would have created a new
  // one.
  expect(navigationRef.getRootState()?.routes.map(({ key }) => key)).toEqual([signIn]);
});
