import {
  NavigationContainer,
  type NavigationContainerRef,
  StackActions,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type ComponentType, createRef } from 'react';
import { Dimensions } from 'react-native';

import * as keyboard from '../../platform/keyboard';
import { systemDialog } from '../../platform/systemDialog';
import * as routing from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { sanityService } from '../../services/content/sanityService';
import { startNewSession } from '../../services/session/storedSession';
import type { WalletPaymentRequest } from '../../services/wallet/walletService';
import { answerWith, type FakeAnswer, UNKNOWN_OUTCOMES } from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../testing/fakeCms';
import { TestProviders } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { PayByPointsScreen } from './points/PayByPointsScreen';
import { ScanVendorQrScreen } from './points/scanScreens';
import { CharityVoteScreen } from './vote/CharityVoteScreen';

startAfresh();
beforeEach(() => void fakeCms([]));

const Stack = createNativeStackNavigator();
const stack = createRef<NavigationContainerRef<Record<string, undefined>>>();
const Blank = () => null;

/** Opens a screen above "Home", in a stack on which a link can open another one. */
async function open(screenToOpen: (props: never) => unknown, params: object) {
  await render(
    <TestProviders>
      <NavigationContainer
        ref={stack}
        initialState={{ routes: [{ name: 'Home' }, { name: 'Opened', params }] }}
      >
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Opened" component={screenToOpen as ComponentType} />
          <Stack.Screen name="PayByPoints" component={PayByPointsScreen as ComponentType} />
          {['Home', 'Linked', 'CharityVoteRecord', 'PayByPointsReceipt'].map((name) => (
            <Stack.Screen key={name} name={name} component={Blank} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
}

const openRoutes = () =>
  stack.current
    ?.getRootState()
    ?.routes.map(({ name }) => name)
    .join(' ');
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const accepted = (data: object) => ({ body: { success: true, data } });

/** GET requests are answered with `state()`. POST requests wait until the test answers them. */
function backEnd(state: () => object) {
  const waiting: ((answer: FakeAnswer) => void)[] = [];
  const sent = answerWith(apiClient, ({ method }) =>
    method === 'post' ? new Promise((resolve) => waiting.push(resolve)) : accepted(state()),
  );
  return {
    posts: () => sent.filter(({ method }) => method === 'post').map(({ body }) => body),
    async answer(answer: FakeAnswer, place = 0) {
      await waitFor(() => expect(waiting.length).toBeGreaterThan(place));
      await act(async () => waiting.splice(place, 1)[0]?.(answer));
    },
  };
}

describe('a vote', () => {
  const choices = ['Apron', 'Tide'].map((label) => ({ choice_id: label, label }));
  const SUMMARY = { session: { status: 'open' }, choices };
  const choose = async (name: string) =>
    fireEvent.press(await screen.findByRole('radio', { name: RegExp(name) }));

  async function confirmTwice() {
    const tell = jest.spyOn(systemDialog, 'tell').mockReturnValue();
    await open(CharityVoteScreen, { sessionId: 's' });
    await choose('Apron');
    await fireEvent.press(screen.getByRole('checkbox'));
    await tapTwice('Confirm');
    return tell;
  }
  const confirmable = () =>
    waitFor(() => expect(screen.getByRole('button', { name: 'Confirm' })).toBeEnabled());

  test.each(UNKNOWN_OUTCOMES)(
    'fails on %j, and a manual retry uses the same idempotency key',
    async (failure) => {
      const { posts, answer } = backEnd(() => SUMMARY);
      const tell = await confirmTwice();
      await answer(failure);
      await confirmable();
      expect([tell.mock.calls.length, posts().length, openRoutes()]).toEqual([1, 1, 'Home Opened']);

      await press('Confirm');
      await answer(accepted({}));
      expect(posts()[1]).toEqual(posts()[0]);
      expect(openRoutes()).toBe('Home CharityVoteRecord');
    },
  );

  test('for another charity after a lost answer shows the vote that counts', async () => {
    let mine = {};
    const { answer } = backEnd(() => ({ ...SUMMARY, ...mine }));
    await confirmTwice();
    await answer(undefined);
    await confirmable();
    await choose('Tide');
    await press('Confirm');
    mine = { has_voted: true, my_votes: [{ selections: ['Apron'] }] };
    await answer(accepted({}));
    await screen.findByText(/^Your vote is recorded/);
    expect(screen.getByRole('radio', { name: /Apron/ })).toBeChecked();
  });

  test.each([
    ['closed', () => stack.current?.goBack(), 'Home'],
    ['covered', () => stack.current?.navigate('Linked'), 'Home CharityVoteRecord Linked'],
  ])(
    'whose sheet was %s meanwhile does not change the visible screen',
    async (_case, leave, routes) => {
      const { answer } = backEnd(() => SUMMARY);
      const tell = await confirmTwice();
      await act(leave);
      await answer(accepted({}));
      expect([openRoutes(), tell.mock.calls]).toEqual([routes, []]);
    },
  );

  test.each([
    ['shows a later vote', { ...SUMMARY, has_voted: true }, 0],
    ['shows no vote', SUMMARY, 1],
    ['has no answer', {}, 0],
  ])('that fails after its sheet was closed, if the summary %s', async (_case, summary, told) => {
    let latest: object = SUMMARY;
    const { answer } = backEnd(() => latest);
    const tell = await confirmTwice();
    await act(() => stack.current?.goBack());
    latest = summary;
    await answer(undefined);
    expect(tell).toHaveBeenCalledTimes(told);
  });
});

describe('a payment', () => {
  const card = (voucher_id: string, cached_balance: number) => ({ voucher_id, cached_balance });
  const other = card('other', 4000);

  beforeEach(() => {
    startNewSession();
    jest.spyOn(sanityService, 'getExhibitorBrand').mockResolvedValue({ _id: 'plum', name: 'Plum' });
  });

  const BOOTH = { exhibitorCode: 'code', entityId: 'plum', eventId: 24 };
  const params = { ...BOOTH, cards: [card('card', 5000)] };
  const chooseAmount = async () => fireEvent.press(await screen.findByTestId('amount-chip-2'));
  async function enterAmount() {
    await open(PayByPointsScreen, params);
    await chooseAmount();
  }

  test.each([
    [
      'gone back',
      () => undefined,
      [['PayByPointsReceipt', expect.objectContaining({ amount: 4000 })]],
    ],
    ['signed out', startNewSession, []],
  ])(
    'shows its receipt only in its own session, after the visitor has %s',
    async (_case, then, opened) => {
      const navigate = jest.spyOn(routing, 'navigate');
      const { answer } = backEnd(() => ({}));
      await enterAmount();
      await press('Pay Now');
      await press('Back');
      then();
      jest.useFakeTimers();
      await answer(accepted({ charge_id: 'c-1' }));
      await act(() => jest.advanceTimersByTimeAsync(1000));
      jest.useRealTimers();
      expect(navigate.mock.calls).toEqual(opened);
    },
  );

  test.each<[string, FakeAnswer]>([
    ['fails', undefined],
    ['is answered with the same charge', accepted({ charge_id: 'c-1' })],
  ])('made at the second try is told once, also if the first try then %s', async (_case, late) => {
    const navigate = jest.spyOn(routing, 'navigate');
    const { answer } = backEnd(() => ({}));
    await enterAmount();
    await press('Pay Now');
    await press('Back');
    await act(() => stack.current?.dispatch(StackActions.push('PayByPoints', params)));
    await chooseAmount();
    await press('Pay Now');
    jest.useFakeTimers();
    await answer(accepted({ charge_id: 'c-1' }), 1);
    await act(() => jest.advanceTimersByTimeAsync(2000));
    jest.useRealTimers();
    expect(openRoutes()).toBe('Home PayByPointsReceipt');

    await answer(late);
    expect(screen.queryByText('Payment failed')).toBeNull();
    expect(navigate).not.toHaveBeenCalled();
  });

  test.each<[string, (typeof other)[], string | undefined, string]>([
    ['holds less than another', [card('card', 1000), other], undefined, 'card'],
    ['is empty', [card('card', 0), other], undefined, 'card'],
    ['is not offered any more', [other], undefined, 'card'],
    ['is not offered, to a scanner locked to it', [other], 'card', 'card'],
    ['is empty, to a scanner locked to another', [other], 'other', 'other'],
  ])(
    'that got no answer is retried with the right card if the first one %s',
    async (_case, cards, lockedVoucherId, payer) => {
      const exhibitor = { entity_id: 'plum', event_id: 24 };
      let lookup = { ...exhibitor, cards: [card('card', 5000), other] };
      const { posts, answer } = backEnd(() => lookup);
      const scanAndPayInVain = async (params: object) => {
        await open(ScanVendorQrScreen, params);
        await fireEvent(screen.getByTestId('qr-camera'), 'scan', 'veltrim:exhibitor:plum');
        await fireEvent.press(await screen.findByTestId('amount-chip-2'));
        await press('Pay Now');
        await answer(undefined);
        await press('OK');
        await screen.unmount();
      };
      await scanAndPayInVain({});
      lookup = { ...exhibitor, cards };
      await scanAndPayInVain({ lockedVoucherId });

      const [first, second] = posts() as WalletPaymentRequest[];
      expect(second?.voucher_id).toBe(payer);
      expect(second?.idempotency_key === first?.idempotency_key).toBe(payer === 'card');
    },
  );

  test.each([
    [380, false],
    [540, true],
  ])('with a height of %i above the keyboard shows the balance: %s', async (room, shows) => {
    jest.spyOn(keyboard, 'watchKeyboardHeight').mockImplementation((report) => {
      report(Dimensions.get('window').height - room);
      return () => undefined;
    });
    backEnd(() => ({}));
    await enterAmount();
    expect(screen.queryByTestId('balance-card') !== null).toBe(shows);
  });
});
