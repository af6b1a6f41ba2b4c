/*
 * Tests the upload of a selfie and the drawing of its watermark against prepared API answers, a
 * mocked `fetch` that plays the storage, and fake photos. The set `photoFiles` shows which files
 * exist, which is how the tests see that temporary copies are deleted and the original stays.
 * Waiting times run on fake timers. The upload tests share one service, while the watermark tests
 * load their module anew because it keeps state.
 */
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { photoFiles, photos } from '../../testing/fakePhotos';
import { apiClient } from '../api/apiClient';
import { selfieService } from './selfieService';

const PHOTO = 'file:///photo';
const SIGNED = { body: { uploadUrl: 'https://storage.example/signed', version: 7 } };
const put = jest.fn();
/**
 * The body matters even for a status of 200, since the service rejects an HTML page that comes in
 * place of the storage's answer.
 */
const stored = (status: number, text = '') =>
  put.mockResolvedValue({ ok: status < 300, status, text: () => Promise.resolve(text) });

beforeEach(() => {
  // Has to come before the console spies, which it would otherwise remove.
  jest.restoreAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  // The reset drops earlier calls, so that `put.mock.calls[0]` is the request of the current test.
  globalThis.fetch = put.mockReset();
  photoFiles.clear();
  photoFiles.add(PHOTO);
});
afterEach(() => jest.useRealTimers());

describe('the upload', () => {
  // The last argument skips the wait for processing, so these tests need no answers about the
  // picture's state.
  const upload = () => selfieService.uploadSelfie('c1', PHOTO, 'image/jpeg', true);

  test('sends a smaller copy without a token, and leaves no copy behind', async () => {
    answerWith(apiClient, () => SIGNED);
    stored(200);

    expect(await upload()).toEqual({ success: true, version: 7 });
    const [url, { headers, body }] = put.mock.calls[0] as [
      string,
      { headers: object; body: Uint8Array },
    ];
    expect([url, headers]).toEqual([SIGNED.body.uploadUrl, { 'Content-Type': 'image/jpeg' }]);
    // The bytes of a fake photo spell its name, so the suffix proves that the copy was sent.
    expect(String.fromCharCode(...body)).toBe(`${PHOTO}+jpeg`);
    expect([...photoFiles]).toEqual([PHOTO]);
  });

  test('sends the photo itself, and keeps it, when no copy can be made', async () => {
    // The service then goes on with the original URI, which it must not delete as if it were a
    // copy.
    jest.spyOn(photos, 'reencode').mockRejectedValue(new Error('out of memory'));
    answerWith(apiClient, () => SIGNED);
    stored(200);

    await upload();
    expect([...photoFiles]).toEqual([PHOTO]);
  });

  // The first two answers lack the URL or the version, so they fail before anything is sent to the
  // storage. The last row is a network's login page that arrives with status 200.
  test.each<[FakeAnswer, number, string, string]>([
    [{ body: {} }, 200, '', 'Failed to get upload URL'],
    [{ body: { uploadUrl: 'https://storage.example' } }, 200, '', 'Failed to get upload URL'],
    [SIGNED, 403, '', 'Failed to upload image'],
    [SIGNED, 200, '<!doctype html><h1>Hall Wi-Fi</h1>', 'Failed to upload image'],
  ])('fails for %j, then %i %s', async (answer, status, text, message) => {
    answerWith(apiClient, () => answer);
    stored(status, text);
    await expect(upload()).rejects.toThrow(message);
  });

  test('gives up on a storage that is silent for two minutes', async () => {
    jest.useFakeTimers();
    answerWith(apiClient, () => SIGNED);
    // This request ends only through its abort signal, so without one the upload would never
    // settle.
    put.mockImplementation(
      (_url, { signal }: { signal?: AbortSignal }) =>
        new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error()))),
    );
    const outcome = jest.fn();
    upload().catch(({ message }: Error) => outcome(message));

    // The limit is 120 seconds: nothing may happen after 119, and the upload must have failed
    // after 121.
    await jest.advanceTimersByTimeAsync(119_000);
    expect(outcome).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(2000);
    expect(outcome).toHaveBeenCalledWith('Failed to upload image');
  });

  // The polls see a 404, then version 6, then the version of the row. The text "7" matches on the
  // third poll. Version 6 never matches, so all 20 attempts are used, and the upload still
  // succeeds.
  test.each([
    ['7', 3],
    [6, 20],
  ])('waits for its own version; with %j it asks %i times', async (version, times) => {
    jest.useFakeTimers();
    const answers = [SIGNED, { status: 404 }, { body: { version: 6, pictureUploaded: true } }];
    const sent = answerWith(
      apiClient,
      () => answers.shift() ?? { body: { version, pictureUploaded: true } },
    );
    stored(200);

    const done = selfieService.uploadSelfie('c1', PHOTO);
    // Covers 20 attempts with a pause of one second after each.
    await jest.advanceTimersByTimeAsync(25_000);
    expect(await done).toEqual({ success: true, version: 7 });
    // The extra one is the request for the upload URL. The PUT isn't counted, as it goes through
    // `fetch`.
    expect(sent).toHaveLength(1 + times);
  });
});

