import { act, render, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';

import { navigate, navigationRef } from '../routing/navigationRef';
import { AuthProvider, type AuthStore, useAuthStore } from '../stores/AuthStore';
import { TestProviders } from '../testing/renderScreen';
import { RootNavigator } from './RootNavigator';

jest.mock('./AuthNavigator', () => ({ AuthNavigator: () => null }));
jest.mock('./MainNavigator', () => ({ MainNavigator: () => null }));
jest.mock('./screens', () => {
  const { TicketClaim } = jest.requireActual('./areas/claim').claimScreens;
  return { screensOf: () => [{ name: 'TicketClaim', ...TicketClaim }] };
});

let session: AuthStore;
function Root() {
  const store = useAuthStore();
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

test('a guest who opens a claim link gets to the sign-in, and the link is kept for later', async () => {
  await start();
  await act(() => session.continueAsGuest());
  await waitFor(() => expect(rootRoutes()).toEqual(['Main']));

  await act(() => navigate('TicketClaim', { token: 'ab12' }));
  await waitFor(() => expect(rootRoutes()).toEqual(['Auth']));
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
  await waitFor(() => expect(session.intendedUrl).toBe('/tickets/claim/ab12'));
  expect(navigationRef.getRootState()?.routes.map(({ key }) => key)).toEqual([signIn]);
});
