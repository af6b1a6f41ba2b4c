/** @jest-environment node */
import { type ChildProcess, spawn } from 'node:child_process';

import { storage } from '../../platform/storage';
import { apiClient } from '../api/apiClient';
import { sanityService } from '../content/sanityService';
import { deviceKeyService } from '../device/deviceKeyService';
import { authService } from '../session/authService';
import type { V3QrPayload } from './ticketQr';
import { qrCache } from './ticketQr';
import { ticketsService } from './ticketsService';

/**
 * Has the sandbox's gate scan the codes that the app shows. The gate is a separate program with its
 * own decoder. The device key is the browser's.
 */
jest.unmock('../../platform/deviceKey.web');
// Here `get` and `put` return plain values instead of IndexedDB requests. That works because
// `requestResult` is replaced as well and just passes its argument on. The two must be changed
// together.
jest.mock('../../platform/indexedDb.web', () => {
  const entries = new Map<string, unknown>();
  const objectStore = () => ({
    get: (key: string) => entries.get(key),
    put: (value: unknown, key: string) => entries.set(key, value),
    delete: (key: string) => entries.delete(key),
  });
  return {
    openDatabase: async () => ({ transaction: () => ({ objectStore }) }),
    requestResult: async (result: unknown) => result,
  };
});

let sandbox: ChildProcess;
let url = '';

/**
 * Uses `fetch` and not `apiClient`, so the gate can still be reached while `showOffline` has cut
 * off the app.
 */
async function post(path: string, body: object) {
  const answer = await fetch(url + path, { method: 'POST', body: JSON.stringify(body) });
  return (await answer.json()) as { accepted?: boolean; reason?: string };
}
/**
 * Works only if the ticket's payload has been stored before, by a refresh or a prefetch. Tests
 * that read it without a refresh of their own depend on what ran earlier in this file.
 */
const storedPayload = async (ticketGuid: string) =>
  JSON.parse((await storage.getItemAsync(`v3_ticket_payload_${ticketGuid}`)) ?? '') as V3QrPayload;
const scan = (text: string) => post('/gate/scan', { text });

