import AsyncStorage from '@react-native-async-storage/async-storage';
import { focusManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';

import { queryClient } from '../../config/queryClient';
import { i18n } from '../../i18n/i18n';
import * as navigation from '../../routing/navigationRef';
import { EMPTY_APP_BRANDING } from '../../services/content/edition/appBranding';
import type { CmsEvent } from '../../services/content/edition/eventRecord';
import { sanityService } from '../../services/content/sanityService';
import type { DiscoverFeedItem } from '../../services/discover/discoverFeed';
import { discoverService } from '../../services/discover/discoverService';
import type { CatalogueEvent } from '../../services/events/catalogueEvent';
import { eventsService } from '../../services/events/eventsService';
import { cookieConsentService } from '../../services/user/cookieConsentService';
import { userService } from '../../services/user/userService';
import { votingService, type VotingSummary } from '../../services/wallet/votingService';
import { walletService } from '../../services/wallet/walletService';
import { TopUpCartProvider } from '../../stores/TopUpCartStore';
import { MEI, renderScreen } from '../../testing/renderScreen';
import { HomeScreen } from './HomeScreen';

const MARK = '@user_cookie_consent';
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000 + 60_000).toISOString();
const EVENT = { _id: 'tide', bookingId: 24, startDate: inDays(120) } as CmsEvent;
const OPEN_VOTE: VotingSummary = {
  session: { status: 'open' },
  choices: [{ choice_id: 'c1', label: 'Harbour Pantry', external_ref: 'pantry' }],
  has_voted: false,
  my_votes: [],
  wallet: { totals: [{ leftover_balance: 2000 }] },
};

const catalogue = jest.spyOn(eventsService, 'getEventById');
const registration = jest.spyOn(userService, 'getRegistrationData');
const update = jest.spyOn(userService, 'updateRegistrationData');
const getCards = jest.spyOn(walletService, 'getCards');
const summary = jest.spyOn(votingService, 'getSummary');

const providers = [TopUpCartProvider];
const openAsMei = () =>
  renderScreen(<HomeScreen />, { user: { ...MEI, _sfId: 'sf-mei' }, providers });
const openAsGuest = () =>
  renderScreen(<HomeScreen />, { user: null, session: { isGuest: true }, providers });
const isMarked = () => waitFor(async () => expect(await AsyncStorage.getItem(MARK)).toBe('true'));

beforeEach(async () => {
  jest.clearAllMocks();
  await AsyncStorage.clear();
  await cookieConsentService.clearPendingConsent();
  jest.spyOn(sanityService, 'getActiveEvent').mockResolvedValue(EVENT);
  jest.spyOn(sanityService, 'getAllContentPillarsComplete').mockResolvedValue([]);
  jest.spyOn(sanityService, 'getAppBranding').mockResolvedValue(EMPTY_APP_BRANDING);
  jest.spyOn(sanityService, 'getAppConfig').mockResolvedValue(null);
  jest.spyOn(sanityService, 'getMainEventId').mockResolvedValue('tide');
  jest.spyOn(sanityService, 'getCharities').mockResolvedValue([]);
  jest.spyOn(discoverService, 'getDiscoverFeed').mockResolvedValue([]);
  jest
    .spyOn(votingService, 'getActiveSessions')
    .mockResolvedValue({ sessions: [{ session_id: 'vote' }] });
  catalogue.mockResolvedValue({} as CatalogueEvent);
  registration.mockResolvedValue({});
  update.mockResolvedValue();
  getCards.mockResolvedValue({ cards: [] } as never);
  summary.mockResolvedValue(OPEN_VOTE);
});

describe('the question about cookies', () => {
  test('is not asked if the visitor has answered on another device, even with no', async () => {
    registration.mockResolvedValue({ cookieConsent: false });
    await openAsMei();
    await isMarked();
    await screen.findByTestId('home-screen');
    expect(screen.queryByTestId('cookie-consent')).toBeNull();
  });

  test('stores an answer that could not be sent, for this contact only', async () => {
    jest.spyOn(console, 'error').mockImplementationOnce(() => undefined);
    registration.mockRejectedValue(new Error('Network Error'));
    update.mockRejectedValue(new Error('Network Error'));
    await openAsMei();
    await fireEvent.press(await screen.findByTestId('cookie-reject-button'));
    await isMarked();
    expect(await cookieConsentService.readPendingConsent('sf-ken')).toBeNull();
    expect(await cookieConsentService.readPendingConsent('sf-mei')).toMatchObject({
      accepted: false,
    });
  });

  test('stores a guest’s answer for the next sign-in, and sends no request', async () => {
    await openAsGuest();
    await fireEvent.press(await screen.findByTestId('cookie-agree-button'));
    await isMarked();
    expect(await cookieConsentService.readPendingConsent('sf-ken')).toMatchObject({
      accepted: true,
    });
    for (const call of [registration, update, getCards, summary])
      expect(call).not.toHaveBeenCalled();
  });
});

