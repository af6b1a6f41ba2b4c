/** @jest-environment node */
import { STORAGE_KEYS } from '../../config/storageKeys';
import { deviceKeys } from '../../platform/deviceKey';
import { storage } from '../../platform/storage';
import {
  answerWith,
  type FakeAnswer,
  makeToken,
  NOT_ACCEPTED,
  type SentRequest,
} from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { deviceKeyService } from '../device/deviceKeyService';
import { clearOfflineCopies } from '../session/visitorData';
import { qrCache, type TicketQrData, type V3QrPayload } from './ticketQr';
import type { WalletTicket } from './ticketRecord';
import { ticketsService } from './ticketsService';

const GUID = 'ticket-1';
const NOW = Date.parse('2026-05-01T12:00:00Z');
const seconds = (from: number) => Math.floor(NOW / 1000) + from;
const payload = (fields: V3QrPayload = {}): V3QrPayload => ({
  v: 'v3',
  t: GUID,
  u: seconds(86_400),
  dpk: 'key',
  pw: 120,
  qn: 7,
  ...fields,
});
const shown = (secondsLeft: number): TicketQrData => ({
  qrCode: `CODE ${secondsLeft}`,
  qrExpiryDate: new Date(NOW + secondsLeft * 1000).toISOString(),
  queueNumber: '7',
});

const PAYLOAD = `v3_ticket_payload_${GUID}`;
const SHOWN = `active_qr_presentation_${GUID}`;
const INDEX = 'v3_cached_tickets_index';
const stored = async (name: string) =>
  JSON.parse((await storage.getItemAsync(name)) ?? 'null') as unknown;

/** Stores entries as an earlier run of the app would have. */
async function hold(entries: { payload?: V3QrPayload; shown?: TicketQrData; owner?: string }) {
  if (entries.payload) await storage.setItemAsync(PAYLOAD, JSON.stringify(entries.payload));
  if (entries.shown) await storage.setItemAsync(SHOWN, JSON.stringify(entries.shown));
  await storage.setItemAsync(INDEX, JSON.stringify([GUID]));
  await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, entries.owner ?? 'mei');
}

const SILENCE = new Promise<never>(() => undefined);
const answering = (answer: FakeAnswer | Promise<FakeAnswer>): SentRequest[] =>
  answerWith(apiClient, () => answer);
const issuing = (fields?: V3QrPayload) => answering({ body: { data: payload(fields) } });

/** Runs a refresh, and gives its result and how long it took. */
async function refresh() {
  const start = Date.now();
  const outcome = ticketsService.refreshTicketQR(GUID).then(
    (code) => ({ code, waited: Date.now() - start }),
    (error: unknown) => ({ error, waited: Date.now() - start }),
  );
  for (let second = 0; second < 60; second += 1) await jest.advanceTimersByTimeAsync(1000);
  return Promise.race([outcome, { waited: Infinity }]) as Promise<{
    code?: TicketQrData;
    error?: unknown;
    waited: number;
  }>;
}

beforeEach(async () => {
  jest.restoreAllMocks();
  jest.useFakeTimers({ now: NOW });
  for (const method of ['warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => undefined);
  }
  await ticketsService.clearAllV3TicketCaches();
  await storage.deleteItemAsync(STORAGE_KEYS.DATA_OWNER);
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, '{"id":"mei","email":"mei@festival.example"}');
  await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, makeToken(86_400));
  await deviceKeyService.initializeDeviceKey();
});
afterEach(() => jest.useRealTimers());

