import { PAYMENT_CONFIG } from '../../config/constants';
import { i18n } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { asText, isFilled, textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrap, unwrapOrThrow } from '../api/envelope';
import { NoAnswerError, toApiError } from '../api/errors';
import type { ConditionInputs } from '../payments/cardPrefix';
import { readPaymentIntent, type PaymentIntent } from '../payments/paymentSession';
import { pollPayment } from '../payments/settlePayment';
import { fetchTopUps, topUpEventId } from './topUpCatalogue';
import type { TopUp } from './topUpRecord';

const POLL_ATTEMPTS = 15;

export interface TopUpRequest {
  topUpId: TopUp['id'];
  quantity?: number;
  customer: { email: string; firstName: string; lastName: string; phone: string };
  /** The ticket that an upgrade is for; points have none. */
  originTicketGuid?: string;
  eventId?: number;
  conditionInputs?: ConditionInputs;
}

export interface TopUpOrder {
  orderKey: string;
  payment: PaymentIntent;
  /** The charged amount in major units, including the service fee. */
  topup: { totalAmount?: number; currency?: string };
}

/** In the first two cases the payment succeeded. */
export type SettledOutcome = 'fulfilled' | 'fulfillment_failed' | 'card_refused' | 'payment_failed';

/** After "timeout" the outcome is unknown: the payment may have succeeded. */
export type TopUpPaymentOutcome = SettledOutcome | 'timeout';

function readOrder(answer: unknown): TopUpOrder {
  const { orderKey, payment, topup } = asRecord(answer);
  const { totalAmount, currency } = asRecord(topup);
  const total = Number.parseFloat(textOf(totalAmount));
  return {
    orderKey: textOf(orderKey),
    payment: readPaymentIntent(payment),
    topup: { totalAmount: Number.isFinite(total) ? total : undefined, currency: asText(currency) },
  };
}

/** Undefined while the payment is pending. An answer without any status fails like a missing one. */
function readOutcome(answer: unknown): SettledOutcome | undefined {
  const { status, fulfillment, conditionStatus, payment } = asRecord(answer);
  const delivery = asRecord(fulfillment).status;
  const charge = textOf(asRecord(payment).status).toLowerCase();
  if (![status, delivery, conditionStatus, charge].some(isFilled)) throw new NoAnswerError();
  if (status === 'fulfilled' || delivery === 'fulfilled') return 'fulfilled';
  if (status === 'fulfillment_failed' || delivery === 'failed') return 'fulfillment_failed';
  if (status === 'card_refused' || conditionStatus === 'fail') return 'card_refused';
  const hasFailed = ['failed', 'cancelled', 'refunded'].includes(charge);
  return status === 'payment_failed' || hasFailed ? 'payment_failed' : undefined;
}

/** The requests for ticket upgrades and points packages. */
export class TopUpService {
  /** Rejects if the list can't be read. */
  readonly fetchTopUps = fetchTopUps;

  /** Like `fetchTopUps`, but returns an empty list after an error. */
  async getAvailableTopUps(): Promise<TopUp[]> {
    try {
      return await fetchTopUps();
    } catch (error) {
      logError('[TopUpService]', 'Failed to fetch the top-ups', error);
      return [];
    }
  }

  /** Rejects with the original axios error, which the card check reads. */
  async precheckTopUp(topupId: TopUp['id'], conditionInputs: ConditionInputs): Promise<void> {
    throwIfRefused(await apiClient.post('/api/topup/precheck', { topupId, conditionInputs }));
  }

  async startTopUp(request: TopUpRequest): Promise<TopUpOrder> {
    const { topUpId, quantity = 1, customer, originTicketGuid, conditionInputs = {} } = request;
    try {
      const body = await apiClient.post('/api/topup/start', {
        topupId: topUpId,
        quantity,
        customer: { ...customer, language: i18n.language, returnUrl: PAYMENT_CONFIG.RETURN_URL },
        originTicketGuid,
        eventId: request.eventId ?? topUpEventId(),
        conditionInputs: Object.keys(conditionInputs).length > 0 ? conditionInputs : undefined,
      });
      return readOrder(unwrapOrThrow(body));
    } catch (error) {
      console.warn('[TopUpService] Could not start top-up');
      throw toApiError(error, 'Failed to start top-up');
    }
  }

  /** Reads a payment's status once; undefined while it is pending. */
  async getPaymentOutcome(paymentId: string): Promise<SettledOutcome | undefined> {
    return readOutcome(unwrap(await apiClient.get(path`/api/topup/status/${paymentId}`)));
  }

  /** Never rejects. */
  async pollPaymentStatus(
    paymentId: string,
    { maxAttempts = POLL_ATTEMPTS }: { maxAttempts?: number } = {},
  ): Promise<TopUpPaymentOutcome> {
    const outcome = await pollPayment(() => this.getPaymentOutcome(paymentId), maxAttempts);
    if (outcome === 'fulfillment_failed') {
      console.error('[TopUpService] Payment captured, but fulfilment failed');
    }
    return outcome ?? 'timeout';
  }
}

export const topUpService = new TopUpService();
