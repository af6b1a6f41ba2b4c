import { act, renderHook } from '@testing-library/react-native';

import { selfieFolder } from '../../platform/selfieFolder';
import { selfieService } from '../../services/onboarding/selfieService';
import { clearSelfieCache } from '../../services/profile/selfieCache';
import { selfieFiles } from '../../testing/fakeSelfieFolder';
import { TestProviders } from '../../testing/renderScreen';
import { useSelfie } from './useSelfie';

jest.mock('../../stores/EventConfigStore', () => ({
  EventConfigProvider: ({ children }: { children: unknown }) => children,
}));

const REMOTE = 'https://storage.example/signed';
const READY = { viewUrl: REMOTE, version: 4, pictureUploaded: true };
const getViewUrl = jest.spyOn(selfieService, 'getViewUrl');

function serve(status: number, start = 0xff, meanwhile?: () => unknown) {
  const arrayBuffer = async () => {
    await meanwhile?.();
    return Uint8Array.of(start).buffer;
  };
  globalThis.fetch = jest.fn().mockResolvedValue({ status, headers: new Map(), arrayBuffer });
}

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

async function show(version?: number) {
  const { result } = await renderHook(() => useSelfie('C', '256', version), {
    wrapper: TestProviders,
  });
  await pass(10);
  return result;
}

beforeEach(() => {
  jest.useFakeTimers();
  for (const method of ['warn', 'error'] as const) jest.spyOn(console, method).mockImplementation();
  selfieFiles.clear();
  getViewUrl.mockReset().mockResolvedValue(READY);
  serve(200);
});
afterEach(() => jest.useRealTimers());

test('the cached copy needs no network, and a reload replaces it by the newest one', async () => {
  ['C_v3_256.jpg', 'C_v1_256.jpg', 'C_v1_1024.jpg'].forEach((name) => selfieFiles.add(name));
  const selfie = await show(3);
  expect(selfie.current.selfieUrl).toBe('file:///C_v3_256.jpg');
  expect(getViewUrl).not.toHaveBeenCalled();

  await act(() => selfie.current.reload());
  await pass(10);
  expect(selfie.current.selfieUrl).toBe('file:///C_v4_256.jpg');
  expect([...selfieFiles]).toEqual(['C_v1_1024.jpg', 'C_v4_256.jpg']);
});

test.each<[string, Parameters<typeof serve>]>([
  ['refused', [403]],
  ['a web page', [200, '<'.charCodeAt(0)]],
  ['followed by a clean-up', [200, 0xff, clearSelfieCache]],
])('a download that is %s leaves no file', async (_case, answer) => {
  serve(...answer);
  expect((await show(4)).current.selfieUrl).toBe(REMOTE);
  expect(selfieFiles.size).toBe(0);
});

test("a download isn't cached by the system, and is aborted when it stalls", async () => {
  const stall = (_url: string, { signal }: RequestInit) =>
    new Promise((_resolve, reject) => signal?.addEventListener('abort', reject));
  globalThis.fetch = jest.fn().mockImplementation(stall);
  const selfie = await show(4);
  expect(jest.mocked(fetch).mock.lastCall?.[1]?.headers).toEqual({ 'Cache-Control': 'no-store' });
  await pass(31_000);
  expect(selfie.current).toMatchObject({ selfieUrl: REMOTE, isLoading: false });
});

test.each([
  ['no selfie', undefined, { status: 404 }, 1, null],
  [
    'an upload that never shows',
    3,
    { status: 404 },
    4,
    new Error('Selfie processing timed out. Please try again later.'),
  ],
  ['an outage', 3, { status: 500 }, 1, { status: 500 }],
])('polling ends with %s', async (_case, version, failure, requests, error) => {
  getViewUrl.mockRejectedValue(failure);
  const selfie = await show(version);
  await pass(60_000);
  expect(getViewUrl).toHaveBeenCalledTimes(requests);
  expect(selfie.current).toMatchObject({ selfieUrl: null, isProcessing: false, error });
});

test('polls until a selfie is processed', async () => {
  getViewUrl.mockResolvedValue({ pictureUploaded: false });
  const selfie = await show(4);
  await pass(31_000);
  expect(selfie.current.isProcessing).toBe(true);
  getViewUrl.mockResolvedValue(READY);
  await pass(5000);
  expect(selfie.current.selfieUrl).toBe('file:///C_v4_256.jpg');
});

test('the other files are deleted even if one cannot be', async () => {
  ['a', 'b'].forEach((name) => selfieFiles.add(name));
  jest.spyOn(selfieFolder, 'delete').mockRejectedValueOnce(new Error('Locked'));
  await clearSelfieCache();
  expect([...selfieFiles]).toEqual(['a']);
});