describe('online', () => {
  test('shows a signed code, and stores its payload', async () => {
    const sent = issuing();
    const { code, waited } = await refresh();
    expect(code).toMatchObject({
      qrExpiryDate: new Date(NOW + 120_000).toISOString(),
      queueNumber: '7',
    });
    expect(waited).toBe(0);
    expect(await stored(PAYLOAD)).toEqual(payload());
    expect(await stored(SHOWN)).toEqual(code);
    expect(sent).toMatchObject([
      {
        method: 'post',
        url: `/api/tickets/${GUID}/qr-payload`,
        body: { publicKey: await deviceKeyService.getPublicKey() },
      },
    ]);
  });

  test.each([
    ['a code with 6 s left stays', 6, true],
    ['one with 4 s left gives way to a new one', 4, false],
  ])('%s, and the payload is renewed', async (_case, left, stays) => {
    await hold({ payload: payload({ u: seconds(60) }), shown: shown(left) });
    issuing();
    const { code, waited } = await refresh();
    expect(code?.qrCode === shown(left).qrCode).toBe(stays);
    expect(waited).toBe(0);
    expect(await stored(PAYLOAD)).toEqual(payload());
  });

  test('the next code doesn’t wait for a look at the payload of the last one', async () => {
    issuing();
    await refresh();
    jest.setSystemTime(NOW + 130_000);
    const read = jest.spyOn(storage, 'getItemAsync');
    expect((await refresh()).code).toBeDefined();
    expect(read).not.toHaveBeenCalledWith(PAYLOAD);
  });

  test('without a device key the payload is shown unsigned, and not stored', async () => {
    await deviceKeyService.invalidateDeviceKey();
    jest.spyOn(deviceKeys, 'isSecureElementAvailable').mockResolvedValue(false);
    const sent = issuing({ v: 'v2', qn: 0 });
    const { code } = await refresh();
    expect(code?.queueNumber).toBe('N/A');
    expect(sent).toMatchObject([{ method: 'get' }]);
    expect([await stored(PAYLOAD), await stored(SHOWN)]).toEqual([null, code]);
  });

  test('the same goes for a key that can’t sign', async () => {
    jest.spyOn(deviceKeys, 'sign').mockRejectedValue(new Error('out of order'));
    const sent = issuing({ v: 'v2' });
    expect((await refresh()).code).toBeDefined();
    expect(sent).toMatchObject([{ method: 'get' }]);
  });

  test('a full phone still shows the code', async () => {
    issuing();
    jest.spyOn(storage, 'setItemAsync').mockRejectedValue(new Error('full'));
    expect((await refresh()).code).toBeDefined();
  });
});

describe.each([
  ['no network', undefined, 0],
  ['a refusal', { status: 403 }, 0],
  ['an answer without a payload', { body: { data: null } }, 0],
  ['an empty payload', { body: { success: true, data: {} } }, 0],
  ['a number as version', { body: { data: { ...payload(), v: 3 } } }, 0],
  ['a number as ticket', { body: { data: { ...payload(), t: 17 } } }, 0],
  ['a refusal with status 200', { body: { success: false, data: { v: 'v3' } } }, 0],
  ['a back end that takes the call and never answers', SILENCE, 700],
])('with %s', (_case, answer, waitMs) => {
  beforeEach(() => answering(answer));

  test.each([
    ['a code that is valid', { shown: shown(60) }, 'CODE 60', 0],
    ['a code for its last seconds', { shown: shown(4.5) }, 'CODE 4.5', waitMs],
    ['a new code of a valid payload', { payload: payload(), shown: shown(-1) }, '', waitMs],
  ])('shows %s', async (_what, held, expected, waits) => {
    await hold(held);
    const { code, waited } = await refresh();
    expect(code?.qrCode).toContain(expected);
    expect(code?.qrCode).not.toBe(shown(-1).qrCode);
    expect(waited).toBe(waits);
  });

  test.each<[string, Parameters<typeof hold>[0]]>([
    ['nothing', {}],
    ['a payload past its end', { payload: payload({ u: seconds(-1) }), shown: shown(-1) }],
    ['another person’s ticket', { payload: payload(), shown: shown(60), owner: 'ken' }],
  ])('shows no code of %s', async (_what, held) => {
    await hold(held);
    const { code } = await refresh();
    expect(code).toBeUndefined();
  });
});

test('throws the original error of the request', async () => {
  answering({ status: 401 });
  expect((await refresh()).error).toMatchObject({ response: { status: 401 } });
});

test('a token renewal that never ends doesn’t block the stored ticket', async () => {
  await hold({ payload: payload() });
  await storage.setItemAsync(STORAGE_KEYS.ACCESS_TOKEN, makeToken(-10));
  await storage.setItemAsync(STORAGE_KEYS.REFRESH_TOKEN, 'refresh');
  const sent = answering(SILENCE);
  const { code, waited } = await refresh();
  expect(code).toBeDefined();
  expect(waited).toBe(700);
  expect(sent.map(({ url }) => url)).toEqual(['/api/auth/refresh']);
});