describe('the watermark', () => {
  /** Loads a new copy of the module, since it caches the logo. */
  function withBranding(getAppBranding: () => Promise<object>) {
    // The mocks must be registered between the reset and the loading. Unlike `mock`, `doMock`
    // isn't hoisted, so its factories can use the argument. The new module gets the same `photos`
    // object, or the spies and `photoFiles` wouldn't apply to it.
    jest.resetModules();
    jest.doMock('../../platform/photos', () => ({ photos }));
    jest.doMock('../content/edition/branding', () => ({ BRANDING_FALLBACKS: {} }));
    jest.doMock('../content/sanityService', () => ({ sanityService: { getAppBranding } }));
    return jest.requireActual<typeof import('./selfieWatermark')>('./selfieWatermark');
  }
  const branded = () => Promise.resolve({ authProfileHeaderLogoUrl: 'https://cms.example/logo' });

  test.each([
    ['has a logo', branded, 'logo'],
    ['has none', () => Promise.resolve({ authProfileHeaderLogoUrl: null }), 'own-logo'],
    ['is silent', () => new Promise<object>(() => undefined), 'own-logo'],
  ])('is drawn when the CMS %s', async (_case, branding, logo) => {
    jest.useFakeTimers();
    const drawn = withBranding(branding).applySelfieWatermark(PHOTO);
    // As long as the wait for the logo, so that the silent CMS is given up and the fallback is
    // drawn.
    await jest.advanceTimersByTimeAsync(5000);
    expect(await drawn).toBe(`${PHOTO}+1024+${logo}`);
    // The scaled-down copy in between must be gone.
    expect([...photoFiles]).toEqual([PHOTO, await drawn]);
  });

  // Both calls must use one loaded module, since a new one would start with an empty cache anyway.
  test('is left out without any logo, and tried again for the next photo', async () => {
    const { applySelfieWatermark } = withBranding(branded);
    const load = jest.spyOn(photos, 'loadStamp').mockRejectedValue(new Error('no picture'));
    expect(await applySelfieWatermark(PHOTO)).toBe(PHOTO);
    load.mockRestore();
    expect(await applySelfieWatermark(PHOTO)).toBe(`${PHOTO}+1024+logo`);
  });

  test('goes with its photo, also when it is finished later', async () => {
    const watermark = withBranding(branded);
    const stamp = await photos.loadStamp('logo');
    jest.spyOn(photos, 'loadStamp').mockResolvedValue({
      ...stamp,
      // Discards the photo in the middle of the drawing, when the finished copy doesn't exist yet
      // and can't be in the photo's set.
      drawInto: (...asked) => {
        watermark.discardSelfie(PHOTO);
        return stamp.drawInto(...asked);
      },
    });
    watermark.keepSelfie(PHOTO);
    const preparation = watermark.startSelfieWatermarkPreparation(PHOTO);
    // A second start must return the same promise, so that the photo isn't drawn twice.
    expect(watermark.startSelfieWatermarkPreparation(PHOTO)).toBe(preparation);

    expect(await preparation).toBe(`${PHOTO}+1024+logo`);
    // The photo went with the discard. The copy was deleted on completion, because its photo was
    // no longer registered.
    expect([...photoFiles]).toEqual([]);
  });

  // Without `keepSelfie`, the photo has no entry, so there is nothing to delete.
  test("deletes no file that the camera didn't make", () => {
    withBranding(branded).discardSelfie(PHOTO);
    expect([...photoFiles]).toEqual([PHOTO]);
  });
});
