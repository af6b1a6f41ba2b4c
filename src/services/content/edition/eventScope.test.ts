/*
 * Checks which edition's documents the app selects, by running the real clauses as queries against
 * a fake CMS. The first group covers how the id of the active event is found, the next tests cover
 * the clauses that narrow lists and single documents to it, and the last ones the lookup of codes
 * and the reading of booking ids. Each case installs its own documents before it creates a
 * service.
 */
import { fakeCms, startAfresh } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';
import {
  activeEventScopeClause,
  codeLookupCoalesce,
  isEventServiceBookingId,
  isInActiveEventScope,
  normalizeBookingIdParams,
  strictEventScopeClause,
  subeventListVisibilityClause,
  toWalletEventId,
  type CodeScope,
} from './eventScope';

startAfresh();

describe('the active event', () => {
  // Dates are relative to now, so "past" and "next" keep their meaning whenever the tests run.
  const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
  const config = (_id: string, event?: string) => ({
    _id,
    _type: 'appConfig',
    ...(event !== undefined && { activeEvent: { _ref: event } }),
  });
  const event = (_id: string, days: number, more = {}) => ({
    _id,
    _type: 'event',
    language: 'en',
    date: inDays(days),
    ...more,
  });

  // Each row adds documents to three events dated nine days ago, in two days and in nine days. In
  // the first row two configurations name an event, and mobileAppConfig wins over the other. In
  // the second it names none, so the other one counts. In the third the main event wins although
  // it was 20 days ago. In the last only the dates decide.
  test.each([
    ['the configured one', 'past', [config('a', 'next'), config('mobileAppConfig', 'past')]],
    ['that of another configuration', 'next', [config('mobileAppConfig'), config('z', 'next')]],
    ['the main one', 'main', [event('main', -20, { isMainEvent: true })]],
    ['the next one', 'next', []],
  ])('%s', async (_, expected, documents) => {
    fakeCms([event('later', 9), event('next', 2), event('past', -9), ...documents]);
    expect(await new SanityCMSService().getMainEventId()).toBe(expected);
  });

  test('the latest when all are over, none in an empty CMS', async () => {
    fakeCms([event('old', -90), event('last', -9)]);
    expect(await new SanityCMSService().getMainEventId()).toBe('last');
    fakeCms([]);
    expect(await new SanityCMSService().getMainEventId()).toBeNull();
  });

  test('the flagship event is an English one, whatever the configuration says', async () => {
    // This event is configured, marked as main and sooner than the English one, so it would win if
    // the language weren't checked.
    const chinese = event('zh', 1, { language: 'zh-Hant', isMainEvent: true });
    fakeCms([chinese, event('next', 2), config('mobileAppConfig', 'zh')]);
    expect(await new SanityCMSService().getFlagshipEventId()).toBe('next');
  });

  test('its id is still known after a start without a network', async () => {
    // There is no event document here. The id comes from the configuration's reference alone.
    const cms = fakeCms([config('mobileAppConfig', 'next')]);
    await new SanityCMSService().getMainEventId();
    // The next call uses a new service, so the answer has to outlive the instance that first read
    // it.
    cms.offline = true;
    expect(await new SanityCMSService().getMainEventId()).toBe('next');
  });
});

test('lists are narrowed to the edition, and to what is shown', async () => {
  // Without a parent the field is left out altogether, which is the case that defined() tests for
  // in the clauses.
  const item = (_id: string, parent?: string, more = {}) => ({
    _id,
    ...(parent !== undefined && { parentEvent: { _ref: parent } }),
    ...more,
  });
  fakeCms([
    item('active', 'now'),
    item('old', 'then'),
    item('any'),
    item('off', 'now', { isActive: false }),
    item('cancelled', 'now', { status: 'cancelled' }),
  ]);
  // The clauses begin with "&&", so the filter starts with "true" to give them something to
  // follow. The visibility clause is always added, which is why "off" and "cancelled" appear in no
  // result.
  const select = (clauses: string, activeEventId: string | null = 'now') =>
    new SanityCMSService().client.fetch(`*[true${clauses}${subeventListVisibilityClause()}]._id`, {
      activeEventId,
    });
  expect(await select(activeEventScopeClause('now'))).toEqual(['active', 'any']);
  expect(await select(strictEventScopeClause('now'))).toEqual(['active']);
  // Without an active event both scope clauses are empty, so the documents of every edition pass.
  expect(await select(activeEventScopeClause(null), null)).toEqual(['active', 'old', 'any']);
  expect(await select(strictEventScopeClause(null), null)).toEqual(['active', 'old', 'any']);
});