test.each([
  ['the catalogue’s start', inDays(7), '7'],
  ['the CMS’s date where the catalogue has none', undefined, '120'],
])('counts down to %s', async (_, startDate, days) => {
  catalogue.mockResolvedValue({ startDate } as CatalogueEvent);
  await openAsGuest();
  await waitFor(() => expect(catalogue).toHaveBeenCalledWith('24'));
  expect(await screen.findByText(days)).toBeTruthy();
});

const card = (voucher_id: string) => ({ voucher_id, cached_balance: 15_500, currency: 'HKD' });

test('rounds each card down before it adds them up', async () => {
  getCards.mockResolvedValue({ cards: [card('a'), card('b')] } as never);
  catalogue.mockResolvedValue({ startDate: inDays(-1) } as CatalogueEvent);
  await openAsMei();
  await screen.findByText('Across 2 Tickets');
  expect(within(screen.getByTestId('points-home-pay')).getByText('14')).toBeTruthy();
});

test.each([
  ['–', undefined],
  ['0', { cards: [] }],
])('shows %s points after the answer %j', async (shown, answer) => {
  if (answer) getCards.mockResolvedValue(answer as never);
  else getCards.mockRejectedValue(new Error('Network Error'));
  await openAsMei();
  await waitFor(() => expect(getCards).toHaveBeenCalled());
  expect(await within(screen.getByTestId('points-home-pay')).findByText(shown)).toBeTruthy();
});

test('pull to refresh loads the balance of an event that was unknown at the start', async () => {
  getCards.mockResolvedValue({ cards: [card('a')] } as never);
  jest.spyOn(sanityService, 'getActiveEvent').mockResolvedValue(null);
  await openAsMei();
  const home = await screen.findByTestId('home-screen');
  expect(getCards).not.toHaveBeenCalled();

  jest.spyOn(sanityService, 'getActiveEvent').mockResolvedValue(EVENT);
  await act(() => home.props.refreshControl.props.onRefresh());
  expect(await screen.findByText('Across 1 Ticket')).toBeTruthy();
});

test('a return to the app loads again what is old or may have failed', async () => {
  const pillars = jest.spyOn(sanityService, 'getAllContentPillarsComplete');
  const feed = jest.spyOn(discoverService, 'getDiscoverFeed');
  const returnAt = async (time: number) => {
    // Only the clock goes on, since timers stand still while a phone sleeps.
    const clock = jest.spyOn(Date, 'now').mockReturnValue(time);
    await act(async () => focusManager.onFocus());
    clock.mockRestore();
    return [pillars.mock.calls.length, feed.mock.calls.length];
  };
  await openAsGuest();
  await screen.findByTestId('home-screen');
  feed.mockResolvedValue([{ _id: 'tide' } as DiscoverFeedItem]);
  expect(await returnAt(Date.now() + 60_000)).toEqual([1, 2]);
  expect(await returnAt(Date.now() + 20 * 60_000)).toEqual([2, 2]);
  expect(await returnAt(Date.now() + 8 * 3_600_000)).toEqual([3, 3]);
});

test.each<[string, Partial<VotingSummary>, RegExp | null]>([
  ['invites while it is open', {}, /Donate Now/],
  ['is hidden without leftover points', { wallet: { totals: [] } }, null],
  ['is hidden once it is closed', { session: { status: 'closed' } }, null],
  [
    'names the choice, even after it has closed',
    { session: { status: 'closed' }, has_voted: true, my_votes: [{ selections: ['c1'] }] },
    /Your Vote is Harbour Pantry\./,
  ],
])('the charity vote %s', async (_, changes, words) => {
  summary.mockResolvedValue({ ...OPEN_VOTE, ...changes });
  await openAsMei();
  await waitFor(() =>
    expect(queryClient.getQueryData(['votingSummary', 'vote', 'sf-mei'])).toBeDefined(),
  );
  await act(() => new Promise((done) => setTimeout(done)));
  if (words) expect(screen.getByTestId('charity-home-card')).toHaveTextContent(words);
  else expect(screen.queryByTestId('charity-home-card')).toBeNull();
});

test('an event without a footer gets the built-in one, with its copyright line', async () => {
  await openAsGuest();
  await screen.findByText(i18n.t('homeScreen.footer.copyright'));
  expect(screen.getByRole('link', { name: 'Cookies Policy' })).toBeTruthy();
  expect(screen.queryByRole('link', { name: 'Partners' })).toBeNull();
});

test.each([
  ['My Wishlist', ['WishlistLanding']],
  ['My Favourites', ['MyFavourites']],
  ['Top Up', ['TopUpList', { mode: 'points' }]],
  ['Add On / Upgrade Ticket', ['TopUpList', undefined]],
  ['Learn More', ['PrivacyPolicy', { documentType: 'cookies' }]],
  ['Cookies Policy', ['PrivacyPolicy', { documentType: 'cookies', title: 'Cookies Policy' }]],
  ['Terms of Use', ['TermsConditions', { documentType: 'general', title: 'Terms of Use' }]],
])('a guest’s tap on "%s" opens its screen', async (words, route) => {
  const navigate = jest.spyOn(navigation, 'navigate').mockReturnValue();
  await openAsGuest();
  await fireEvent.press(await screen.findByText(words));
  expect(navigate.mock.calls).toEqual([route]);
});
