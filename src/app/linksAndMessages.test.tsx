import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Linking } from 'react-native';

import { RootNavigator } from '../navigation/RootNavigator';
import type { RouteName, ScreenProps } from '../routing/appRoutes';
import { navigate, navigationRef } from '../routing/navigationRef';
import { EMPTY_APP_BRANDING } from '../services/content/edition/appBranding';
import { sanityService } from '../services/content/sanityService';
import { dubDeepLinkService } from '../services/links/dubDeepLinkService';
import { clearPendingHandoffKeys } from '../services/session/authData';
import { type Handoff, keepHandoff, readHandoffs } from '../services/session/handoffs';
import { AuthProvider, type AuthStore, useAuthStore } from '../stores/AuthStore';
import { MEI, TestProviders } from '../testing/renderScreen';
import { handleNotificationNavigation } from './notificationTaps';

/** Simulates the phone's links: it keeps the newest one, and reports each to the listeners. */
const mockPhone = {
  link: null as string | null,
  listeners: new Set<(event: { url: string }) => void>(),
};
jest.mock('../platform/incomingLinks', () => jest.requireActual('../platform/incomingLinks'));
const mockWatchLinks = (_: string, listener: (event: { url: string }) => void) => {
  mockPhone.listeners.add(listener);
  return { remove: () => mockPhone.listeners.delete(listener) };
};
jest.mock('expo-linking', () => ({
  getLinkingURL: () => mockPhone.link,
  clearInitialURL: () => (mockPhone.link = null),
  addEventListener: (...watch: Parameters<typeof mockWatchLinks>) => mockWatchLinks(...watch),
}));
jest.mock('../stores/sessionRestore', () => ({ restoreSession: async () => undefined }));
jest.mock('../navigation/OfflineCodes', () => ({ OfflineCodes: () => null }));
jest.mock('../navigation/useClaimPrompts', () => ({ useClaimPrompts: () => undefined }));

const mockGotParams = jest.fn();
jest.mock('../navigation/screens', () => {
  const { ROUTE_NAVIGATORS } = jest.requireActual('../routing/routeNavigators');
  const { guardScreen } = jest.requireActual('../navigation/guardScreen');
  const navigators = Object.values(ROUTE_NAVIGATORS);
  const Screen = ({ route: { name, params } }: ScreenProps<RouteName>) => {
    const { useEffect: useMountEffect } = jest.requireActual<typeof import('react')>('react');
    useMountEffect(() => void mockGotParams(name, params), [name, params]);
    if (name === 'VoucherDetail' || Object.values(params ?? {}).includes('gone')) {
      throw new Error('No record');
    }
    return null;
  };
  return {
    componentOf: () => () => Screen,
    screensOf: (navigator: string) =>
      Object.keys(ROUTE_NAVIGATORS)
        .filter((name) => ROUTE_NAVIGATORS[name] === navigator && !navigators.includes(name))
        .map((name) => ({ name, getComponent: () => Screen, layout: guardScreen })),
  };
});

const SHORT = 'https://go.veltrim.example/abc';
const [SESSION, OTHER] = ['1', '2'].map((digit) => digit.repeat(36)) as [string, string];

let session: AuthStore;
function Root() {
  const store = useAuthStore();
  useEffect(() => {
    session = store;
  });
  return <RootNavigator />;
}

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
/** Two steps, since an effect's timer only starts after the render. */
const settle = async () => {
  await pass(0);
  await pass(500);
};
const change = async (how: () => unknown) => {
  await act(async () => void how());
  await settle();
};
const start = () =>
  render(
    <TestProviders providers={[AuthProvider]}>
      <Root />
    </TestProviders>,
  );
const signIn = () => change(() => [session.setUser(MEI), session.setLoading(false)]);
const arrive = (url: string) =>
  change(() => {
    mockPhone.link = url;
    mockPhone.listeners.forEach((listener) => listener({ url }));
  });
const leadTo = (destination: string) =>
  jest.spyOn(dubDeepLinkService, 'trackDeepLinkOpen').mockResolvedValue(destination);
const shown = () => {
  const route = navigationRef.getCurrentRoute();
  return [route?.name, route?.params];
};

let errors: jest.SpyInstance;
beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  errors = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  mockGotParams.mockClear();
  mockPhone.link = null;
  // React Navigation watches the links itself.
  jest.spyOn(Linking, 'addEventListener').mockImplementation(mockWatchLinks as never);
  await clearPendingHandoffKeys();
  jest.spyOn(sanityService, 'getAppBranding').mockResolvedValue(EMPTY_APP_BRANDING);
  await start();
});
afterEach(() => jest.restoreAllMocks());

