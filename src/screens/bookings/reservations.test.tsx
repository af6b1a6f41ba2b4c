import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import * as routing from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { sanityService } from '../../services/content/sanityService';
import type { EventSlots } from '../../services/tickets/eventSlots';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { answerWith, type FakeAnswer, heldAnswer, NOT_ACCEPTED } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { renderScreen } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { bookingsOf, toReservationParams } from './bookingRules';
import { BookingsScreen } from './BookingsScreen';
import { ReservationDetailScreen } from './reservation/ReservationDetailScreen';
import { BookingConfirmationScreen } from './slots/BookingConfirmationScreen';
import { resolveChoice } from './slots/slotChoice';
import { SlotSelectionScreen } from './slots/SlotSelectionScreen';

jest.setTimeout(30_000);
startAfresh();

const ticket = (ticketGuid: string, fields: object = {}) =>
  ({
    ticketGuid,
    eventTitle: ticketGuid,
    eventId: '2403',
    eventDate: '2999-01-01T02:00:00Z',
    eventLocation: '',
    displayTime: '10:00AM - 11:00AM (GMT +8)',
    status: 'active',
    requiresReservation: true,
    selfCancellable: true,
    ...fields,
  }) as WalletTicket;

const navigation = {
  dispatch: jest.fn(),
  getState: jest.fn(),
  goBack: jest.fn(),
  isFocused: () => true,
};
const propsOf = (params?: object) =>
  ({ route: { params }, navigation }) as { route: never; navigation: never };
const button = (name: string | RegExp) =>
  screen.findByRole('button', { name }, { timeout: 10_000 });
const HOLDINGS = [QUERY_KEYS.tickets('mei'), QUERY_KEYS.eventSlots('other', 'en')];
const isWalletStale = () => HOLDINGS.every((key) => queryClient.getQueryState(key)?.isInvalidated);

