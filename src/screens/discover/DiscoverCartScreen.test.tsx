import { CommonActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { onlineManager } from '@tanstack/react-query';
import { act, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import { navigationRef } from '../../routing/navigationRef';
import type { DiscoverCartParams } from '../../routing/routes/discover';
import { apiClient } from '../../services/api/apiClient';
import { readPurchase } from '../../services/discover/discoverPurchase';
import { presentEntirePaymentFlow } from '../../services/payments/paymentFlow';
import { stateRegistry } from '../../services/session/stateRegistry';
import {
  answerWith,
  type FakeAnswer,
  heldAnswer,
  type SentRequest,
} from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../testing/fakeCms';
import { openRoutes, pass, press, renderRoutes } from '../../testing/renderRoutes';
import { heldSeat } from '../../testing/sampleSeats';
import { DiscoverCartScreen } from './DiscoverCartScreen';
import { DiscoverSuccessScreen } from './DiscoverSuccessScreen';

jest.mock('../../services/payments/paymentFlow');

const screens = {
  DiscoverCart: { getComponent: () => DiscoverCartScreen },
  DiscoverSuccess: { getComponent: () => DiscoverSuccessScreen },
};
const HOLD_MS = 60_000;
const POLL_MS = 17_000;

const sheet = jest.mocked(presentEntirePaymentFlow);
let status: string;
let statusAnswer: Promise<FakeAnswer> | undefined;
let seat: string;
let price: number;
/** The requests that get no answer. */
let unanswered: RegExp | undefined;
let holds: number;
let sent: SentRequest[];
const count = (word: string) => sent.filter(({ url }) => url.endsWith(word)).length;

function newHold() {
  holds += 1;
  return {
    orderKey: `order ${holds}`,
    payment: { paymentId: `p${holds}`, paymentIntentId: `i${holds}`, clientSecret: 'secret' },
    order: {
      items: [{ ticketTypeId: 'X', quantity: 1 }],
      totalAmount: price,
      ticketPaymentIntentId: `hold ${holds}`,
      reservedUntil: new Date(Date.now() + HOLD_MS).toISOString(),
    },
    seatStatus: 'seated',
    seats: [heldSeat(seat)],
  };
}

const openCart = (params?: Partial<DiscoverCartParams>) =>
  renderRoutes(screens, {
    name: 'DiscoverCart',
    params: { purchase: readPurchase(newHold()), ...params },
  });

/** Opens the cart and pays, with this result of the payment sheet and no verdict of the back end. */
async function payWithoutOutcome(result: string) {
  sheet.mockResolvedValue({ status: result, source: 'sdk' });
  await openCart();
  await press('Pay Now');
  await pass(POLL_MS);
  await press('OK');
}

async function payWithDeclinedCard(params?: Partial<DiscoverCartParams>) {
  sheet.mockImplementationOnce(async () => {
    status = 'failed';
    return { status: 'success', source: 'sdk' };
  });
  await openCart(params);
  await press('Pay Now');
  await press('OK');
}

startAfresh();
beforeEach(async () => {
  await stateRegistry.clearAll();
  onlineManager.setOnline(true);
  jest.useFakeTimers();
  fakeCms([]);
  sheet.mockReset().mockResolvedValue({ status: 'inProgress', source: 'sdk' });
  [status, statusAnswer, seat, price, holds] = ['pending', undefined, '1-1', 180, 0];
  unanswered = undefined;
  sent = answerWith(apiClient, ({ url, body }) => {
    if (unanswered?.test(url) === true) return undefined;
    if (url.endsWith('/status/p1')) return statusAnswer ?? { body: { data: { status } } };
    // A second payment succeeds once its sheet has opened.
    const later = sheet.mock.calls.length > 1 ? 'succeeded' : 'pending';
    if (url.includes('/status/')) return { body: { data: { status: later } } };
    if (url.endsWith('/start-purchase')) {
      const isDiscounted = (body as { discountCode?: string }).discountCode !== undefined;
      if (isDiscounted) return { status: 409, body: { error: 'DISCOUNT_NOT_APPLICABLE' } };
      return { body: { data: newHold() } };
    }
    return { body: { success: true } };
  });
});
afterEach(() => jest.useRealTimers());

describe('when the hold expires after a payment with an unknown outcome', () => {
  const EXPIRED = /^Reservation expired/;
  const PROCESSING = /^Still processing/;

  test.each([
    ['inProgress', 'pending', PROCESSING],
    ['inProgress', 'failed', EXPIRED],
    ['cancelled', 'pending', EXPIRED],
  ])('%s, then %s: the cart shows %p, and the buyer can leave', async (ending, becomes, words) => {
    await payWithoutOutcome(ending);
    status = becomes;
    await pass(HOLD_MS);

    expect(screen.getByText(words)).toBeOnTheScreen();
    await press('Back to tickets');
    expect(openRoutes()).toEqual([]);
  });
  test.each(['inProgress', 'cancelled'])('%s, then paid: the outcome is shown', async (ending) => {
    await payWithoutOutcome(ending);
    status = 'succeeded';
    await pass(HOLD_MS);
    expect([openRoutes(), count('/cancel')]).toEqual([['DiscoverSuccess'], 0]);
  });

  test('the cart says that the time is up only after it has read the payment', async () => {
    await payWithoutOutcome('cancelled');
    const { answer, give } = heldAnswer();
    statusAnswer = answer;
    await pass(HOLD_MS - POLL_MS);
    expect(screen.getByText(PROCESSING)).toBeOnTheScreen();
    give({ body: { data: { status } } });
    await pass();
    expect(screen.getByText(EXPIRED)).toBeOnTheScreen();
  });

  test('a payment that succeeds later is shown when the buyer leaves', async () => {
    await openCart();
    await press('Pay Now');
    await pass(HOLD_MS);
    await pass(POLL_MS);
    await press('OK');
    expect(screen.getByText(PROCESSING)).toBeOnTheScreen();
    status = 'succeeded';
    await press('Back to tickets');
    expect(openRoutes()).toEqual(['DiscoverSuccess']);
  });
});

test('on a phone with a fast clock, tickets that were just held can be paid', async () => {
  const hold = newHold();
  hold.order.reservedUntil = new Date(Date.now() - 1).toISOString();
  await openCart({ purchase: readPurchase(hold) });
  expect(screen.queryByText(/^(Reservation|Hold) expire/)).toBeNull();
  await press('Pay Now');
  expect(sheet).toHaveBeenCalled();
});

test('after a payment that succeeded despite a closed sheet, a change doesn’t order again', async () => {
  await payWithoutOutcome('cancelled');
  status = 'succeeded';
  await press('Increase quantity');
  expect([openRoutes(), count('/cancel'), holds]).toEqual([['DiscoverSuccess'], 0, 1]);
});

test.each([
  ['1-1', 180, undefined],
  ['7-7', 180, 'Row 7 · Seat 7\nTotal: HKD $180'],
  ['1-1', 240, 'Row 1 · Seat 1\nTotal: HKD $240'],
])('after a declined card, seat %s for %i: the buyer is asked about %j', async (...changed) => {
  await payWithDeclinedCard();
  const [, , terms] = ([seat, price] = changed);
  await press('Pay Now');
  expect(sheet).toHaveBeenCalledTimes(terms === undefined ? 2 : 1);
  if (terms === undefined) return;

  expect(screen.getByText(terms)).toBeOnTheScreen();
  await press('OK');
  await press('Pay Now');
  expect(sheet).toHaveBeenCalledTimes(2);
  expect(openRoutes()).toEqual(['DiscoverSuccess']);
});

test('after a declined card, the buyer agrees to the price without an outdated code', async () => {
  const purchase = readPurchase(newHold());
  purchase.order.discountCode = 'TIDE10';
  await payWithDeclinedCard({ purchase });
  price = 240;
  await press('Pay Now');
  expect(screen.getByText('Row 1 · Seat 1\nTotal: HKD $240')).toBeOnTheScreen();
  expect(screen.getByText(/^This code doesn't apply/)).toBeOnTheScreen();
  await press('OK');
  await press('Pay Now');
  expect(openRoutes()).toEqual(['DiscoverSuccess']);
});

test('released tickets aren’t paid for, but held again first', async () => {
  await payWithDeclinedCard();
  // The first request releases the tickets, and from the second on there is no network.
  for (unanswered of [/start-purchase/, /./]) {
    await press('Pay Now');
    await press('OK');
  }
  expect([count('/cancel'), sheet.mock.calls.length]).toEqual([1, 1]);
});

test('the tickets stay held however often the sheet fails', async () => {
  sheet.mockRejectedValue(new Error('payment_failure'));
  await openCart();
  for (let attempt = 0; attempt < 3; attempt += 1) {
    await press('Pay Now');
    await press('OK');
  }
  expect([sheet.mock.calls.length, holds, count('/cancel')]).toEqual([3, 1, 0]);
});

test('a phone without a network opens no sheet, but says so', async () => {
  onlineManager.setOnline(false);
  unanswered = /./;
  await openCart();
  await press('Pay Now');
  expect(screen.getByText(/^Connection issue/)).toBeOnTheScreen();
  expect(sheet).not.toHaveBeenCalled();

  // Some networks count as offline although they work.
  unanswered = undefined;
  await press('OK');
  await press('Pay Now');
  expect(sheet).toHaveBeenCalledTimes(1);

  // From now on, money may be on its way.
  await pass(POLL_MS);
  await press('OK');
  unanswered = /./;
  await press('Pay Now');
  expect(screen.getByText('Still processing')).toBeOnTheScreen();
  expect(sheet).toHaveBeenCalledTimes(1);
});

test('offline, who has closed the sheet reads of the connection, however often they press', async () => {
  await payWithoutOutcome('cancelled');
  onlineManager.setOnline(false);
  unanswered = /./;
  for (let attempt = 0; attempt < 2; attempt += 1) {
    await press('Pay Now');
    expect(screen.getByText(/^Connection issue/)).toBeOnTheScreen();
    await press('OK');
  }
});

test('a buyer who leaves before the sheet has opened gives up the tickets', async () => {
  statusAnswer = new Promise(() => undefined);
  await openCart();
  await press('Pay Now');
  await act(() => navigationRef.goBack());
  await pass(9000);
  expect([sheet.mock.calls.length, count('/cancel')]).toEqual([0, 1]);
});

test('a buyer who was only offline isn’t told of a failure, and can change the cart', async () => {
  sheet.mockImplementationOnce(async () => {
    unanswered = /./;
    throw new Error('payment_failure');
  });
  await openCart();
  await press('Pay Now');
  expect(screen.getByText('Still processing')).toBeOnTheScreen();
  await press('OK');
  unanswered = undefined;
  await press('Increase quantity');
  expect([count('/cancel'), holds]).toEqual([1, 2]);
});

test.each([
  [{ cardRestricted: true }, 1],
  [{ cardRestricted: true, prefixRequired: true }, 0],
  [{ cardRestricted: true, prefixRequired: true, conditionInputs: { card: '41111111' } }, 1],
])('with %j the sheet opens %i times, for cards only', async (params, sheets) => {
  await openCart(params);
  await press('Pay Now');
  expect(sheet.mock.calls.map(([{ paymentMethods }]) => paymentMethods)).toEqual(
    Array(sheets).fill(['card', 'applepay', 'googlepay']),
  );
});

test('a link that replaces the cart releases its tickets', async () => {
  const Stack = createNativeStackNavigator();
  const Main = () => (
    <Stack.Navigator>
      <Stack.Screen name="Start">{() => null}</Stack.Screen>
      <Stack.Screen name="DiscoverCart" component={DiscoverCartScreen as ComponentType} />
    </Stack.Navigator>
  );
  await renderRoutes(screens, { Main });
  // Links navigate by parameters, and the open screens get no `beforeRemove` event.
  const follow = (params: object) =>
    act(() => navigationRef.dispatch(CommonActions.navigate('Main', params)));
  await follow({ screen: 'DiscoverCart', params: { purchase: readPurchase(newHold()) } });
  await pass();
  await follow({ screen: 'Start', pop: true });
  expect(count('/cancel')).toBe(1);
});
