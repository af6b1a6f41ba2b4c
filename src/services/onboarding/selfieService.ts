import { photos } from '../../platform/photos';
import { abortAfter } from '../../utils/abortAfter';
import { errorFacts, logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { apiClient } from '../api/apiClient';
import { throwUnlessAcknowledged, unwrapOrThrow } from '../api/envelope';
import {
  getApiErrorStatus,
  isHtmlErrorBody,
  NoAnswerError,
  orApiError,
  toApiError,
} from '../api/errors';
import { poll } from '../api/poll';

const SELFIE = '/api/user-service/enduser/selfie';
const JPEG = 'image/jpeg';
const UPLOAD_QUALITY = 0.7;
/** Long enough for a photo over a crowded hall's network. */
const UPLOAD_TIMEOUT_MS = 120_000;

export interface SelfieUploadUrl {
  /** A presigned URL that accepts one PUT. */
  uploadUrl: string;
  /** The version that the uploaded picture gets. */
  version: number;
}

export interface SelfieViewUrl {
  viewUrl?: string;
  version?: number;
  pictureUploaded: boolean;
}

export interface SelfieUploadResult {
  success: true;
  version: number;
}

/** Runs a step, and replaces any error with a fixed message. The original error is logged. */
async function orFixedError<T>(failure: string, step: () => Promise<T>): Promise<T> {
  try {
    return await step();
  } catch (error) {
    logError('[SelfieService]', failure, error);
    throw new Error(failure);
  }
}

/**
 * The user's selfie for the entry check. The back end stores it by CRM contact id, and processes it
 * in the background.
 */
export class SelfieService {
  /**
   * Converts a photo to a new JPEG, which the caller must delete. Returns the original photo if
   * that fails.
   */
  async normalizeImage(uri: string, quality = 0.8): Promise<string> {
    try {
      return await photos.reencode(uri, { quality });
    } catch (error) {
      console.warn('[SelfieService] The photo goes as it is:', errorFacts(error));
      return uri;
    }
  }

  requestUploadUrl(contactId: string, contentType = JPEG): Promise<SelfieUploadUrl> {
    return orFixedError('Failed to get upload URL', async () => {
      const body = await apiClient.post(`${SELFIE}/upload-url`, { contactId, contentType });
      const answer = asRecord(unwrapOrThrow(body));
      const uploadUrl = asText(answer.uploadUrl);
      const version = numberOf(answer.version);
      if (uploadUrl === undefined || version === null) throw new NoAnswerError();
      return { uploadUrl, version };
    });
  }

  /**
   * Uses `fetch` and not the API client: the storage is another host, which must not get the bearer
   * token.
   */
  uploadToS3(uploadUrl: string, uri: string, contentType = JPEG): Promise<void> {
    return orFixedError('Failed to upload image', async () => {
      const small = await this.normalizeImage(uri, UPLOAD_QUALITY);
      const body = await photos.readBytes(small).finally(() => {
        if (small !== uri) photos.delete(small);
      });
      const request = { method: 'PUT', headers: { 'Content-Type': contentType }, body };
      await abortAfter(UPLOAD_TIMEOUT_MS, async (signal) => {
        const response = await fetch(uploadUrl, { ...request, signal }).catch(() => {
          // The original error message can contain the presigned URL, so it is dropped.
          throw new NoAnswerError();
        });
        if (!response.ok) throw new Error(`The storage answered with status ${response.status}`);
        if (isHtmlErrorBody(await response.text().catch(() => ''))) throw new NoAnswerError();
      });
    });
  }

  /** Rejects with status 404 if the user has no selfie. */
  async getViewUrl(contactId: string, size: '256' | '1024' = '1024'): Promise<SelfieViewUrl> {
    try {
      const body = await apiClient.get(`${SELFIE}/url`, { params: { contactId, size } });
      const answer = asRecord(unwrapOrThrow(body));
      return {
        viewUrl: asText(answer.viewUrl),
        version: numberOf(answer.version) ?? undefined,
        pictureUploaded: answer.pictureUploaded === true,
      };
    } catch (error) {
      if (getApiErrorStatus(error) === 404) throw error;
      logError('[SelfieService]', 'Failed to get selfie', error);
      throw toApiError(error, 'Failed to get selfie');
    }
  }

  async confirmUpload(contactId: string, version: number): Promise<void> {
    await apiClient.post(`${SELFIE}/confirm`, { contactId, version });
  }

  deleteSelfie(contactId: string, purgeAll = false): Promise<void> {
    return orFixedError('Failed to delete selfie', async () => {
      const params = { contactId, ...(purgeAll && { purgeAll: 'true' }) };
      throwUnlessAcknowledged(await apiClient.delete(SELFIE, { params }));
    });
  }

  /**
   * Waits until the given version has been processed. Returns false after a time-out. Never
   * rejects.
   */
  async waitForProcessing(
    contactId: string,
    version: number,
    attempts = 20,
    pauseMs = 1000,
  ): Promise<boolean> {
    const isProcessed = await poll(
      async () => {
        const picture = await this.getViewUrl(contactId, '256');
        return picture.pictureUploaded && picture.version === version ? true : undefined;
      },
      // A 404 is normal until the first picture has been processed.
      { attempts, pauseMs, pauseAfterLast: true, onError: () => undefined },
    );
    if (!isProcessed) console.warn('[SelfieService] The selfie may still be being processed');
    return isProcessed ?? false;
  }

  /** Succeeds once the photo is uploaded, even if the back end takes long to process it. */
  uploadSelfie(
    contactId: string,
    uri: string,
    contentType = JPEG,
    skipProcessingWait = false,
  ): Promise<SelfieUploadResult> {
    return orApiError('Failed to upload selfie', async () => {
      const { uploadUrl, version } = await this.requestUploadUrl(contactId, contentType);
      await this.uploadToS3(uploadUrl, uri, contentType);
      if (!skipProcessingWait) await this.waitForProcessing(contactId, version);
      return { success: true, version };
    });
  }
}

export const selfieService = new SelfieService();