test('a late answer replaces the stored payload, but not the code that is shown', async () => {
  await hold({ payload: payload() });
  const late = payload({ u: seconds(9999) });
  answering(
    new Promise((resolve) => setTimeout(resolve, 10_000, { body: { data: { data: late } } })),
  );
  const { code } = await refresh();
  expect(await stored(PAYLOAD)).toEqual(late);
  expect(await stored(SHOWN)).toEqual(code);
});

test('nothing of a late answer is stored after a sign-out', async () => {
  answering(new Promise((resolve) => setTimeout(resolve, 500, { body: { data: payload() } })));
  const code = expect(ticketsService.refreshTicketQR(GUID)).rejects.toThrow('no longer good');
  await jest.advanceTimersByTimeAsync(100);
  await ticketsService.clearAllV3TicketCaches();
  await jest.advanceTimersByTimeAsync(1000);
  await code;
  expect([await stored(PAYLOAD), await stored(SHOWN), qrCache.size]).toEqual([null, null, 0]);
});

test('a code that is read during a sign-out isn’t kept', async () => {
  await hold({ shown: shown(60) });
  answering(undefined);
  const read = storage.getItemAsync;
  jest.spyOn(storage, 'getItemAsync').mockImplementation(async (name) => {
    const text = await read(name);
    if (name === SHOWN) await ticketsService.clearAllV3TicketCaches();
    return text;
  });
  await refresh();
  expect(qrCache.size).toBe(0);
});

test('clearing the session deletes the codes from all stores', async () => {
  issuing();
  await ticketsService.refreshTicketQR(GUID);
  await jest.advanceTimersByTimeAsync(0);
  expect([await stored(PAYLOAD), await stored(SHOWN)]).not.toContain(null);
  await clearOfflineCopies();
  expect([await stored(PAYLOAD), await stored(SHOWN), await stored(INDEX)]).toEqual([
    null,
    null,
    null,
  ]);
});

test('a clock that was set back makes no code last longer', async () => {
  await hold({ payload: payload(), shown: shown(600) });
  answering(undefined);
  const { code } = await refresh();
  expect(code?.qrExpiryDate).toBe(new Date(NOW + 120_000).toISOString());
});

test('payloads of a lost device key are deleted', async () => {
  deviceKeyService.onKeyChanged = () => ticketsService.clearAllV3TicketCaches();
  await hold({ payload: payload(), shown: shown(60) });
  await deviceKeys.deleteKey('veltrim-device-key-v1');
  answering(undefined);
  qrCache.clear();
  await refresh();
  expect([await stored(PAYLOAD), await stored(SHOWN)]).toEqual([null, null]);
});

test('a code of a lost key is not shown with the signature of the next one', async () => {
  deviceKeyService.onKeyChanged = () => ticketsService.clearAllV3TicketCaches();
  await hold({ payload: payload() });
  answering(undefined);
  const sign = deviceKeys.sign;
  jest
    .spyOn(deviceKeys, 'sign')
    // Signing the challenge still succeeds.
    .mockImplementationOnce(sign)
    .mockImplementationOnce(async (text, alias) => {
      await deviceKeys.deleteKey(alias);
      return sign(text, alias);
    });
  expect((await refresh()).code).toBeUndefined();
});

test.each([
  [undefined, 300],
  [0, 300],
  [0.5, 30],
  [5, 300],
  [59, 3540],
  [60, 60],
  [120, 120],
])('a window of %p lasts %i s', async (pw, expected) => {
  const { qrExpiryDate } = await ticketsService.processPayloadToQrData(payload({ pw }));
  expect(ticketsService.getTimeUntilQRExpiry(qrExpiryDate)).toBe(expected * 1000);
});

