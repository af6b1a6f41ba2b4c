import { useNavigation } from '@react-navigation/native';
import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Text } from 'react-native';

import { queryClient } from '../../config/queryClient';
import * as navigationRef from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { sanityService } from '../../services/content/sanityService';
import { normalizeWalletCard, walletCardToVoucher } from '../../services/wallet/pointsCards';
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../testing/fakeCms';
import { renderScreen } from '../../testing/renderScreen';
import { PayByPointsScreen } from './points/PayByPointsScreen';
import { PointsHistoryScreen } from './points/PointsHistoryScreen';
import { ScanVendorQrScreen, TriggerCodeScanScreen } from './points/scanScreens';
import { CharityVoteScreen } from './vote/CharityVoteScreen';
import { MonetaryVoucherDetailScreen } from './vouchers/MonetaryVoucherDetailScreen';
import { WalletScreen } from './WalletScreen';

startAfresh();
beforeEach(() => void fakeCms([]));

/** Answers each request with the data of the first key that its path contains. */
const backEnd = (data: Record<string, unknown>, otherwise?: FakeAnswer) =>
  answerWith(apiClient, ({ url }) => {
    const name = Object.keys(data).find((part) => url.includes(part));
    return name === undefined ? otherwise : { body: { success: true, data: data[name] } };
  });

function open(component: (props: never) => unknown, params: object) {
  const Screen = component as ComponentType<{ route: object }>;
  return renderScreen(<Screen route={{ params }} />, { params });
}

const button = (name: string | RegExp) => screen.getByRole('button', { name });
const card = (fields: object) =>
  normalizeWalletCard({ voucher_id: 'card', cached_balance: 5000, ...fields });

test('a wallet tab that is requested again opens only with a new `tabRequestedAt`', async () => {
  backEnd({
    '/vouchers/my': [
      { voucher_id: 'open', status: 'UNUSED' },
      { voucher_id: 'over', status: 'UNUSED', expiration_date: '2020-01-01' },
    ],
  });
  function WithRequests() {
    const navigation = useNavigation<{ setParams: (params: object) => void }>();
    return (
      <>
        <WalletScreen />
        <Text onPress={navigation.setParams as never}>Ask</Text>
      </>
    );
  }
  const ask = (params: object) => fireEvent(screen.getByText('Ask'), 'press', params);
  await renderScreen(<WithRequests />, { params: { initialTab: 'benefits' } });
  expect(await screen.findByRole('tab', { name: 'My Benefits (1)' })).toBeSelected();
  expect(screen.getByRole('tab', { name: '(1) Expired' })).toBeOnTheScreen();
  expect(screen.queryByText(/Use before/)).toBeNull();

  await fireEvent.press(screen.getByRole('tab', { name: 'My Tickets' }));
  await ask({ initialTab: 'benefits' });
  await ask({ initialTab: 'history' });
  expect(screen.getByRole('tab', { name: 'My Tickets' })).toBeSelected();
  await ask({ initialTab: 'benefits', tabRequestedAt: 1 });
  expect(screen.getByRole('tab', { name: /My Benefits/ })).toBeSelected();
});

const openBenefits = () => renderScreen(<WalletScreen />, { params: { initialTab: 'benefits' } });
const cmsHas = (event: object | null) =>
  jest.spyOn(sanityService, 'getActiveEvent').mockResolvedValue(event as never);

test.each([
  ['while the back end fails', { bookingId: 24 }, []],
  ['while the CMS fails', null, []],
  ['beside a used voucher', { bookingId: 24 }, [{ voucher_id: 'used', status: 'REDEEMED' }]],
])('points that can’t be loaded don’t read as none %s', async (_case, event, vouchers) => {
  jest.spyOn(console, 'error').mockImplementation();
  cmsHas(event);
  backEnd({ '/vouchers/my': vouchers });
  await openBenefits();
  expect(await screen.findByText('Failed to load benefits')).toBeOnTheScreen();

  cmsHas({ bookingId: 24 });
  backEnd({ '/vouchers/my': vouchers, '/wallet/cards': { cards: [card({ display: 'Lunch' })] } });
  await fireEvent.press(button('Try Again'));
  expect(await screen.findByText('Lunch')).toBeOnTheScreen();
});

