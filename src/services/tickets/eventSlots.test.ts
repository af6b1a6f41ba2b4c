/*
 * Checks how ticket types become daily slots in Hong Kong time, and how bad ids, bad answers and
 * refused reservations are handled. The back end is faked through `apiClient`, and `offer` also
 * stops the clock, so which slots have begun is fixed.
 */
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { apiClient } from '../api/apiClient';
import { getEventSlots, isBookingLimit, reserveSlot } from './eventSlots';

startAfresh();
afterEach(() => jest.restoreAllMocks());

/**
 * Takes day and time in UTC: "20T02:00" is 10:00 on 20 March in Hong Kong.
 */
const window = (id: number, from: string, to: string) => ({
  id,
  from: `2026-03-${from}:00Z`,
  to: `2026-03-${to}:00Z`,
  available: true,
});

function offer(...ticketTypes: object[]) {
  // The clock stands at 11:00 in Hong Kong, so a slot that began at 10:00 that day is closed.
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-03-20T03:00:00Z'));
  return answerWith(apiClient, () => ({ body: { success: true, data: { ticketTypes } } }));
}

// The number of slots is the window's length in days, rounded up. The first window lasts 50 hours,
// which gives three slots. The one of exactly 24 hours gives one, so no slot starts at the moment
// the window ends.
test.each<[string, object[], string[]]>([
  [
    'a window over days recurs daily, and what has begun is closed',
    [window(1, '20T02:00', '22T04:00')],
    ['20 10:00-12:00 closed', '21 10:00-12:00', '22 10:00-12:00'],
  ],
  [
    'an early slot is on its Hong Kong day',
    [window(1, '20T17:00', '20T18:00')],
    ['21 01:00-02:00'],
  ],
  ['one across eight o’clock is one', [window(1, '20T23:30', '21T00:30')], ['21 07:30-08:30']],
  ['none starts when the window ends', [window(1, '21T02:00', '22T02:00')], ['21 10:00-10:00']],
  [
    'they are sorted, and a broken one costs only itself',
    [window(1, '21T06:00', '21T07:00'), { id: 2, from: 'soon' }, window(3, '20T22:00', '20T23:00')],
    ['21 06:00-07:00', '21 14:00-15:00'],
  ],
])('%s', async (_case, ticketTypes, expected) => {
  offer(...ticketTypes);
  const { availableDates, timeSlotsByDate } = await getEventSlots('24');
  const listed = availableDates.flatMap((date) =>
    timeSlotsByDate[date]!.map(
      ({ startTime, endTime, isAvailable }) =>
        `${date.slice(8)} ${startTime}-${endTime}${isAvailable ? '' : ' closed'}`,
    ),
  );
  expect(listed).toEqual(expected);
});

test('only a number is asked for, without its blanks', async () => {
  // An offer without ticket types is still a valid answer. The bad ids must be refused before
  // sending, so only one request is recorded.
  const sent = offer();
  await getEventSlots(' 24 ');
  for (const id of ['', '24/../me']) {
    await expect(getEventSlots(id)).rejects.toMatchObject({ code: 'INVALID_BOOKING_ID' });
    await expect(reserveSlot(1, id)).rejects.toThrow('Invalid event booking id');
  }
  expect(sent.map(({ url }) => url)).toEqual(['/api/tickets/event-slots/24']);
});

test.each([{}, { success: false, data: {} }])('%j is no list of slots', async (body) => {
  answerWith(apiClient, () => ({ body }));
  await expect(getEventSlots('24')).rejects.toThrow('Invalid response from event slots API');
});

// Both the status 409 and a known code are needed, and the code may stand in `code` or
// `errorCode`.
test.each<[FakeAnswer, boolean]>([
  [{ status: 409, body: { code: 'MAX_TICKETS_PER_EVENT_EXCEEDED' } }, true],
  [{ status: 409, body: { errorCode: 'MAX_TICKETS_PER_TICKET_TYPE_EXCEEDED' } }, true],
  [{ status: 409, body: { message: 'Full' } }, false],
  [{ status: 400, body: { code: 'MAX_TICKETS_PER_EVENT_EXCEEDED' } }, false],
])('%j is the limit: %s', async (answer, isLimit) => {
  answerWith(apiClient, () => answer);
  // A rejection becomes the boolean of `isBookingLimit`. A reservation that succeeded would give
  // an object and fail the test.
  expect(await reserveSlot(1, '24').catch(isBookingLimit)).toBe(isLimit);
});
