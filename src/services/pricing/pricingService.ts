import { API_CONFIG } from '../../config/constants';
import { readInstant, type Instant } from '../../utils/instant';
import { errorFacts, logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, firstText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrapOrThrow } from '../api/envelope';
import { ApiError, getApiErrorStatus, NoAnswerError, toApiError } from '../api/errors';
import { pollPayment } from '../payments/settlePayment';
import {
  type EligiblePricingSession,
  type PricingAvailability,
  type PricingInvitationHint,
  type PricingInvitationRecord,
  type PricingPurchaseRight,
  type PricingSession,
  type PricingSessionDetails,
  type PricingSubmission,
  type PurchaseRightPayment,
  readEligibleSession,
  readHint,
  readInvitation,
  readPayment,
  readPurchaseRight,
  readPurchaseRightPaymentStatus,
  readSessionAvailability,
  readSessionDetails,
  readSubmission,
} from './pricingRecords';

export type RightPaymentVerdict = 'paid' | 'failed';

const TAG = '[PricingService]';
const ENDPOINT = '/api/pricing';
const POLL_ATTEMPTS = 15;

async function logged<T>(call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (error) {
    const failure = toApiError(error, 'Pricing request failed');
    logError(TAG, failure.message);
    throw failure;
  }
}

/**
 * Throws unless the answer has `success: true`, with the back end's message, else with `failure`.
 */
function requireSuccess(body: unknown, failure: string): void {
  throwIfRefused(body, ({ response }) => toApiError({ response }, failure));
  const { success, message } = asRecord(body);
  if (success !== true) throw new ApiError(asText(message) ?? failure);
}

function requireData(body: unknown, failure: string): UnknownRecord {
  requireSuccess(body, failure);
  const { data, message } = asRecord(body);
  if (!isRecord(data)) throw new ApiError(asText(message) ?? failure);
  return data;
}

/**
 * The data of a request that can find nothing. Only an explicit `success: false` means that; `{}`
 * fails like a missing answer.
 */
function optionalData(body: unknown): unknown {
  const { success, data } = asRecord(body);
  if (typeof success !== 'boolean') throw new NoAnswerError();
  return success ? data : undefined;
}

function requireRecord(body: unknown, failure: string): UnknownRecord {
  const { success, data } = asRecord(body);
  if (success !== true || !isRecord(data)) throw new ApiError(failure);
  return data;
}

/** NaN for an invalid time, so that every comparison with it is false. */
const msUntil = (time: Instant) => (readInstant(time)?.getTime() ?? NaN) - Date.now();

/** The requests for name-your-price sessions. The back end applies all rules. */
export class PricingService {
  getBffBaseUrl(): string {
    return firstText(API_CONFIG.BFF_API_URL, API_CONFIG.BASE_URL);
  }

  getSession(sessionId: string, invitationId?: string): Promise<PricingSessionDetails> {
    return logged(async () => {
      const params = { invitationId: asText(invitationId) };
      const body = await this.get(path`/sessions/${sessionId}`, params);
      return readSessionDetails(requireData(body, 'Failed to fetch session'));
    });
  }

  getEligibleSessions(): Promise<EligiblePricingSession[]> {
    return logged(async () =>
      recordsOf(optionalData(await this.get('/sessions/eligible')))
        .map(readEligibleSession)
        .filter(({ session_id }) => session_id !== ''),
    );
  }

  async submitPrice(sessionId: string, price: number): Promise<PricingSubmission> {
    try {
      return await logged(async () => {
        const body = await this.post(path`/sessions/${sessionId}/submit`, { price });
        return readSubmission(requireData(body, 'Failed to submit price'));
      });
    } catch (error) {
      if (error instanceof ApiError && error.status === 409) {
        error.message = 'You have already submitted a price for this session';
      }
      throw error;
    }
  }

  getMySubmission(sessionId: string): Promise<PricingSubmission | null> {
    return logged(() => this.find(path`/sessions/${sessionId}/my-submission`, readSubmission));
  }

  checkInvitation(sessionId: string): Promise<PricingInvitationRecord | null> {
    return logged(() => this.find(path`/sessions/${sessionId}/invitation`, readInvitation));
  }

  getPurchaseRight = (sessionId: string): Promise<PricingPurchaseRight | null> =>
    logged(async () => {
      const body = await this.get(path`/sessions/${sessionId}/purchase-right`);
      const { hasPurchaseRight, purchaseRight } = asRecord(optionalData(body));
      return hasPurchaseRight === true && isRecord(purchaseRight)
        ? readPurchaseRight(purchaseRight)
        : null;
    });

