/*
 * Tests the booking screens and their rules: reserving, cancelling, the rotating code, slot
 * selection and the list of bookings. Screens are rendered with a stub navigation, while the back
 * end, the CMS and the ticket service are replaced by fakes or spies. Reserving and cancelling
 * share one set of tests, as both must send a single request and mark the cached wallet and slots
 * as stale. The rules for slots and tabs are tested directly, without a screen.
 */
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

/**
 * An active ticket far in the future that can be booked and cancelled. Its guid doubles as the
 * title, so tests can find it on the screen by name.
 */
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
/**
 * The `never` types let the same props fit any of the screens.
 */
const propsOf = (params?: object) =>
  ({ route: { params }, navigation }) as { route: never; navigation: never };
const button = (name: string | RegExp) =>
  screen.findByRole('button', { name }, { timeout: 10_000 });
/**
 * The slots belong to another event than the ticket's 2403, so the check shows that slots are
 * marked as stale beyond the booked event.
 */
const HOLDINGS = [QUERY_KEYS.tickets('mei'), QUERY_KEYS.eventSlots('other', 'en')];
const isWalletStale = () => HOLDINGS.every((key) => queryClient.getQueryState(key)?.isInvalidated);

let renewCode: jest.SpyInstance;
beforeEach(() => {
  navigation.dispatch.mockClear();
  // The entries must exist first: a key without cached data has no state that could become
  // invalidated.
  for (const key of HOLDINGS) queryClient.setQueryData(key, { data: { items: [] } });
  jest.spyOn(sanityService, 'getSubEventByBookingId').mockResolvedValue(null);
  // By default no code can be fetched. The test of the expired code replaces this answer.
  renewCode = jest.spyOn(ticketsService, 'refreshTicketQR').mockRejectedValue(new Error('None'));
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const booking = toReservationParams(ticket('clinic'));
const openDetail = () => renderScreen(<ReservationDetailScreen {...propsOf(booking)} />);

// The cases differ in how the screen is opened, which button confirms, which text reports a
// failure and how success is recognised.
describe.each([
  {
    action: 'a reservation',
    open: async () => {
      await renderScreen(<BookingConfirmationScreen {...propsOf(booking)} />);
    },
    confirm: 'Confirm Booking',
    failure: /^❌ /,
    // A finished reservation is recognised by its navigation, not by a text.
    isToldAsDone: () => navigation.dispatch.mock.calls.length > 0,
  },
  {
    action: 'a cancellation',
    open: async () => {
      // This press only opens the dialog; the button named in `confirm` is inside it and sends the
      // request.
      await openDetail();
      await fireEvent.press(await button('Cancel Reservation'));
    },
    confirm: 'Yes, Cancel Reservation',
    failure: 'Something went wrong',
    isToldAsDone: () => screen.queryByText('Reservation Cancelled') !== null,
  },
])('$action', ({ open, confirm, failure, isToldAsDone }) => {
  const accepted: FakeAnswer = { body: { success: true } };

  test('is sent once on a double tap, and succeeds even if the wallet fails to reload', async () => {
    const sent = answerWith(apiClient, () => accepted);
    // The request itself is accepted and only the reload afterwards fails, which must not be
    // reported as a failed action.
    jest.spyOn(queryClient, 'invalidateQueries').mockRejectedValue(new Error('No wallet'));
    await open();
    await tapTwice(confirm);
    await waitFor(() => expect(isToldAsDone()).toBe(true));
    expect(sent).toHaveLength(1);
  });

  test.each(NOT_ACCEPTED)(
    'fails after %j, and marks the wallet and slots as stale',
    async (answer) => {
      const sent = answerWith(apiClient, () => answer);
      await open();
      await fireEvent.press(await button(confirm));
      expect(await screen.findByText(failure)).toBeOnTheScreen();
      // One request means that there was no automatic retry. The holdings are stale even so, since
      // a failed answer does not prove that nothing has changed on the server.
      expect([sent.length, isToldAsDone(), isWalletStale()]).toEqual([1, false, true]);
    },
  );

  test('marks the wallet as stale even if the visitor leaves meanwhile', async () => {
    const { answer, give } = heldAnswer();
    answerWith(apiClient, () => answer);
    await open();
    await fireEvent.press(await button(confirm));
    // Leaves while the answer is still held back, so marking the holdings must not depend on a
    // mounted screen.
    await screen.unmount();
    give(accepted);
    await waitFor(() => expect(isWalletStale()).toBe(true));
  });
});

test('a code that had expired on arrival is requested again after a pause', async () => {
  jest.useFakeTimers();
  // Each new code has expired a millisecond before it arrives. Without a pause, the screen would
  // request codes in an endless loop.
  renewCode.mockImplementation(async () => ({
    qrCode: 'LATE',
    qrExpiryDate: new Date(Date.now() - 1).toISOString(),
  }));
  await openDetail();
  // Moves one second at a time, each in its own `act`, so that React can render between the ticks
  // of the countdown.
  const pass = async (seconds: number) => {
    for (let count = 0; count < seconds; count += 1) {
      await act(() => jest.advanceTimersByTimeAsync(1000));
    }
  };
  // Still one request after 4 seconds and two after 7, so the repeat falls between these.
  await pass(4);
  expect(renewCode).toHaveBeenCalledTimes(1);
  await pass(3);
  expect(renewCode).toHaveBeenCalledTimes(2);
});

test('the visitor can go back while the slots load', async () => {
  // The answer is never given, which keeps the screen loading for the whole test.
  answerWith(apiClient, () => heldAnswer().answer);
  await renderScreen(<SlotSelectionScreen {...propsOf({ bookingId: '2403' })} />);
  await fireEvent.press(await button('Back'));
  expect(navigation.goBack).toHaveBeenCalled();
});

// The route has only `bookingId`, so the title and place passed on to the confirmation must come
// from the CMS content.
test('a message brings only the event’s id, and the CMS its name and place', async () => {
  const content = { title: 'Lantern Clinic', locationName: 'The Ropewalk' };
  jest.spyOn(sanityService, 'getSubEventByBookingId').mockResolvedValue(content as never);
  const slot = { id: 1, startTime: '10:00', endTime: '11:00', isAvailable: true };
  const slots = { availableDates: ['2999-01-01'], timeSlotsByDate: { '2999-01-01': [slot] } };
  jest.spyOn(ticketsService, 'getEventSlots').mockResolvedValue(slots as never);
  const navigate = jest.spyOn(routing, 'navigate').mockImplementation();
  await renderScreen(<SlotSelectionScreen {...propsOf({ bookingId: '2403' })} />);
  expect(await screen.findByText('Lantern Clinic')).toBeOnTheScreen();
  await fireEvent.press(await screen.findByText('10:00 - 11:00'));
  await fireEvent.press(await button('Confirm Booking'));
  const slotInfo = { eventTitle: 'Lantern Clinic', eventLocation: 'The Ropewalk' };
  // `toMatchObject` compares only the fields listed here; the call may carry more.
  expect(navigate.mock.calls).toMatchObject([['BookingConfirmation', { slotInfo }]]);
});

test('an event id that is not a number offers no retry', async () => {
  // Without params there is no id at all, and trying again could not change that.
  await renderScreen(<SlotSelectionScreen {...propsOf()} />);
  expect(await screen.findByText('Event data is currently unavailable.')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test.each([
  ['without a selection, the first date with free slots is selected', {}, ['sun', undefined]],
  ['a slot that is still free stays selected', { date: 'mon', slotId: 2 }, ['mon', 2]],
  ['a slot that has filled up is deselected', { date: 'sun', slotId: 1 }, ['sun', undefined]],
  ['a slot is not carried over to another date', { date: 'sat', slotId: 2 }, ['sun', undefined]],
])('%s', (_case, choice, expected) => {
  // Slot 1 is full and slot 2 is free. Saturday has only the full one, so Sunday is the first date
  // with a free slot.
  const [full, free] = [1, 2].map((id) => ({ id, isAvailable: id === 2 }));
  const timeSlotsByDate = { sat: [full], sun: [full, free], mon: [free] };
  const slots = { availableDates: ['sat', 'sun', 'mon'], timeSlotsByDate } as unknown as EventSlots;
  // In the last case slot 2 was chosen for `sat`, which has no free slot. The date moves to `sun`,
  // and although slot 2 is free there, it must not be selected unasked.
  const { date, slot } = resolveChoice(slots, choice);
  expect([date, slot?.id]).toEqual(expected);
});

test('the tabs separate upcoming and past bookings, and a named invitation comes first', () => {
  // "over" is still active, but its slot has ended, so it counts as past. "named" comes first
  // although its date cannot be read, and "no booking" appears in neither tab.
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
  // Both bookings are complete and differ only in `paymentDue`, which must outweigh the
  // completion.
  const items = [ticket('paid', complete), ticket('due', { ...complete, paymentDue: true })];
  jest.spyOn(ticketsService, 'getMyTickets').mockResolvedValue({ data: { items } } as never);
  jest.spyOn(ticketsService, 'syncOfflinePayloads').mockResolvedValue();
  await renderScreen(<BookingsScreen />);

  await fireEvent.press(await screen.findByText('0 tickets · find them in My Wallet'));
  expect(openWallet).toHaveBeenCalledWith('tickets');
  await fireEvent.press(screen.getByText('Unpaid'));
  // The start and end times are taken from the ticket's `displayTime`, "10:00AM - 11:00AM (GMT
  // +8)", without the time zone.
  expect(navigate.mock.calls).toMatchObject([
    [
      'ReservationDetail',
      { paymentDue: true, slotInfo: { timeSlot: { startTime: '10:00AM', endTime: '11:00AM' } } },
    ],
  ]);
});