test('a points history doesn’t read as empty while the CMS fails', async () => {
  cmsHas(null);
  backEnd({ history: { items: [], meta: { page: 1, pages: 1 } } });
  await renderScreen(<PointsHistoryScreen />);
  expect(await screen.findByText(/^Couldn’t load/)).toBeOnTheScreen();

  cmsHas({ bookingId: 24 });
  await act(() => queryClient.invalidateQueries());
  expect(await screen.findByText('No TAVO Tokens activity yet.')).toBeOnTheScreen();
});

test('a visitor without benefits reads so, also after a refresh that fails', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  cmsHas({ bookingId: 24 });
  backEnd({ '/vouchers/my': [], '/wallet/cards': { cards: [] } });
  await openBenefits();
  await screen.findByText('No vouchers yet');
  const sent = backEnd({});
  await act(() => queryClient.invalidateQueries());
  expect(sent).not.toEqual([]);
  expect(screen.getByText('No vouchers yet')).toBeOnTheScreen();
});

test('tickets and vouchers are fetched again when the network is back', async () => {
  const sent = backEnd({ '/vouchers/my': [], '/user-events': [] });
  await renderScreen(<WalletScreen />, { params: { initialTab: 'benefits' } });
  await screen.findByTestId('wallet-redeem');
  const requests = () =>
    ['/api/vouchers/my', '/api/tickets/user-events'].map(
      (list) => sent.filter(({ url }) => url === list).length,
    );
  await waitFor(() => expect(requests()).toEqual([1, 1]));
  await act(async () => [false, true].forEach((isOnline) => onlineManager.setOnline(isOnline)));
  await waitFor(() => expect(requests()).toEqual([2, 2]));
});

const CLAIMED_IN_QUEUE = {
  'redeem-code': { vouchers_queued: [{ queue_id: 7 }] },
  '/issuance/7': { status: 'FAILED', code: 'TRIGGER_LIMIT_REACHED' },
};

test.each<[string, FakeAnswer, object, number]>([
  ['without an answer', undefined, {}, 2],
  ['because it was claimed', { status: 409, body: { code: 'TRIGGER_LIMIT_REACHED' } }, {}, 2],
  ['because it was claimed, after a wait in the queue', undefined, CLAIMED_IN_QUEUE, 2],
  ['because it is wrong', { status: 400 }, {}, 1],
])('a voucher code that fails %s', async (_case, failure, issuance, listRequests) => {
  const sent = backEnd({ '/vouchers/my': [], ...issuance }, failure);
  await renderScreen(<WalletScreen />, { params: { initialTab: 'benefits' } });
  await fireEvent.press(await screen.findByTestId('wallet-redeem'));
  await fireEvent.changeText(screen.getByPlaceholderText('Voucher Code'), 'LEMONTEA');
  await fireEvent.press(button('Redeem'));
  await screen.findByText('Redemption Failed');
  const lists = () => sent.filter(({ url }) => url === '/api/vouchers/my');
  await waitFor(() => expect(lists()).toHaveLength(listRequests));
});

test('a voucher whose code had no answer shows as soon as it is issued', async () => {
  jest.useFakeTimers();
  const lists: Record<string, object[]> = { '/vouchers/my': [] };
  backEnd(lists);
  await renderScreen(<WalletScreen />, { params: { initialTab: 'benefits' } });
  await fireEvent.press(await screen.findByTestId('wallet-redeem'));
  await fireEvent.changeText(screen.getByPlaceholderText('Voucher Code'), 'LEMONTEA');
  await fireEvent.press(button('Redeem'));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(screen.queryByText(/being issued/)).toBeNull();
  lists['/vouchers/my'] = [{ voucher_id: 'tea', status: 'UNUSED' }];
  await act(() => jest.advanceTimersByTimeAsync(3000));
  jest.useRealTimers();
  expect(screen.getByRole('tab', { name: 'My Benefits (1)' })).toBeOnTheScreen();
});