test('one document is refused only when it belongs to another edition', () => {
  expect(isInActiveEventScope('then', 'now')).toBe(false);
  expect(isInActiveEventScope('now', 'now')).toBe(true);
  expect(isInActiveEventScope(null, 'now')).toBe(true);
  expect(isInActiveEventScope('then', null)).toBe(true);
});

describe('a code is looked up in the edition asked for, then the active one, then in none', () => {
  // All passes share one code, so only the edition can decide which of them is found.
  const pass = (_id: string, event?: string) => ({
    _id,
    code: 'DAY',
    ...(event !== undefined && { parentEvent: { _ref: event } }),
  });
  const documents = [
    { _id: 'unnumbered' },
    { _id: 'numbered', bookingId: 24 },
    { _id: 'lettered', bookingId: '25' },
    pass('of-unnumbered', 'unnumbered'),
    pass('of-numbered', 'numbered'),
    pass('of-lettered', 'lettered'),
    pass('of-none'),
  ];

  // The columns are the expected pass, the scope asked for and the active event. In the first row
  // the CMS id is tried before booking id 24, so "lettered" wins over "numbered". The text " 24 "
  // is trimmed and matches the number 24, and the number 25 matches the text "25". When neither
  // edition exists, the pass without an event is left.
  test.each<[string, CodeScope, string | null]>([
    ['of-lettered', { parentEventId: 'lettered', bookingId: 24 }, 'numbered'],
    ['of-numbered', { bookingId: ' 24 ' }, null],
    ['of-lettered', { bookingId: 25 }, null],
    // A booking id that is no number mustn't match an event without a booking id.
    ['of-numbered', { bookingId: 'VTHK' }, 'numbered'],
    ['of-none', { bookingId: 'VTHK' }, null],
    ['of-none', { bookingId: '' }, null],
    ['of-none', { parentEventId: 'gone' }, 'gone too'],
  ])('%s for %j while %s is active', async (expected, scope, activeEventId) => {
    fakeCms(documents);
    const lookup = codeLookupCoalesce('code == $code', { ...scope, activeEventId });
    const params = {
      code: 'DAY',
      activeEventId,
      parentEventId: scope.parentEventId,
      ...normalizeBookingIdParams(scope.bookingId),
    };
    expect(await new SanityCMSService().client.fetch(`${lookup}._id`, params)).toBe(expected);
  });
});

// The columns are the value, whether it is an id of the event service, and its forms as number and
// as text. " 0042 " becomes 42 but keeps its zeros as text. Blanks give an empty text while an
// empty value gives null, because emptiness is checked before trimming.
test.each([
  [' 123 ', true, 123, '123'],
  [0, true, 0, '0'],
  [' 0042 ', true, 42, '0042'],
  ['VTHK26', false, null, 'VTHK26'],
  ['-5', false, null, '-5'],
  ['1.5', false, null, '1.5'],
  ['  ', false, null, ''],
  ['', false, null, null],
  [null, false, null, null],
])('booking id %j', (value, isNumber, bookingIdNum, bookingIdStr) => {
  expect(isEventServiceBookingId(value)).toBe(isNumber);
  expect(normalizeBookingIdParams(value)).toEqual({ bookingIdNum, bookingIdStr });
  // Zero is a valid id and must come through as 0. Only null turns into undefined.
  expect(toWalletEventId(value)).toBe(bookingIdNum ?? undefined);
});
