import { QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { queryClient } from '../config/queryClient';
import { apiClient } from '../services/api/apiClient';
import { EMPTY_APP_BRANDING } from '../services/content/edition/appBranding';
import { APP_BRANDING_QUERY_KEY } from '../services/content/edition/branding';
import type { SessionUser } from '../services/session/sessionUser';
import { AuthContext, type AuthStore } from '../stores/AuthStore';
import { ThemeProvider } from '../stores/ThemeProvider';
import { UIProvider } from '../stores/UIStore';
import { getCurrentRouteName, navigate, navigationRef } from '../routing/navigationRef';
import { RootNavigator } from './RootNavigator';

// The way to the tab is tried here, not what it shows.
jest.mock('../screens/wallet/WalletScreen', () => ({ WalletScreen: () => null }));

const complete: SessionUser = {
  id: '1',
  email: 'mei@fair.example',
  firstName: 'Mei',
  lastName: 'Lam',
};
const loadStoredAuth = jest.fn(async () => {});

let store: Partial<AuthStore>;
const authStore = () =>
  ({
    user: null,
    isGuest: false,
    isLoading: false,
    loadStoredAuth,
    ...store,
    isAuthenticated: (store.user ?? null) !== null && store.isGuest !== true,
  }) as AuthStore;

const app = () => (
  <QueryClientProvider client={queryClient}>
    <UIProvider>
      <ThemeProvider>
        <AuthContext value={authStore()}>
          <RootNavigator />
        </AuthContext>
      </ThemeProvider>
    </UIProvider>
  </QueryClientProvider>
);
const show = async (session: typeof store) => {
  store = session;
  return render(app());
};

beforeEach(() => queryClient.setQueryData(APP_BRANDING_QUERY_KEY, EMPTY_APP_BRANDING));
afterEach(() => queryClient.clear());

it.each([
  ['nobody', {}, 'SplashLogo'],
  ['a guest', { isGuest: true }, 'HomeScreen'],
  ['a complete visitor', { user: complete }, 'HomeScreen'],
  ['a visitor without a name', { user: { ...complete, lastName: 'N/A' } }, 'CompleteProfile'],
  ['a visitor without a password', { user: { ...complete, hasPassword: false } }, 'PasswordScreen'],
])('opens for %s where they belong', async (_, session, route) => {
  await show(session);
  expect(getCurrentRouteName()).toBe(route);
});

it('restores the session once, and shows no navigation meanwhile', async () => {
  loadStoredAuth.mockClear();
  await show({ isLoading: true });
  expect(screen.getByText('Loading...')).toBeTruthy();
  expect(navigationRef.isReady()).toBe(false);
  navigate('Home');
  store = { user: complete };
  await screen.rerender(app());
  expect(getCurrentRouteName()).toBe('HomeScreen');
  expect(loadStoredAuth).toHaveBeenCalledTimes(1);
});

it('clears the screens of a session that ended by itself', async () => {
  await show({ user: complete });
  await act(async () => navigate('TermsConditions'));
  store = {};
  await screen.rerender(app());
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['Auth']);
});

it('reaches tabs and main screens from anywhere, and opens nothing twice', async () => {
  await show({ user: complete });
  await act(async () => navigate('Wallet', { initialTab: 'bookings' }));
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'Wallet',
    params: { initialTab: 'bookings' },
  });
  await act(async () => navigate('VoucherDetail', { voucher: {} }));
  await act(async () => navigate('TermsConditions'));
  await act(async () => navigate('RSVPBookings', { inviteId: '7' }));
  expect(getCurrentRouteName()).toBe('RSVPBookings');
  await act(async () => navigate('Wallet', {}));
  expect(getCurrentRouteName()).toBe('Wallet');
  expect(navigationRef.getRootState()?.routes).toHaveLength(1);
});

it('renews the token on a return to the foreground', async () => {
  const refresh = jest.spyOn(apiClient, 'refreshTokensIfNeeded').mockResolvedValue();
  const listeners: ((state: AppStateStatus) => void)[] = [];
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener as (state: AppStateStatus) => void);
    return { remove: () => {} };
  });
  await show({ isLoading: true });
  const change = (state: AppStateStatus) => listeners.forEach((listener) => listener(state));
  change('inactive');
  expect(refresh).not.toHaveBeenCalled();
  change('active');
  expect(refresh).toHaveBeenCalledTimes(1);
});
