import { queryOptions } from '@tanstack/react-query';

import { errorFacts } from '../../utils/logError';
import { getApiErrorStatus } from '../api/errors';
import { selfieService } from '../onboarding/selfieService';
import {
  cleanupOldVersions,
  downloadAndCacheSelfie,
  getCachedSelfie,
  rewriteDownloadUrl,
  type SelfieSize,
  watchSelfieOwner,
} from './selfieCache';

const POLL_MS = 5000;
/**
 * The retries for an upload that the back end doesn't know yet. A picture that is being processed
 * has no limit.
 */
const MAX_RETRIES = 3;

export interface SelfiePicture {
  /** The URI of the cached file, or the back end's URL if it couldn't be cached. */
  selfieUrl: string | null;
  isProcessing: boolean;
  error: unknown;
  /** How many loads in a row have found the picture still in processing. */
  waits: number;
}

export const NO_PICTURE: SelfiePicture = {
  selfieUrl: null,
  isProcessing: false,
  error: null,
  waits: 0,
};

/** Never rejects. `version` is the current one as far as the app knows, and 0 for none. */
async function loadSelfie(
  contactId: string,
  size: SelfieSize,
  version: number,
  waits: number,
): Promise<SelfiePicture> {
  if (contactId === '') return NO_PICTURE;
  const isWanted = watchSelfieOwner();
  const cached = version > 0 ? await getCachedSelfie(contactId, version, size) : null;
  if (cached !== null) return { ...NO_PICTURE, selfieUrl: cached };

  const processing = { ...NO_PICTURE, isProcessing: true, waits: waits + 1 };
  try {
    const answer = await selfieService.getViewUrl(contactId, size);
    if (answer.viewUrl === undefined || !answer.pictureUploaded) return processing;

    const url = rewriteDownloadUrl(answer.viewUrl);
    const served = [answer.version ?? 0, version].find((known) => known !== 0) ?? 1;
    try {
      const selfieUrl = await downloadAndCacheSelfie(url, contactId, served, size, isWanted);
      void cleanupOldVersions(contactId, served, size);
      return { ...NO_PICTURE, selfieUrl };
    } catch (error) {
      console.warn('[useSelfie] Download failed:', errorFacts(error));
      return { ...NO_PICTURE, selfieUrl: url };
    }
  } catch (error) {
    if (getApiErrorStatus(error) !== 404) return { ...NO_PICTURE, error };
    if (version <= 0) return NO_PICTURE;
    if (waits < MAX_RETRIES) return processing;
    const timedOut = new Error('Selfie processing timed out. Please try again later.');
    return { ...NO_PICTURE, error: timedOut };
  }
}

export const selfiePicture = (contactId: string, size: SelfieSize, version: number) =>
  queryOptions({
    queryKey: ['selfie', contactId, size, version],
    queryFn: ({ client, queryKey }): Promise<SelfiePicture> =>
      loadSelfie(
        contactId,
        size,
        version,
        client.getQueryData<SelfiePicture>(queryKey)?.waits ?? 0,
      ),
    refetchInterval: ({ state }) => (state.data?.isProcessing === true ? POLL_MS : false),
    // The query isn't cached, since the cached file may have been deleted by the next read.
    staleTime: 0,
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: ({ state }) => state.data?.selfieUrl === null,
  });

/** The URL of the full-size photo, which isn't cached on the phone. Null after an error. */
export const largeSelfieUrl = (contactId: string) =>
  queryOptions({
    queryKey: ['selfieUrl', contactId],
    queryFn: () =>
      selfieService.getViewUrl(contactId, '1024').then(
        ({ viewUrl }) => viewUrl ?? null,
        // The service has already logged the error. A 404 only means that there is no selfie.
        () => null,
      ),
    staleTime: 0,
    gcTime: 0,
    refetchOnWindowFocus: false,
  });
