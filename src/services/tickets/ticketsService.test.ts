/** @jest-environment node */
import { QueryClient } from '@tanstack/react-query';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { sanityService } from '../content/sanityService';
import { startNewSession } from '../session/storedSession';
import { filterBookingTickets } from './ticketFilters';
import { myTickets } from './ticketQueries';
import type { WalletTicket } from './ticketRecord';
import { ticketsService } from './ticketsService';

const LIST = 'v3_user_ticket_list';
const storedList = async () =>
  JSON.parse((await cacheStorage.getItemAsync(LIST)) ?? 'null') as WalletTicket[] | null;

const item = (ticketGuid: string, fields: object = {}) => ({
  ticketGuid,
  status: 'claimed',
  ticketType: 'GA1',
  eventServiceId: 24,
  ...fields,
});
const answer = (upcoming: object[], past?: object[]): FakeAnswer => ({
  body: { success: true, data: { upcoming, past } },
});
const after = (seconds: number, answered: FakeAnswer) =>
  new Promise<FakeAnswer>((resolve) => setTimeout(resolve, seconds * 1000, answered));
const answering = (...answers: (FakeAnswer | Promise<FakeAnswer>)[]) =>
  answerWith(apiClient, () => (answers.length > 1 ? answers.shift() : answers[0]));

const guidsOf = ({ data }: { data: { items: WalletTicket[] } }) =>
  data.items.map(({ ticketGuid }) => ticketGuid);
const hold = (...guids: string[]) =>
  cacheStorage.setItemAsync(LIST, JSON.stringify(guids.map((ticketGuid) => ({ ticketGuid }))));

const findType = jest.spyOn(sanityService, 'getTicketTypeByCode');
const findEvent = jest.spyOn(sanityService, 'getSubEventByBookingId');

beforeEach(async () => {
  jest.useFakeTimers({ now: Date.parse('2026-05-01T12:00:00Z') });
  jest.clearAllMocks();
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
  findType.mockResolvedValue({ _id: 'ga', name: 'Day pass', tags: [] });
  findEvent.mockResolvedValue(null);
  startNewSession();
  await cacheStorage.deleteItemAsync(LIST);
  await storage.deleteItemAsync(STORAGE_KEYS.DATA_OWNER);
});
afterEach(() => jest.useRealTimers());

describe('the list', () => {
  test('holds upcoming, then past tickets, and invitations to pay; each with its texts', async () => {
    const sent = answering(
      answer(
        [item('a'), { inviteId: 'i', paymentDue: true, status: 'cancelled' }, { status: 'issued' }],
        [
          item('b', { status: 'used' }),
          item('c', { ticketType: 'GA2', eventServiceId: undefined }),
        ],
      ),
    );
    const { data } = await ticketsService.getMyTickets();
    expect(sent[0]?.url).toBe('/api/tickets/user-events');
    expect(data.items.map(({ id, status }) => [id, status])).toEqual([
      ['a', 'active'],
      ['i', 'active'],
      ['b', 'used'],
      ['c', 'active'],
    ]);
    expect(data.items[0]?.ticketTypeName).toBe('Day pass');
    expect(findType.mock.calls).toEqual([
      ['GA1', 'en', { bookingId: '24' }],
      ['GA2', 'en', undefined],
    ]);
    expect(findEvent.mock.calls).toEqual([['24', 'en']]);
  });

  test.each([
    ['active', ['a']],
    ['used', ['b', 'c']],
    ['expired', ['b', 'c']],
    ['all', ['a', 'b', 'c']],
  ] as const)('of %s tickets', async (status, expected) => {
    const ended = { endDate: '2026-04-30T00:00:00Z' };
    answering(answer([item('a'), item('b', { status: 'used' }), item('c', ended)]));
    expect(guidsOf(await ticketsService.getMyTickets({ status }))).toEqual(expected);
  });

  test('is complete even if the CMS fails or the storage is full', async () => {
    findType.mockRejectedValue(new Error('out'));
    await hold('old');
    jest.spyOn(cacheStorage, 'setItemAsync').mockRejectedValueOnce(new Error('full'));
    answering(answer([item('a')]));
    expect(guidsOf(await ticketsService.getMyTickets())).toEqual(['a']);
  });

  test('is stored without QR codes and claim tokens', async () => {
    const secrets = { claim_token: 'SECRET', claim_link_url: '/SECRET', qrCode: 'SECRET' };
    answering(answer([item('a', secrets)]));
    const { data } = await ticketsService.getMyTickets();
    expect(data.items[0]).toMatchObject(secrets);
    expect((await storedList())?.[0]?.ticketGuid).toBe('a');
    expect(JSON.stringify(await storedList())).not.toContain('SECRET');
  });
});