describe('fetching ahead', () => {
  const ticket = (ticketGuid: string) => ({ ticketGuid, status: 'active' }) as WalletTicket;
  const keep = (guid: string, fields: V3QrPayload) =>
    storage.setItemAsync(`v3_ticket_payload_${guid}`, JSON.stringify(payload(fields)));

  test('asks once, for what is missing, unbound or about to end', async () => {
    await hold({});
    await keep('good', {});
    await keep('endless', { u: undefined });
    await keep('unbound', { dpk: 'TBD' });
    await keep('ending', { u: seconds(82_799) });
    const results = [
      { ticketGuid: 'missing', success: true, data: payload({ t: 'missing' }) },
      { success: true, data: payload({ t: 'unbound' }) },
      { ticketGuid: 'ending', success: false, error: 'No' },
      { ticketGuid: 'good', success: true, data: { ...payload(), t: 17 } },
      { ticketGuid: 'good', success: true, data: payload({ v: 'v2', version: 'v3' }) },
    ];
    const sent = answering({ body: { data: { data: { results } } } });
    const guids = ['good', 'endless', 'missing', 'unbound', 'ending', ''];
    await ticketsService.syncOfflinePayloads(guids.map(ticket));
    await jest.advanceTimersByTimeAsync(0);

    expect(sent).toMatchObject([{ body: { ticketGuids: ['missing', 'unbound', 'ending'] } }]);
    expect(await stored('v3_ticket_payload_missing')).toEqual(payload({ t: 'missing' }));
    expect(await stored('v3_ticket_payload_unbound')).toEqual(payload({ t: 'unbound' }));
    expect(await stored('v3_ticket_payload_good')).toEqual(payload());

    sent.length = 0;
    await ticketsService.syncOfflinePayloads(['good', 'missing'].map(ticket));
    expect(sent).toEqual([]);
    await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, 'ken');
    await ticketsService.syncOfflinePayloads([ticket('good')]);
    expect(sent).toHaveLength(1);
  });

  test('reads only once whose tickets they are', async () => {
    answering(undefined);
    const read = jest.spyOn(storage, 'getItemAsync');
    await ticketsService.syncOfflinePayloads(['a', 'b', 'c'].map(ticket));
    expect(read.mock.calls.flat().filter((key) => key === STORAGE_KEYS.DATA_OWNER)).toHaveLength(1);
  });

  test('stores nothing after a sign-out', async () => {
    const results = [{ success: true, data: payload() }];
    answering(new Promise((resolve) => setTimeout(resolve, 500, { body: { results } })));
    const sync = ticketsService.syncOfflinePayloads([ticket(GUID)]);
    await jest.advanceTimersByTimeAsync(100);
    await ticketsService.clearAllV3TicketCaches();
    await jest.advanceTimersByTimeAsync(1000);
    await sync;
    expect(await stored(PAYLOAD)).toBeNull();
  });

  test('renews codes that last for hours only once an hour, unless that has failed', async () => {
    const issue = (hours: number) => payload({ u: Math.floor(Date.now() / 1000) + hours * 3600 });
    const results = () => [{ success: true, data: issue(6) }];
    await hold({ payload: issue(6) });
    let isOnline = false;
    const sent = answerWith(apiClient, () =>
      isOnline ? { body: { results: results() } } : undefined,
    );
    const requestsAfter = async (minutes: number) => {
      jest.setSystemTime(Date.now() + minutes * 60_000);
      sent.length = 0;
      await ticketsService.syncOfflinePayloads([ticket(GUID)]);
      return sent.length;
    };
    expect(await requestsAfter(0)).toBe(1);
    isOnline = true;
    expect(await requestsAfter(1)).toBe(1);
    expect(await requestsAfter(1)).toBe(0);
    expect(await requestsAfter(58)).toBe(0);
    expect(await requestsAfter(1)).toBe(1);
  });

  test.each([
    ...NOT_ACCEPTED,
    { body: { results: [] } },
    { body: { results: [null, { ticketGuid: GUID, success: true }] } },
    { body: { results: [{ ticketGuid: GUID, success: true, data: {} }] } },
  ])('a code that still works survives a renewal that is answered by %j', async (answer) => {
    const held = payload({ u: seconds(3600) });
    await hold({ payload: held });
    const sent = answering(answer);
    await ticketsService.syncOfflinePayloads([ticket(GUID)]);
    expect(sent).toHaveLength(1);
    expect(await stored(PAYLOAD)).toEqual(held);
  });

  test('never fails', async () => {
    answering({ body: { data: 'out of order' } });
    await ticketsService.syncOfflinePayloads([ticket(GUID)]);
    answering(undefined);
    await ticketsService.syncOfflinePayloads([ticket(GUID)]);
    expect(console.error).toHaveBeenCalledTimes(2);
  });
});