beforeAll(async () => {
  // Port 0 lets the system choose a free port, so parallel runs don't collide. Node leaves out
  // environment entries that are undefined, so a value set in the shell doesn't reach the sandbox.
  // Its output is piped because the address is read from there.
  sandbox = spawn('node_modules/.bin/node', ['sandbox/main.ts'], {
    env: { ...process.env, SANDBOX_PORT: '0', SANDBOX_APP_URL: undefined },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  // Output without an address is ignored. If none is ever printed, the promise stays pending and
  // the time limit of 20 seconds ends the setup.
  url = await new Promise<string>((resolve) => {
    sandbox.stdout?.on('data', (text) => {
      const address = /http:\/\/localhost:\d+/.exec(String(text))?.[0];
      if (address !== undefined) resolve(address);
    });
  });
  // The clients must point to the sandbox before the login, which has to be answered by it.
  apiClient.getClient().defaults.baseURL = url;
  Object.assign(sanityService.client.settings, { cdnUrl: url, apiUrl: url });
  await deviceKeyService.initializeDeviceKey();
  await authService.login({ email: 'mei@festival.example', password: 'Lantern-88' });
}, 20_000);
// Without this the child process would outlive the tests.
afterAll(() => sandbox.kill());

/** A ticket that hasn't been scanned yet. */
async function nextTicket(): Promise<string> {
  // A ticket that the gate has accepted is no longer active, so the next call finds a different
  // one. Each accepted scan therefore uses up one of the sandbox's tickets.
  const { data } = await ticketsService.getMyTickets({ status: 'active' });
  const ticket = data.items.find(({ ticketGuid }) => ticketGuid !== '');
  return ticket?.ticketGuid ?? '';
}

/** Shows a ticket as after a restart of the app, offline. */
async function showOffline(ticketGuid: string): Promise<string> {
  // Without clearing the cache, the code could come from memory, and the test wouldn't show that
  // the stored payload is enough.
  qrCache.clear();
  const { adapter } = apiClient.getClient().defaults;
  apiClient.getClient().defaults.adapter = () => Promise.reject(new Error('offline'));
  try {
    return (await ticketsService.refreshTicketQR(ticketGuid)).qrCode;
  } finally {
    // Restored even if the refresh throws, since all tests share this client and the later ones
    // need the network.
    apiClient.getClient().defaults.adapter = adapter;
  }
}

test('the gate accepts a code once, and the app gets the new status', async () => {
  const ticketGuid = await nextTicket();
  const { qrCode } = await ticketsService.refreshTicketQR(ticketGuid);
  // Asked before the first scan, so that the change to "redeemed" below is shown to come from the
  // gate.
  expect(await ticketsService.checkTicketStatus(ticketGuid)).toBe('claimed');
  expect(await scan(qrCode)).toMatchObject({ accepted: true, ticketGuid });
  expect(await scan(qrCode)).toMatchObject({ accepted: false, reason: 'NOT_VALID' });
  expect(await ticketsService.checkTicketStatus(ticketGuid)).toBe('redeemed');
  const { data } = await ticketsService.getMyTickets();
  expect(data.items.find((ticket) => ticket.ticketGuid === ticketGuid)?.status).toBe('used');
});

test('the gate refuses a code that was changed anywhere', async () => {
  const { qrCode } = await ticketsService.refreshTicketQR(await nextTicket());
  // Goes back from the last character in steps of five: a code of 101 characters is changed at
  // 100, 95 and so on down to 0. Each round changes one character of the original code.
  for (let place = qrCode.length - 1; place >= 0; place -= 5) {
    // The replacement always differs from what stood there: "0" becomes "1", and anything else
    // becomes "0".
    const other = qrCode.charAt(place) === '0' ? '1' : '0';
    const changed = qrCode.slice(0, place) + other + qrCode.slice(place + 1);
    expect(await scan(changed)).toMatchObject({ accepted: false });
  }
});

test('the gate accepts a prefetched ticket that is shown offline', async () => {
  const { data } = await ticketsService.getMyTickets();
  await ticketsService.syncOfflinePayloads(data.items);
  expect(await scan(await showOffline(await nextTicket()))).toMatchObject({ accepted: true });
});

test('time and signature of an earlier presentation are replaced', async () => {
  const payload = await storedPayload(await nextTicket());
  // The order matters: `pt` comes after the spread and replaces the payload's own value, while
  // `ds` comes before it and counts only if the payload has none.
  const shownBefore = { ds: 'old', ...payload, pt: 1 };
  const { qrCode } = await ticketsService.processPayloadToQrData(shownBefore);
  expect(await scan(qrCode)).toMatchObject({ accepted: true });
});

test.each([
  [-10, 'TOO_OLD'],
  [10, 'CLOCK'],
])('a code shown %i minutes from now is refused', async (minutes, reason) => {
  const ticketGuid = await nextTicket();
  await ticketsService.refreshTicketQR(ticketGuid);
  const payload = await storedPayload(ticketGuid);
  const now = Date.now() + minutes * 60_000;
  // Only the app's clock is moved. The gate runs in its own process and keeps the real time, so
  // with -10 the code looks ten minutes old to it.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now);
  const { qrCode } = await ticketsService.processPayloadToQrData(payload);
  clock.mockRestore();
  expect(await scan(qrCode)).toMatchObject({ accepted: false, reason });
});

test('the gate refuses a ticket that was copied to another phone', async () => {
  const payload = await storedPayload(await nextTicket());
  // The payload is read first and stays the same; only the key changes. The old key isn't put
  // back, so a test added below this one would run with the new key.
  await deviceKeyService.invalidateDeviceKey();
  await deviceKeyService.initializeDeviceKey();
  const { qrCode } = await ticketsService.processPayloadToQrData(payload);
  expect(await scan(qrCode)).toMatchObject({ accepted: false, reason: 'NOT_YOUR_PHONE' });
});