describe('a short link', () => {
  it.each([
    ['/tickets/claim/aB12-x', 'TicketClaim', { token: 'aB12' }],
    [`/pricing/session/${SESSION}`, 'PricingUnderstanding', { sessionId: SESSION }],
    [
      `/pricing/session/${SESSION}?invitationId=${OTHER}`,
      'PricingUnderstanding',
      { sessionId: SESSION, invitationId: OTHER },
    ],
    [
      `/pricing/session/${SESSION}?a=1&purchaseRightId=${OTHER}`,
      'PricingPurchaseOrder',
      { sessionId: SESSION, purchaseRightId: OTHER },
    ],
    [`/pricing/session/${SESSION.slice(1)}`, 'HomeScreen', undefined],
  ])('to %s waits for a complete profile', async (path, name, params) => {
    leadTo(`https://fair.example${path}`);
    await change(() => session.setLoading(false));
    await arrive(SHORT);
    await change(() => session.setUser({ ...MEI, hasCompletedSelfie: false }));
    expect(navigationRef.getRootState()?.routes.map((route) => route.name)).toEqual(['Auth']);

    await signIn();
    expect(shown()).toEqual([name, params]);
    expect(session.intendedUrl).toBeNull();
  });

  it('that can’t be resolved is read as it stands', async () => {
    leadTo('').mockRejectedValue(new Error('broken'));
    await signIn();
    await arrive(`${SHORT}?to=/tickets/claim/ff`);
    expect(shown()).toEqual(['TicketClaim', { token: 'ff' }]);
    expect(errors.mock.calls[0][0]).toBe('❌ [RootNavigator] handleDubDeepLink() ERROR:');
  });
});

it.each([SHORT, 'roruvuveva://food-booths?booth=b+1'])(
  '%s opens a booth as a guest',
  async (link) => {
    leadTo('https://fair.example/food-booths/?booth=b%201');
    await change(() => session.setLoading(false));
    await arrive(link);
    expect(session.isGuest).toBe(true);
    expect(shown()).toEqual(['FoodBoothsEntry', { booth: 'b 1' }]);
  },
);

it('gives its screen the same link again', async () => {
  await change(() => session.setLoading(false));
  await arrive('roruvuveva://auth/verify?token=1&email=ann@fair.example');
  await arrive('roruvuveva://auth/verify?token=1&email=ann@fair.example');
  expect(mockGotParams.mock.calls.filter(([name]) => name === 'VerifyEmail')).toHaveLength(2);
});

it('follows an intended claim only with the claim flag', async () => {
  await signIn();
  await change(() => session.setIntendedUrl('/tickets/claim/ab'));
  expect(shown()[0]).toBe('HomeScreen');
  await change(() => session.setIntendedUrl('/tickets/transfer-accept/g1?from=mail'));
  expect(shown()).toEqual(['TicketClaim', { ticketGuid: 'g1' }]);
  await change(() => session.setIntendedUrl('/tickets/transfer-accept/g2'));
  expect(shown()).toEqual(['TicketClaim', { ticketGuid: 'g2' }]);
});

it('keeps an intended claim whose screen fails to open', async () => {
  await signIn();
  jest.spyOn(navigationRef, 'dispatch').mockImplementation(() => {
    throw new Error('busy');
  });
  await change(() => session.setIntendedUrl('/tickets/transfer-accept/g1'));
  expect(errors.mock.calls[0][0]).toBe('❌ [RootNavigator] Failed to navigate to TicketClaim:');
  expect(session.intendedUrl).not.toBeNull();
});

describe('a link that comes while there is no navigation', () => {
  it.each([
    ['roruvuveva://rsvp/invite/3', 'RSVPInvite'],
    [SHORT, 'TicketClaim'],
  ])('is opened once: %s', async (link, name) => {
    leadTo('https://fair.example/tickets/claim/ab');
    await signIn();
    await change(() => session.setLoading(true));
    await arrive(link);
    await change(() => session.setLoading(false));
    expect(shown()[0]).toBe(name);

    // Mounts the app again, as "Try Again" does, or Android when it recreates the activity.
    await screen.unmount();
    await start();
    await signIn();
    expect(shown()[0]).toBe('HomeScreen');
  });

  it('leads to the sign-in if its screen crashes', async () => {
    await change(() => session.setLoading(true));
    await arrive('roruvuveva://auth/verify?token=gone&email=ann@fair.example');
    await change(() => session.setLoading(false));
    expect(shown()[0]).toBe('SplashLogo');
  });

  it('is not one that was followed before', async () => {
    await signIn();
    await arrive('roruvuveva://rsvp/invite/3');
    await change(() => session.setLoading(true));
    await change(() => session.setLoading(false));
    expect(shown()[0]).toBe('HomeScreen');
  });
});