let renewCode: jest.SpyInstance;
beforeEach(() => {
  navigation.dispatch.mockClear();
  for (const key of HOLDINGS) queryClient.setQueryData(key, { data: { items: [] } });
  jest.spyOn(sanityService, 'getSubEventByBookingId').mockResolvedValue(null);
  renewCode = jest.spyOn(ticketsService, 'refreshTicketQR').mockRejectedValue(new Error('None'));
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const booking = toReservationParams(ticket('clinic'));
const openDetail = () => renderScreen(<ReservationDetailScreen {...propsOf(booking)} />);

describe.each([
  {
    action: 'a reservation',
    open: async () => {
      await renderScreen(<BookingConfirmationScreen {...propsOf(booking)} />);
    },
    confirm: 'Confirm Booking',
    failure: /^❌ /,
    isToldAsDone: () => navigation.dispatch.mock.calls.length > 0,
  },
  {
    action: 'a cancellation',
    open: async () => {
      await openDetail();
      await fireEvent.press(await button('Cancel Reservation'));
    },
    confirm: 'Yes, Cancel Reservation',
    failure: 'Something went wrong',
    isToldAsDone: () => screen.queryByText('Reservation Cancelled') !== null,
  },
])('$action', ({ open, confirm, failure, isToldAsDone }) => {
  const accepted: FakeAnswer = { body: { success: true } };

  test('is sent once at a double tap, and stands though the wallet fails to reload', async () => {
    const sent = answerWith(apiClient, () => accepted);
    jest.spyOn(queryClient, 'invalidateQueries').mockRejectedValue(new Error('No wallet'));
    await open();
    await tapTwice(confirm);
    await waitFor(() => expect(isToldAsDone()).toBe(true));
    expect(sent).toHaveLength(1);
  });

  test.each(NOT_ACCEPTED)(
    'has failed after %j, and wallet and slots are read anew',
    async (answer) => {
      const sent = answerWith(apiClient, () => answer);
      await open();
      await fireEvent.press(await button(confirm));
      expect(await screen.findByText(failure)).toBeOnTheScreen();
      expect([sent.length, isToldAsDone(), isWalletStale()]).toEqual([1, false, true]);
    },
  );

  test('reaches the wallet when the visitor leaves half way', async () => {
    const { answer, give } = heldAnswer();
    answerWith(apiClient, () => answer);
    await open();
    await fireEvent.press(await button(confirm));
    await screen.unmount();
    give(accepted);
    await waitFor(() => expect(isWalletStale()).toBe(true));
  });
});

test('a code that has expired when it comes is asked for again after a pause', async () => {
  jest.useFakeTimers();
  renewCode.mockImplementation(async () => ({
    qrCode: 'LATE',
    qrExpiryDate: new Date(Date.now() - 1).toISOString(),
  }));
  await openDetail();
  const pass = async (seconds: number) => {
    for (let count = 0; count < seconds; count += 1) {
      await act(() => jest.advanceTimersByTimeAsync(1000));
    }
  };
  await pass(4);
  expect(renewCode).toHaveBeenCalledTimes(1);
  await pass(3);
  expect(renewCode).toHaveBeenCalledTimes(2);
});

test('who waits for the slots can go back', async () => {
  answerWith(apiClient, () => heldAnswer().answer);
  await renderScreen(<SlotSelectionScreen {...propsOf({ bookingId: '2403' })} />);
  await fireEvent.press(await button('Back'));
  expect(navigation.goBack).toHaveBeenCalled();
});

test('slots of an id that is no number offer no second try', async () => {
  await renderScreen(<SlotSelectionScreen {...propsOf()} />);
  expect(await screen.findByText('Event data is currently unavailable.')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test.each([
  ['nothing tapped: the first date with room', {}, ['sun', undefined]],
  ['a slot that is still free stays', { date: 'mon', slotId: 2 }, ['mon', 2]],
  ['one that has filled up goes', { date: 'sun', slotId: 1 }, ['sun', undefined]],
  ['none follows to another date', { date: 'sat', slotId: 2 }, ['sun', undefined]],
])('%s', (_case, choice, expected) => {
  const [full, free] = [1, 2].map((id) => ({ id, isAvailable: id === 2 }));
  const timeSlotsByDate = { sat: [full], sun: [full, free], mon: [free] };
  const slots = { availableDates: ['sat', 'sun', 'mon'], timeSlotsByDate } as unknown as EventSlots;
  const { date, slot } = resolveChoice(slots, choice);
  expect([date, slot?.id]).toEqual(expected);
});

test('the tabs split the bookings, and a named invitation stands first', () => {
  const tickets = [
    ticket('soon'),
    ticket('used', { status: 'used' }),
    ticket('over', { slotEndDate: '2001-01-01' }),
    ticket('named', { inviteId: 'supper', eventDate: 'some day' }),
    ticket('no booking', { requiresReservation: false }),
  ];
  const listed = (['upcoming', 'past'] as const).map((tab) =>
    bookingsOf(tickets, tab, 'supper').map(({ ticketGuid }) => ticketGuid),
  );
  expect(listed).toEqual([
    ['named', 'soon'],
    ['used', 'over'],
  ]);
});

test('a complete booking opens the tickets, unless it is still to be paid', async () => {
  const navigate = jest.spyOn(routing, 'navigate').mockImplementation();
  const openWallet = jest.spyOn(routing, 'openWallet').mockImplementation();
  const complete = { bookingComplete: true, bookingTicketCount: 0 };
  const items = [ticket('paid', complete), ticket('due', { ...complete, paymentDue: true })];
  jest.spyOn(ticketsService, 'getMyTickets').mockResolvedValue({ data: { items } } as never);
  jest.spyOn(ticketsService, 'syncOfflinePayloads').mockResolvedValue();
  await renderScreen(<BookingsScreen />);

  await fireEvent.press(await screen.findByText('0 tickets · find them in My Wallet'));
  expect(openWallet).toHaveBeenCalledWith('tickets');
  await fireEvent.press(screen.getByText('Unpaid'));
  expect(navigate.mock.calls).toMatchObject([
    [
      'ReservationDetail',
      { paymentDue: true, slotInfo: { timeSlot: { startTime: '10:00AM', endTime: '11:00AM' } } },
    ],
  ]);
});
