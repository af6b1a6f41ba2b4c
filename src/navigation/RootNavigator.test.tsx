import { act, render, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { showAppAlert } from '../components/dialogs/AppAlert';
import { queryClient } from '../config/queryClient';
import { QUERY_KEYS } from '../config/queryKeys';
import { getWaitingLink, clearWaitingLink } from '../platform/incomingLinks';
import type { RouteName, ScreenProps } from '../routing/appRoutes';
import {
  getCurrentRouteName,
  navigate,
  navigationRef,
  openWallet,
  resetRoot,
} from '../routing/navigationRef';
import { apiClient } from '../services/api/apiClient';
import { isAutoclaimModalVisible, showAutoclaimModal } from '../services/claim/autoclaimPresenter';
import { EMPTY_APP_BRANDING } from '../services/content/edition/appBranding';
import type { SessionUser } from '../services/session/sessionUser';
import { stateRegistry } from '../services/session/stateRegistry';
import type { AuthStore } from '../stores/AuthStore';
import { TestProviders } from '../testing/renderScreen';
import { RootNavigator } from './RootNavigator';

// These tests cover navigation only, so every screen is empty.
jest.mock('./screens', () => {
  const { ROUTE_NAVIGATORS } = jest.requireActual('../routing/routeNavigators');
  const navigators = Object.values(ROUTE_NAVIGATORS);
  const Screen = ({ navigation, route }: ScreenProps<RouteName>) => {
    const { useEffect } = jest.requireActual<typeof import('react')>('react');
    mockRender(route.name, navigation.canGoBack());
    useEffect(
      () => navigation.addListener('beforeRemove', (event) => mockOnRemove(route.name, event)),
      [navigation, route.name],
    );
    return null;
  };
  return {
    componentOf: () => () => Screen,
    screensOf: (navigator: string) =>
      Object.keys(ROUTE_NAVIGATORS)
        .filter((name) => ROUTE_NAVIGATORS[name] === navigator && !navigators.includes(name))
        .map((name) => ({ name, getComponent: () => Screen })),
  };
});
const mockRender = jest.fn();
const mockOnRemove = jest.fn((_name: string, _event: { preventDefault(): void }) => {});

const complete: SessionUser = {
  id: '1',
  email: 'mei@fair.example',
  firstName: 'Mei',
  lastName: 'Lam',
};
const loadStoredAuth = jest.fn(async () => {});

let store: Partial<AuthStore>;
const app = () => (
  <TestProviders user={store.user ?? null} session={{ loadStoredAuth, ...store }}>
    <RootNavigator />
  </TestProviders>
);
const show = async (session: typeof store) => {
  store = session;
  return render(app());
};

beforeEach(() => queryClient.setQueryData(QUERY_KEYS.appBranding, EMPTY_APP_BRANDING));

it.each([
  ['a signed-out visitor', {}, 'SplashLogo'],
  ['a guest', { isGuest: true }, 'HomeScreen'],
  ['a complete visitor', { user: complete }, 'HomeScreen'],
  ['a visitor without a name', { user: { ...complete, lastName: 'N/A' } }, 'CompleteProfile'],
  ['a visitor without a password', { user: { ...complete, hasPassword: false } }, 'PasswordScreen'],
])('starts for %s on the right screen', async (_, session, route) => {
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

it('removes the screens of an expired session', async () => {
  await show({ user: complete });
  await act(async () => navigate('TermsConditions'));
  store = {};
  await screen.rerender(app());
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['Auth']);
});

it('keeps working when Android recreates the activity', async () => {
  const former = await show({ user: complete });
  const stores = stateRegistry.getRegisteredStores();
  // The new tree mounts before the old one unmounts.
  await show({ user: complete });
  await former.unmount();

  expect(stateRegistry.getRegisteredStores()).toEqual(stores);
  expect(getCurrentRouteName()).toBe('HomeScreen');
  await act(() => showAppAlert('Payment failed'));
  expect(screen.getByText('Payment failed')).toBeTruthy();
  await act(() => showAutoclaimModal({}));
  expect(isAutoclaimModalVisible()).toBe(true);
});

interface State {
  index?: number;
  type?: string;
  routes: { name: string; state?: State }[];
}

/** The screens on the stacks by name, from bottom to top; of the tabs only the selected one. */
const openScreens = (state: State | undefined = navigationRef.getRootState()): string[] =>
  (state?.routes ?? [])
    .filter((_, index) => state?.type !== 'tab' || index === state.index)
    .flatMap((route) => (route.state ? openScreens(route.state) : [route.name]));
const go = (name: RouteName) => act(async () => navigate(name as 'Home'));

it.each<[RouteName[], string]>([
  [['Wallet', 'ScanVendorQr', 'FoodBoothsEntry'], 'HomeScreen FoodBoothsEntry'],
  [['TermsConditions', 'DiscoverEvents'], 'HomeScreen DiscoverEvents'],
  [['Wallet', 'PointsHistory', 'PricingSuccess', 'MainTabs'], 'Wallet'],
  [
    ['DiscoverEvents', 'DiscoverDetail', 'TermsConditions', 'DiscoverEvents'],
    'HomeScreen DiscoverEvents',
  ],
  [
    ['MyFavourites', 'ScanMock', 'WishlistSummary'],
    'HomeScreen MyFavourites ScanMock WishlistSummary',
  ],
  [['Shop', 'ScanMock', 'ShopCollections'], 'HomeScreen ShopCollections'],
  [['FAQ', 'SignInSignUp'], 'HomeScreen FAQ'],
])('navigating to %j leaves on the stack: %s', async (way, open) => {
  await show({ user: complete });
  for (const name of way) await go(name);
  expect(openScreens().join(' ')).toBe(open);
});

it('lets a screen know at once that there is a way back', async () => {
  await show({ user: complete });
  await go('ShopCollections');
  expect(mockRender.mock.calls.find(([name]) => name === 'ShopCollections')).toContain(true);
});

it('does not navigate if one of the screens to be closed prevents it', async () => {
  await show({ user: complete });
  await go('DiscoverCart');
  mockOnRemove.mockImplementationOnce((_, event) => event.preventDefault());
  await go('Wallet');
  expect(openScreens()).toEqual(['HomeScreen', 'DiscoverCart']);

  await act(async () => openWallet('bookings'));
  expect(openScreens()).toEqual(['Wallet']);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({
    initialTab: 'bookings',
    tabRequestedAt: expect.any(Number),
  });
});

it.each<[RouteName, string]>([
  ['Wallet', 'Wallet'],
  ['DiscoverEvents', 'HomeScreen DiscoverEvents'],
  ['PricingExpired', 'HomeScreen PricingExpired'],
])('resets the stack to %s', async (name, open) => {
  await show({ user: complete });
  await go('Language');
  await go('PricingSuccess');
  await act(async () => resetRoot(name as 'Home'));
  expect(openScreens().join(' ')).toBe(open);
});

it.each([
  ['tickets/claim/ab12', {}, 'SplashLogo TicketClaim'],
  ['tickets/claim/ab12', { user: complete }, 'HomeScreen TicketClaim'],
  ['charity-vote', { user: complete }, 'HomeScreen CharityVote'],
  ['charity-vote', {}, 'SplashLogo'],
  ['profile/reset/verify?token=1', { user: complete }, 'HomeScreen ProfileResetVerify'],
])(
  'the visitor can leave the screen when the link %s starts the app',
  async (link, session, open) => {
    jest.mocked(getWaitingLink).mockReturnValueOnce(`roruvuveva://${link}`);
    await show(session);
    expect(openScreens().join(' ')).toBe(open);
  },
);

it('keeps a link that arrives while the session loads, and opens it once', async () => {
  const waiting = jest.mocked(getWaitingLink);
  jest.mocked(clearWaitingLink).mockImplementation(() => void waiting.mockReturnValue(null));
  const restart = async (meanwhile?: () => void) => {
    store = { user: complete, isLoading: true };
    await screen.rerender(app());
    meanwhile?.();
    store = { user: complete };
    await screen.rerender(app());
    return openScreens().join(' ');
  };
  await show({ user: complete });
  expect(await restart(() => waiting.mockReturnValue('roruvuveva://charity-vote'))).toBe(
    'HomeScreen CharityVote',
  );
  expect(await restart()).toBe('HomeScreen');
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