describe.each<[Handoff, string]>([
  [{ kind: 'claim', token: 'ab12' }, 'TicketClaim'],
  [{ kind: 'pricingSession', sessionId: 's1', invitationId: 'i1' }, 'PricingUnderstanding'],
  [{ kind: 'purchaseOrder', sessionId: 's1', purchaseRightId: 'p1' }, 'PricingPurchaseOrder'],
])('the hand-off %j', (handoff, name) => {
  const { kind: _kind, ...params } = handoff;

  it.each(['before', 'after'])('opens once, when it is kept %s the sign-in', async (when) => {
    if (when === 'after') await signIn();
    await change(() => keepHandoff(handoff));
    await signIn();
    expect(mockGotParams.mock.calls.filter(([route]) => route === name)).toEqual([[name, params]]);
    expect([await readHandoffs(), session.intendedUrl]).toEqual([[], null]);
  });
});

describe('a tapped message', () => {
  const tap = (data: object) => change(() => handleNotificationNavigation(data));

  it.each([
    [{ screen: 'RSVPBookings', params: '{"inviteId":"9"}' }, 'RSVPBookings', { inviteId: '9' }],
    [{ screen: 'RSVPBookings', params: '{"inviteId' }, 'RSVPBookings', {}],
    [{ screen: 'FAQ', params: { state: {}, title: 'Pay here' } }, 'FAQ', {}],
    [{ screen: 'MainTabs', params: { screen: 'Home', params: { screen: 'FAQ' } } }, 'FAQ', {}],
    [
      { screen: 'Wallet', params: { initialTab: 'bookings' } },
      'Wallet',
      { initialTab: 'bookings', tabRequestedAt: expect.any(Number) },
    ],
    [
      { screen: 'FAQ', notificationType: 'ticket-transfer-offer', ticketGuid: 'g1' },
      'TicketClaim',
      { ticketGuid: 'g1' },
    ],
    [{ screen: 'constructor' }, 'Language', undefined],
    [{ screen: 'SignInSignUp' }, 'Language', undefined],
    [{ params: '{}' }, 'Language', undefined],
    // The visitor would book one event under the name and at the place of another.
    [
      {
        screen: 'SlotSelection',
        params: { bookingId: 24, eventTitle: 'Gala', eventLocation: 'A' },
      },
      'SlotSelection',
      { bookingId: '24' },
    ],
    // What only the app may open: an order, a new password, a notice, a receipt, the end of a turn
    // to buy, and the products behind a collection's QR code.
    [{ screen: 'DiscoverCart', params: { purchase: { id: 'p1' } } }, 'Language', undefined],
    [{ screen: 'ProfileResetSetPassword', params: { user: MEI } }, 'Language', undefined],
    [{ screen: 'NotificationDetail', params: { notification: {} } }, 'Language', undefined],
    [{ screen: 'Main', params: { screen: 'PayByPointsReceipt' } }, 'Language', undefined],
    [{ screen: 'PricingExpired' }, 'Language', undefined],
    [{ screen: 'PricingSessionStatus', params: { status: 'cancelled' } }, 'Language', undefined],
    [{ screen: 'ShopProductList', params: { collectionHandle: 'galley' } }, 'Language', undefined],
    [
      { screen: 'Main', params: { state: { routes: [{ name: 'DiscoverCart' }] } } },
      'Language',
      undefined,
    ],
    // These screens throw during their render.
    [
      { screen: 'Main', params: { screen: 'CharityVote', params: { sessionId: 'gone' } } },
      'Language',
      undefined,
    ],
    [{ screen: 'CharityVote', params: { sessionId: 'gone' } }, 'Language', undefined],
    [{ screen: 'Wallet', params: { initialTab: 'gone' } }, 'HomeScreen', undefined],
  ])('%j ends on %s', async (data, name, params) => {
    await signIn();
    await change(() => navigate('Language'));
    await tap(data);
    expect(shown()).toEqual([name, params]);
    expect(session.isAuthenticated).toBe(true);
  });

  it.each(['menu-button', 'tab-actions'])('closes the menu of the %s', async (button) => {
    const isOpen = () => screen.queryByRole('button', { name: 'Close' }) !== null;
    await signIn();
    await change(() => fireEvent.press(screen.getByTestId(button)));
    expect(isOpen()).toBe(true);
    await tap({ screen: 'FAQ' });
    expect(isOpen()).toBe(false);
  });

  it('counts once within five seconds', async () => {
    const data = { screen: 'Language', notificationId: 'n1' };
    await signIn();
    await tap(data);
    await change(() => navigationRef.goBack());
    await tap(data);
    expect(shown()[0]).toBe('HomeScreen');
    await pass(5000);
    await tap(data);
    expect(shown()[0]).toBe('Language');
  });

  it('doesn’t hide the failure of a screen that was opened otherwise', async () => {
    await signIn();
    await change(() => navigate('VoucherDetail' as 'Home'));
    expect(screen.getByText('Oops! Something went wrong')).toBeTruthy();
  });
});