  getInvitationHint(invitationId: string): Promise<PricingInvitationHint> {
    return logged(async () => {
      const body = await this.get(path`/invitations/${invitationId}/hint`);
      return readHint(requireRecord(body, 'Failed to fetch invitation hint'));
    });
  }

  getSessionAvailability(sessionId: string): Promise<PricingAvailability> {
    return logged(async () => {
      const body = await this.get(path`/sessions/${sessionId}/availability`);
      return readSessionAvailability(requireRecord(body, 'Failed to fetch session availability'));
    });
  }

  /** Creates a payment. Status 410 means that the purchase right has expired. */
  acceptPurchaseRight(purchaseRightId: string, quantity: number): Promise<PurchaseRightPayment> {
    return logged(async () => {
      const body = await this.post(path`/purchase-rights/${purchaseRightId}/accept`, { quantity });
      return readPayment(requireData(body, 'Failed to accept purchase right'));
    });
  }

  declinePurchaseRight(purchaseRightId: string): Promise<void> {
    return logged(async () => {
      const body = await this.post(path`/purchase-rights/${purchaseRightId}/decline`, {});
      requireSuccess(body, 'Failed to decline purchase right');
    });
  }

  /** Reads the status once; undefined while the payment is pending. */
  async getPaymentVerdict(
    purchaseRightId: string,
    paymentId: string,
  ): Promise<RightPaymentVerdict | undefined> {
    const url = path`/purchase-rights/${purchaseRightId}/payment-status`;
    const { payment, status } = readPurchaseRightPaymentStatus(
      unwrapOrThrow(await this.get(url, { paymentId })),
    );
    if (payment.status === undefined && status === undefined) throw new NoAnswerError();
    if (payment.status === 'succeeded' || status === 'fulfilled') return 'paid';
    return payment.status === 'failed' || payment.status === 'cancelled' ? 'failed' : undefined;
  }

  /** Polls the status; undefined if the attempts run out. Never rejects. */
  async pollPaymentVerdict(
    purchaseRightId: string,
    paymentId: string,
    maxAttempts = POLL_ATTEMPTS,
  ): Promise<RightPaymentVerdict | undefined> {
    const verdict = await pollPayment(
      () => this.getPaymentVerdict(purchaseRightId, paymentId),
      maxAttempts,
      {
        onError: (error) =>
          console.warn(TAG, 'Reading the payment status failed', errorFacts(error).message),
      },
    );
    if (verdict === undefined) logError(TAG, 'Payment status polling timed out');
    return verdict;
  }

  /** True only for a payment that was confirmed. */
  async pollPaymentStatus(
    purchaseRightId: string,
    paymentId: string,
    { maxAttempts }: { maxAttempts?: number } = {},
  ): Promise<boolean> {
    return (await this.pollPaymentVerdict(purchaseRightId, paymentId, maxAttempts)) === 'paid';
  }

  /** In whole seconds, never below 0. */
  calculateTimeRemaining(time: Instant): number {
    const left = msUntil(time);
    return left > 0 ? Math.floor(left / 1000) : 0;
  }

  /** "2 days 5m", "1h 0m", "1m 30s". In English in every language; empty if no time is left. */
  formatTimeRemaining(seconds: number): string {
    const days = Math.floor(seconds / 86_400);
    const hours = Math.floor((seconds % 86_400) / 3600);
    const minutes = Math.floor((seconds % 3600) / 60);
    if (seconds <= 0) return '';
    if (days > 0) {
      const rest = `${hours > 0 ? ` ${hours}h` : ''}${minutes > 0 ? ` ${minutes}m` : ''}`;
      return `${days} ${days === 1 ? 'day' : 'days'}${rest}`;
    }
    if (hours > 0) return `${hours}h ${minutes}m`;
    return minutes > 0 ? `${minutes}m ${seconds % 60}s` : `${seconds}s`;
  }

  isSessionOpen({ status, submission_opens_at, submission_closes_at }: PricingSession): boolean {
    return (
      status === 'collecting' &&
      msUntil(submission_opens_at) <= 0 &&
      msUntil(submission_closes_at) > 0
    );
  }

  private get(url: string, params?: object): Promise<unknown> {
    return apiClient.get(ENDPOINT + url, { baseURL: this.getBffBaseUrl(), params });
  }

  private post(url: string, body: object): Promise<unknown> {
    return apiClient.post(ENDPOINT + url, body, { baseURL: this.getBffBaseUrl() });
  }

  private async find<T>(url: string, read: (data: UnknownRecord) => T): Promise<T | null> {
    try {
      const data = optionalData(await this.get(url));
      return isRecord(data) ? read(data) : null;
    } catch (error) {
      if (getApiErrorStatus(error) === 404) return null;
      throw error;
    }
  }
}

export const pricingService = new PricingService();