test.each([
  ['LEMONTEA', 'post', 1],
  // A short link that can't be resolved now.
  ['https://go.veltrim.example/plum', 'post', 2],
  ['veltrim:exhibitor:plum', 'get', 2],
])('%s in view of the general scanner', async (text, method, requests) => {
  jest.useFakeTimers();
  const sent = backEnd({});
  await renderScreen(<TriggerCodeScanScreen />);
  for (let tenth = 0; tenth < 50; tenth += 1) {
    await fireEvent(screen.getByTestId('qr-camera'), 'scan', text);
    await act(() => jest.advanceTimersByTimeAsync(100));
  }
  jest.useRealTimers();
  const isAttempt = (request: (typeof sent)[0]) =>
    request.method === method && /redeem|exhibitors/.test(request.url);
  expect(sent.filter(isAttempt)).toHaveLength(requests);
});

test.each([
  ['2999-03-21T16:00:00Z', /opens on 22\/03\/2999/],
  ['2020-03-21T16:00:00Z', /only during Saltgrove/],
])('a card that starts %s and cannot pay shows the reason', async (start_date, hint) => {
  const voucher = walletCardToVoucher(card({ start_date, spendable: false }));
  await open(MonetaryVoucherDetailScreen, { voucher });
  expect(button('Pay with TAVO Tokens')).toBeDisabled();
  expect(screen.getByText(hint)).toBeOnTheScreen();
});

test("a scanner locked to a card rejects booths that don't take it, and opens links", async () => {
  const navigate = jest.spyOn(navigationRef, 'navigate');
  backEnd({ exhibitors: { entity_id: 'plum', event_id: 24, cards: [card({})] } });
  await open(ScanVendorQrScreen, { lockedVoucherId: 'another' });
  await fireEvent(screen.getByTestId('qr-camera'), 'scan', 'veltrim:exhibitor:plum');
  await screen.findByText('This points card cannot be used at this booth.');
  await fireEvent(screen.getByTestId('qr-camera'), 'scan', '/food-booths?booth=plum');
  expect(navigate).toHaveBeenCalledWith('FoodBoothsEntry', { booth: 'plum' });
});

describe('paying', () => {
  const PARAMS = { exhibitorCode: 'code', entityId: 'plum', eventId: 24, cards: [card({})] };
  const exhibitorIs = (name?: string) =>
    jest
      .spyOn(sanityService, 'getExhibitorBrand')
      .mockResolvedValue(name === undefined ? null : { _id: 'plum', name });

  test('accepts whole points up to the balance, and keeps the amount after a refusal', async () => {
    exhibitorIs('Plum Boat');
    const sent = backEnd(
      { cards: { cards: [card({ cached_balance: 90_000 })] } },
      { status: 403, body: { error: 'The booth has closed' } },
    );
    await open(PayByPointsScreen, PARAMS);
    expect(await screen.findByTestId('amount-chip-4')).toBeDisabled();
    await fireEvent.press(screen.getByTestId('amount-chip-2'));
    await fireEvent.press(button('Pay Now'));
    await screen.findByText('The booth has closed');
    expect(sent.filter(({ method }) => method === 'post')).toMatchObject([
      { body: { exhibitor_code: 'code', voucher_id: 'card', amount: 4000 } },
    ]);
    expect(screen.getByDisplayValue('2', { includeHiddenElements: true })).toBeTruthy();
  });

  test('is disabled for an exhibitor that is not in the CMS', async () => {
    exhibitorIs();
    backEnd({});
    await open(PayByPointsScreen, PARAMS);
    await screen.findByText('This vendor isn’t set up for Pay by TAVO Tokens.');
    expect(screen.queryByTestId('amount-field')).toBeNull();
    expect(button('Pay Now')).toBeDisabled();
  });
});

test.each([
  ['scheduled', false, /^Voting has not started/],
  ['closed', false, /^The voting window is over/],
  ['closed', true, /^Your vote is recorded/],
])('a vote that is %s, voted: %s', async (status, has_voted, words) => {
  backEnd({ summary: { session: { status }, has_voted }, active: { sessions: [] } });
  await open(CharityVoteScreen, { sessionId: 's' });
  expect(await screen.findByText(words)).toBeOnTheScreen();
  expect(screen.queryByRole('checkbox')).toBeNull();
});
