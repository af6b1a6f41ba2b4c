/*
 * Tests the booth links, the short links and the search for the install referrer together, with
 * the real services working on each other. Only the edges are replaced: fetch, the referrer
 * reader, the console and the clock. Results are checked through return values, storage, the
 * request bodies and the diagnostics log. Each test sets the service's answer it needs, and the
 * fake clock lets it pass pauses and time limits without waiting.
 */
import { STORAGE_KEYS } from '../../config/storageKeys';
import { readInstallReferrer } from '../../platform/installReferrer';
import { InstallReferrerError } from '../../platform/installReferrer.types';
import { storage } from '../../platform/storage';
import { diagnosticsService } from '../diagnostics/diagnosticsService';
import { deleteEntries } from '../session/storedSession';
import { dubDeepLinkService } from './dubDeepLinkService';
import { parseFoodBoothsLink, resolveFoodBoothsScan, toFoodBoothsPath } from './foodBoothsLink';
import { installReferrerTracker } from './installReferrerTracker';

// Jest moves this call above the imports, so the factory must create its mock itself and can't use
// constants of this file.
jest.mock('../../platform/installReferrer', () => ({ readInstallReferrer: jest.fn() }));

const { DEFERRED_LINK_CHECKED, DEFERRED_LINK_DESTINATION, DUB_CLICK_ID } = STORAGE_KEYS;
const SHORT = 'https://go.veltrim.example/abc';
const CLAIM = 'https://f.example/tickets/claim/5ec2e7';

const service = jest.fn();
/**
 * The body stays readable when the status is an error, so a test can show that the status alone
 * makes the answer fail.
 */
const answer = (body: unknown, status = 200) =>
  service.mockResolvedValue({ ok: status < 300, status, json: async () => body });
/**
 * The request never settles by itself; it rejects only when the caller's signal aborts it.
 */
const staySilent = () =>
  service.mockImplementation(
    (_url, { signal }: { signal: AbortSignal }) =>
      new Promise((_, reject) => signal.addEventListener('abort', () => reject(new Error('cut')))),
  );

/**
 * Starts the work, moves the fake clock and returns the result, or undefined if the work hasn't
 * resolved by then. Awaiting the work directly would hang, since its timers only run when the
 * clock is moved.
 */
async function within<T>(milliseconds: number, work: Promise<T>) {
  const result = jest.fn();
  void work.then(result);
  await jest.advanceTimersByTimeAsync(milliseconds);
  return result.mock.calls[0]?.[0] as T | undefined;
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  for (const method of ['log', 'error'] as const) jest.spyOn(console, method).mockReturnValue();
  globalThis.fetch = service;
  // A leftover "checked" flag would make the tracker skip its search in the next test.
  await deleteEntries([DEFERRED_LINK_CHECKED, DEFERRED_LINK_DESTINATION, DUB_CLICK_ID]);
});

it.each([
  ['roruvuveva://FOOD-BOOTHS', {}],
  ['roruvuveva://food-booths/any?booth=b1', { brandId: 'b1' }],
  [' food-booths ', {}],
  ['https://x.example/hk/Food-Booths/?event=%2024%20&booth=', { eventId: '24' }],
  [toFoodBoothsPath({ eventId: 'a&b', brandId: 'c d' }), { eventId: 'a&b', brandId: 'c d' }],
  ['/food-booths-2', undefined],
  ['https://food-booths', undefined],
  ['https://', undefined],
  [' ', undefined],
])('reads the booth link "%s"', (text, link) => {
  // toEqual ignores undefined properties, so {} stands for a link whose two ids are both
  // undefined.
  expect(parseFoodBoothsLink(text)).toEqual(link);
});

describe('a short link', () => {
  it('is the only scanned text that is reported', async () => {
    answer({ clickId: 'c1', link: { url: 'https://f.example/food-booths?booth=b1' } });
    expect(await resolveFoodBoothsScan('VOUCHER-1')).toBeUndefined();
    expect(await resolveFoodBoothsScan(SHORT)).toEqual({ brandId: 'b1' });
    // One body for two scans proves that the voucher text was never sent to the service.
    expect(service.mock.calls.map(([, { body }]) => body)).toEqual([`{"deepLink":"${SHORT}"}`]);
    expect(await storage.getItemAsync(DUB_CLICK_ID)).toBe('c1');
  });

  // The 404 answer carries a usable address on purpose: it must still be ignored.
  it.each([
    ['refuses', () => answer({ link: { url: CLAIM } }, 404)],
    ['names no destination', () => answer({ link: { url: 7 } })],
    ['answers nothing', () => answer(null)],
    ['stays silent', staySilent],
  ])('leads to itself when the service %s', async (_, misbehave) => {
    misbehave();
    // 5000 ms is the time limit of reportOpening, so the silent request is aborted just as the
    // clock gets there.
    expect(await within(5000, dubDeepLinkService.trackDeepLinkOpen(SHORT))).toBe(SHORT);
  });
});

describe('the install referrer', () => {
  const read = jest.mocked(readInstallReferrer);
  const referrer = (installReferrer: string) => ({
    installReferrer,
    referrerClickTimestampSeconds: 1,
    installBeginTimestampSeconds: 2,
    googlePlayInstant: false,
  });

  // In the third row the domain only appears once "%2E" is decoded. In the fourth the broken
  // parameter wins over the short link behind it.
  it.each([
    [`utm_source=a&deepLink=${encodeURIComponent(SHORT)}&b=1`, SHORT],
    [SHORT, SHORT],
    ['https://go%2Eveltrim.example/abc', SHORT],
    [`deepLink=%E0&${SHORT}`, null],
    ['utm_source=google-play&share=100%', null],
  ])('%s holds %s', (text, link) => {
    expect(installReferrerTracker.extractDeepLinkFromReferrer(text)).toBe(link);
  });

  it('is tried again, read once for each installation, and logged without its claim', async () => {
    read.mockRejectedValueOnce(new InstallReferrerError(1, 'Not yet'));
    read.mockResolvedValue(referrer(SHORT));
    answer({ link: { url: CLAIM } });
    // The first read fails and the second follows after the 1000 ms pause, so the clock needn't go
    // further.
    expect(await within(1000, installReferrerTracker.trackInstallReferrer())).toBe(CLAIM);
    expect(await installReferrerTracker.trackInstallReferrer()).toBe(CLAIM);
    // Both reads belong to the first call; the second call took its result from storage.
    expect(read).toHaveBeenCalledTimes(2);

    const log = JSON.stringify(diagnosticsService.logs);
    expect(log).toContain('Deferred deep link SUCCESS');
    // Looking for only the first four characters of the claim also catches a shortened one.
    expect(log).not.toContain('5ec2');
  });

  it('is given up after three reports without a destination', async () => {
    read.mockResolvedValue(referrer(SHORT));
    answer({ clickId: 'c1' });
    // 3000 ms are the two pauses of 1000 and 2000 ms, after which the third attempt has run.
    expect(await within(3000, installReferrerTracker.trackInstallReferrer())).toBeNull();
    expect(await installReferrerTracker.trackInstallReferrer()).toBeNull();
    expect(read).toHaveBeenCalledTimes(3);
    expect(await storage.getItemAsync(DUB_CLICK_ID)).toBeNull();
  });
});