describe('with a stored list', () => {
  beforeEach(() => hold('held'));

  test.each<[string, FakeAnswer]>([
    ['no network', undefined],
    ['an outage', { status: 502 }],
    ['a page in place of an answer', { body: '<html></html>' }],
    ['an answer that says nothing', { body: {} }],
    ['rows whose GUID is no text', answer([{ ticketGuid: {} }, { ticketGuid: 7 }])],
    ['rows that name nothing', answer([{ ticketGuid: null, inviteId: null, status: 'issued' }])],
    [
      'such a row beside an unpaid invitation',
      answer([{ ticketGuid: 7 }, { inviteId: 'i', paymentDue: true }]),
    ],
    ['a list that is none', { body: { success: true, data: { upcoming: {}, past: [] } } }],
    ['a refusal with good manners', { body: { success: false } }],
  ])('%s shows the stored one, and keeps it', async (_case, answered) => {
    answering(answered);
    expect(guidsOf(await ticketsService.getMyTickets())).toEqual(['held']);
    expect((await storedList())?.[0]?.ticketGuid).toBe('held');
  });

  test('a slow network shows it after 3 s, and the new one when it arrives', async () => {
    answering(after(10, answer([item('new')])));
    const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
    const shown = client.fetchQuery(myTickets('mei'));
    await jest.advanceTimersByTimeAsync(2999);
    expect(client.getQueryData(myTickets('mei').queryKey)).toBeUndefined();
    await jest.advanceTimersByTimeAsync(1);
    expect(guidsOf(await shown)).toEqual(['held']);
    await jest.advanceTimersByTimeAsync(7001);
    expect(guidsOf(client.getQueryData(myTickets('mei').queryKey)!)).toEqual(['new']);
    expect((await storedList())?.[0]?.ticketGuid).toBe('new');
  });

  test('an invalid row is dropped, and an invalid field gets its default', async () => {
    const rows = [null, 7, {}, { ticketGuid: 'held', tags: null, eventLocation: 1 }];
    await cacheStorage.setItemAsync(LIST, JSON.stringify(rows));
    answering(undefined);
    const { data } = await ticketsService.getMyTickets();
    expect(data.items).toMatchObject([{ id: 'held', tags: [], eventLocation: '' }]);
  });

  test.each([
    ['[]', 'an empty list'],
    ['[null,{"id":"held"}]', 'Network Error'],
  ])('a stored %s is, without a network, %s', async (stored, expected) => {
    await cacheStorage.setItemAsync(LIST, stored);
    answering(undefined);
    const shown = await ticketsService.getMyTickets().then(
      ({ data }) => (data.items.length === 0 ? 'an empty list' : data.items),
      (error: Error) => error.message,
    );
    expect(shown).toBe(expected);
  });

  test('it isn’t shown to another visitor', async () => {
    await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, 'ken');
    await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei","email":""}');
    answering(undefined);
    await expect(ticketsService.getMyTickets()).rejects.toThrow('Network Error');
  });
});

test('tickets don’t wait for a CMS that never answers, and those seen before keep its texts', async () => {
  answering(answer([item('a'), item('gone')]));
  await ticketsService.getMyTickets();
  findType.mockReturnValue(new Promise(() => undefined));
  answering(
    answer([item('a', { status: 'used', queueNumber: 9, intendedHolderSub: 'ken' }), item('new')]),
  );
  const shown = ticketsService.getMyTickets();
  await jest.advanceTimersByTimeAsync(3000);
  expect(
    (await shown).data.items.map(({ id, status, ticketTypeName }) => [id, status, ticketTypeName]),
  ).toEqual([
    ['a', 'used', 'Day pass'],
    ['new', 'active', 'GA1'],
  ]);
  expect(await storedList()).toMatchObject([
    { queueNumber: 9, intendedHolderSub: 'ken' },
    { id: 'new' },
  ]);
});

test.each([
  ['of an earlier call', () => ticketsService.getMyTickets()],
  ['to somebody who has signed out', async () => void startNewSession()],
])('a late answer %s is stored nowhere and shown to nobody', async (_case, meanwhile) => {
  await hold('held');
  answering(after(5, answer([item('late')])), answer([item('newer')]));
  const onLateAnswer = jest.fn();
  void ticketsService.getMyTickets({ onLateAnswer });
  await jest.advanceTimersByTimeAsync(3500);
  await meanwhile();
  await jest.advanceTimersByTimeAsync(5000);
  expect(onLateAnswer).not.toHaveBeenCalled();
  expect((await storedList())?.[0]?.ticketGuid).not.toBe('late');
});

test('each new list fetches the payloads that the phone still lacks', async () => {
  const batches: unknown[] = [];
  let guids = ['a'];
  answerWith(apiClient, ({ url, body }) => {
    if (!url.endsWith('/batch-qr-payload')) return answer(guids.map((guid) => item(guid)));
    const { ticketGuids } = body as { ticketGuids: string[] };
    batches.push(ticketGuids);
    const data = { v: 'v3', dpk: 'this phone' };
    const results = ticketGuids.map((ticketGuid) => ({ ticketGuid, success: true, data }));
    return after(1, { body: { results } });
  });
  await ticketsService.getMyTickets();
  guids = ['a', 'new'];
  await ticketsService.getMyTickets();
  await jest.advanceTimersByTimeAsync(2000);
  expect(batches).toEqual([['a'], ['new']]);
});

