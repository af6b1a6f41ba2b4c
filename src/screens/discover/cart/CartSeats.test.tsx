import { fireEvent, screen } from '@testing-library/react-native';

import { i18n } from '../../../i18n/i18n';
import { apiClient } from '../../../services/api/apiClient';
import * as seatMapConfig from '../../../services/seats/seatMapConfig';
import { answerWith, type FakeAnswer, UNKNOWN_OUTCOMES } from '../../../testing/fakeBackEnd';
import { renderChart, shownChart, tapSeat } from '../../../testing/fakeSeatChart';
import { renderScreen } from '../../../testing/renderScreen';
import { heldSeat, seatedPurchase } from '../../../testing/sampleSeats';
import { tapTwice } from '../../../testing/tapTwice';
import { CartSeats } from './CartSeats';

jest.mock('../../../platform/SeatChart', () =>
  jest.requireActual('../../../testing/fakeSeatChart'),
);

const TWO_TYPES = seatedPurchase([heldSeat('1-1'), heldSeat('2-1', 'Y')]);
const held = { activity: null, isExpired: false, adopt: jest.fn(), goBack: jest.fn() };
const cartSeats = (purchase = TWO_TYPES, isExpired = false) => (
  <CartSeats cart={{ purchase, lineNames: { X: 'Chair' } }} held={{ ...held, isExpired }} />
);
const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => fireEvent.press(button(name));

async function openChoice(purchase = TWO_TYPES) {
  await renderScreen(cartSeats(purchase));
  await press('Choose other seats');
}

async function confirmWith(answer: FakeAnswer) {
  const sent = answerWith(apiClient, () => answer);
  await openChoice();
  await renderChart();
  await tapSeat('3-1');
  await tapTwice('Confirm Seats');
  return sent;
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

test('without a seat map key, the held seats are listed and can’t be changed', async () => {
  jest.spyOn(seatMapConfig, 'getSeatsioConfig').mockReturnValue(null);
  const seats = [heldSeat('1-1'), heldSeat('2-1', 'Y'), heldSeat()];
  await renderScreen(cartSeats(seatedPurchase(seats)));
  expect(screen.getByTestId('checkout-seats')).toHaveTextContent(
    'Your seatsChair · Row 1 · Seat 1Row 2 · Seat 1Seat pendingHeld with your tickets.',
  );
  expect(screen.queryByText('Choose other seats')).toBeNull();
});

test('the held seats determine the categories of each ticket, and a choice has to match them', async () => {
  await openChoice();
  expect(shownChart().settings.configuration).toMatchObject({ mode: 'static' });
  await renderChart();
  expect(shownChart().settings.configuration).toMatchObject({
    mode: 'normal',
    availableCategories: ['supper', 'tea'],
    channels: ['NO_CHANNEL'],
    maxSelectedObjects: 2,
    extraConfig: { mine: ['1-1', '2-1'] },
  });
  await tapSeat('2-2');
  expect(screen.getByText(/don't match your tickets/)).toBeTruthy();
  expect(button('Confirm Seats')).toBeDisabled();
  await tapSeat('3-1');
  expect(button('Confirm Seats')).toBeEnabled();

  await screen.rerender(cartSeats(TWO_TYPES, true));
  expect(screen.getByText(/Your hold has expired/)).toBeTruthy();
  expect(button('Confirm Seats')).toBeDisabled();
});

test('if the chart doesn’t find the held seats, they can’t be changed', async () => {
  await openChoice();
  await renderChart({ findsSeats: false });
  expect(screen.getByText(/couldn't load the seats/)).toBeTruthy();
  expect(screen.queryByText('Confirm Seats')).toBeNull();
});

test.each([
  ['SEAT_CHOICE_DISABLED', /isn't available for this event anymore/, false],
  ['RESERVATION_NOT_FOUND', /Your hold has expired/, true],
])('%s closes the seat choice', async (code, text, leavesCart) => {
  await confirmWith({ status: 409, body: { code } });
  await screen.findByText(text);
  await press('OK');
  expect(screen.queryByTestId('seat-page')).toBeNull();
  expect(held.goBack).toHaveBeenCalledTimes(Number(leavesCart));
  expect(screen.queryByText('Choose other seats') !== null).toBe(leavesCart);
});

test.each([
  [{ status: 409, body: { code: 'SEAT_NOT_AVAILABLE' } }, /just taken. Pick other seats.$/],
  [{ body: { success: false } }, /couldn't change your seats/],
])('after %j the choice stays open and the cart unchanged', async (answer, text) => {
  const sent = await confirmWith(answer);
  await screen.findByText(text);
  expect(sent).toMatchObject([
    { url: '/api/discover/reservations/hold%2F1/seats', body: { objectLabels: ['2-1', '3-1'] } },
  ]);
  expect(button('Confirm Seats')).toBeEnabled();
  expect(held.adopt).not.toHaveBeenCalled();
  await press('Keep Current Seats');
  expect(screen.getByTestId('checkout-seats')).toHaveTextContent(/Row 1 · Seat 1/);
});

test.each([...UNKNOWN_OUTCOMES, { body: { success: true, data: {} } }])(
  'after %j the cart shows no seats until the back end has sent them again',
  async (answer) => {
    const sent = await confirmWith(answer);
    await screen.findByText(i18n.t('auth.errorMessages.connectionIssue'));
    await press('Keep Current Seats');
    expect(sent).toHaveLength(1);
    expect(held.adopt).not.toHaveBeenCalled();
    expect(screen.getByTestId('checkout-seats')).toHaveTextContent('Your seats2 seats pending');

    await screen.rerender(cartSeats(seatedPurchase([heldSeat('3-1')])));
    expect(screen.getByTestId('checkout-seats')).toHaveTextContent(/Row 3 · Seat 1/);
  },
);
