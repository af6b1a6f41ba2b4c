import { API_CONFIG } from '../../config/constants';
import { noStore } from '../../platform/noStore';
import { selfieFolder } from '../../platform/selfieFolder';
import { abortAfter } from '../../utils/abortAfter';
import { errorFacts, logError } from '../../utils/logError';
import { NoAnswerError } from '../api/errors';
import { currentSession, isCurrentSession } from '../session/storedSession';

export type SelfieSize = '256' | '1024';

/** The id is sanitised, since a file name with a slash could lead out of the folder. */
const prefixOf = (contactId: string) => `${contactId.replace(/[^\w-]/g, '-')}_v`;

export const buildCacheFilename = (contactId: string, version: number, size: SelfieSize): string =>
  `${prefixOf(contactId)}${Math.trunc(version)}_${size}.jpg`;

/** Replaces a localhost URL of a development back end, which a phone can't reach. */
export function rewriteDownloadUrl(url: string): string {
  const loopback = /http:\/\/(localhost|127\.0\.0\.1):300[03](?!\d)/;
  if (!loopback.test(url)) return url;
  return url
    .replace(loopback, API_CONFIG.BASE_URL)
    .replace('/api/s3/download/', '/api/user-service/s3/download/');
}

export async function getCachedSelfie(contactId: string, version: number, size: SelfieSize) {
  try {
    return await selfieFolder.find(buildCacheFilename(contactId, version, size));
  } catch (error) {
    console.warn('[useSelfie] Cache lookup failed:', errorFacts(error));
    return null;
  }
}

/** Never fails. */
export const forgetCachedSelfie = (contactId: string, version: number, size: SelfieSize) =>
  selfieFolder.delete(buildCacheFilename(contactId, version, size)).catch(() => undefined);

let sweeps = 0;

/**
 * Returns a function that tells whether the user is still signed in and hasn't deleted the photo
 * since.
 */
export function watchSelfieOwner(): () => boolean {
  const [session, sweepsBefore] = [currentSession(), sweeps];
  return () => isCurrentSession(session) && sweeps === sweepsBefore;
}

const PAGE_START = '<'.charCodeAt(0);

async function download(url: string, signal: AbortSignal): Promise<Uint8Array<ArrayBuffer>> {
  const response = await fetch(url, { ...noStore, signal }).catch(() => {
    // The original error message can contain the presigned URL, so it is dropped.
    throw new NoAnswerError();
  });
  if (response.status !== 200) throw new Error(`Download failed with status ${response.status}`);
  const bytes = new Uint8Array(await response.arrayBuffer());
  // A captive portal answers with its login page, which mustn't be cached as the picture.
  const isText = /html|json/i.test(response.headers.get('Content-Type') ?? '');
  if (isText || bytes.length === 0 || bytes[0] === PAGE_START) throw new NoAnswerError();
  return bytes;
}

/**
 * Downloads a selfie and returns the URI of its file. No file is left if that fails, or if
 * `isWanted` is false by then.
 */
export async function downloadAndCacheSelfie(
  url: string,
  contactId: string,
  version: number,
  size: SelfieSize,
  isWanted: () => boolean,
): Promise<string> {
  const bytes = await abortAfter(API_CONFIG.TIMEOUT, (signal) => download(url, signal));
  try {
    const uri = await selfieFolder.write(buildCacheFilename(contactId, version, size), bytes);
    if (!isWanted()) throw new Error('The photo is no longer wanted');
    return uri;
  } catch (error) {
    await forgetCachedSelfie(contactId, version, size);
    throw error;
  }
}

/** Never fails. */
export async function cleanupOldVersions(contactId: string, version: number, size: SelfieSize) {
  const current = buildCacheFilename(contactId, version, size);
  try {
    for (const name of await selfieFolder.list()) {
      const isSibling = name.startsWith(prefixOf(contactId)) && name.endsWith(`_${size}.jpg`);
      if (isSibling && name !== current) await selfieFolder.delete(name);
    }
  } catch (error) {
    console.warn('[useSelfie] Cleanup of old versions failed:', errorFacts(error));
  }
}

/** Deletes all copies. An error is logged and doesn't stop the others. */
export async function clearSelfieCache(): Promise<void> {
  sweeps += 1;
  const log = (error: unknown) => logError('[SelfieCache]', 'Failed to remove a selfie', error);
  const names = (await selfieFolder.list().catch(log)) ?? [];
  await Promise.all(names.map((name) => selfieFolder.delete(name).catch(log)));
}