test('the stored codes of tickets that are gone are deleted', async () => {
  await storage.setItemAsync('v3_cached_tickets_index', '["a","gone"]');
  await storage.setItemAsync('v3_ticket_payload_gone', '{}');
  answering(answer([item('a')]));
  await ticketsService.getMyTickets();
  await jest.advanceTimersByTimeAsync(0);
  expect(await storage.getItemAsync('v3_ticket_payload_gone')).toBeNull();
  expect(await storage.getItemAsync('v3_cached_tickets_index')).toBe('["a"]');
});

test('a ticket whose texts of the CMS can’t be read stays, and so does its code', async () => {
  await storage.setItemAsync('v3_cached_tickets_index', '["a"]');
  findType.mockResolvedValue({ _id: 'ga', name: 'Day pass', tags: [null] } as never);
  answering(answer([item('a')]));
  expect(guidsOf(await ticketsService.getMyTickets())).toEqual(['a']);
  await jest.advanceTimersByTimeAsync(0);
  expect(await storage.getItemAsync('v3_cached_tickets_index')).toBe('["a"]');
});

test('a list with a row that can’t be read deletes no code', async () => {
  await storage.setItemAsync('v3_cached_tickets_index', '["a","b"]');
  answering(answer([item('a'), { ticketGuid: ['b'] }]));
  expect(guidsOf(await ticketsService.getMyTickets())).toEqual(['a']);
  await jest.advanceTimersByTimeAsync(0);
  expect(await storage.getItemAsync('v3_cached_tickets_index')).toBe('["a","b"]');
});

test('pending claims name their event and the person they are for', async () => {
  findType.mockResolvedValue(null);
  findEvent.mockResolvedValue({ _id: 'e', _type: 'event', title: 'Night Tide' });
  const ticketType = { ticket_short_name: 'VIP', event_id: 24, event_name: 'Tide', venue: 'Pier' };
  const claims = ['mei', 'ken', 'ken'].map((intended_holder_sub, index) => ({
    ticket_guid: String(index),
    status: 'issued',
    ticketType,
    intended_holder_sub,
  }));
  const sent = answerWith(apiClient, ({ url }) => {
    if (url.endsWith('/pending-claims')) return { body: { data: { data: claims } } };
    const person = { firstName: 'Ken', lastName: 'Ho', email: 'ken@festival.example' };
    return url.endsWith('/ken') ? { body: { data: person } } : undefined;
  });
  const [first, second] = await ticketsService.getPendingClaims();
  expect(first).toMatchObject({ eventTitle: 'Night Tide', holderName: '', holderEmail: '' });
  expect(second).toMatchObject({ holderName: 'Ken Ho', holderEmail: 'ken@festival.example' });
  expect(findType.mock.calls).toEqual([['VIP', 'en', { bookingId: '24' }]]);
  expect(sent).toHaveLength(3);

  answering({ body: { success: true, data: {} } });
  expect(await ticketsService.getPendingClaims()).toEqual([]);
});

test('a failed call tells what the back end said', async () => {
  const body = { message: 'Not now', errorCode: 'BUSY', retryable: true };
  answering({ status: 409, body });
  await expect(ticketsService.getMyTickets()).rejects.toMatchObject({
    name: 'TicketsServiceError',
    message: 'Not now',
    statusCode: 409,
    code: 'BUSY',
    retryable: true,
  });
});

test('gives the status of a ticket, or null', async () => {
  const ask = () => ticketsService.checkTicketStatus('a/b');
  const sent = answering(
    { body: { data: { status: 'redeemed' } } },
    { body: { status: 'issued' } },
    undefined,
  );
  expect([await ask(), await ask(), await ask()]).toEqual(['redeemed', 'issued', null]);
  expect(sent[0]?.url).toBe('/api/tickets/a%2Fb/status');
});

test('bookings are slots, and invitations once they are answered', () => {
  const slot = { requiresReservation: true, fromInvitation: false };
  const invitation = { isRSVPEvent: true, requiresReservation: false };
  const tickets = [
    { id: 'slot', ...slot },
    { id: 'invited slot', ...slot, fromInvitation: true },
    { id: 'answered', ...invitation, rawStatus: 'claimed' },
    { id: 'open', ...invitation, rawStatus: 'issued' },
    { id: 'complete', ...invitation, rawStatus: 'issued', bookingComplete: true },
    { id: 'ticket', requiresReservation: false },
  ] as WalletTicket[];
  expect(filterBookingTickets(tickets).map(({ id }) => id)).toEqual([
    'slot',
    'answered',
    'complete',
  ]);
});
