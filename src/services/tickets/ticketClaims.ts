import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, throwUnlessAcknowledged, unwrap, unwrapOrThrow } from '../api/envelope';
import { getApiErrorBody, getApiErrorStatus, isRefusal } from '../api/errors';
import { poll } from '../api/poll';
import {
  type ClaimTokenCheck,
  readConfirmation,
  readFeePayment,
  readFeePaymentStatus,
  readFeeQuote,
  readLookup,
  readOffer,
  readTokenCheck,
  type TransferRecipient,
  type TransferRequestResult,
} from '../claim/claimRecords';
import { handleError } from './ticketErrors';

/** The calls by which tickets change hands. */

const CLAIMS = '/api/ticket-claim';

const FEE_POLL_ATTEMPTS = 30;

export async function claimCall<T>(what: string, call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (failure) {
    // Made first: it holds no address, and an address can hold a claim token.
    const error = handleError(failure);
    logError('[TicketsService]', `Failed to ${what}`, error);
    throw error;
  }
}

/** The envelope can say yes while the answer inside it says no. */
function requireYes(body: unknown): void {
  throwUnlessAcknowledged(body);
  throwIfRefused(unwrap(body));
}

/** The answer to a call that moves a ticket. Without a yes or a record, nothing is known to have moved. */
function readAcceptance(body: unknown): unknown {
  requireYes(body);
  return asRecord(body).success === true ? unwrap(body) : unwrapOrThrow(body);
}

/** The rows of a list that may be wrapped twice. Any other answer has none; `{}` is no answer. */
export function readRows(body: unknown): unknown[] {
  const rows = unwrap(readAcceptance(body));
  return Array.isArray(rows) ? rows : [];
}

/** Never fails: when the back end can't be asked, it decides at the claim itself. */
export async function validateClaimToken(token: string): Promise<ClaimTokenCheck> {
  try {
    return readTokenCheck(await apiClient.get(CLAIMS + path`/validate/${token}`));
  } catch {
    console.warn('[TicketsService] A claim token could not be checked');
    return readTokenCheck({ reason: 'validation_unavailable' });
  }
}

export const getClaimStatus = (token: string) =>
  claimCall('read the state of a claim', async () =>
    unwrapOrThrow(await apiClient.get(`${CLAIMS}/status`, { params: { token } })),
  );

export const confirmClaim = (ticketGuid: string) =>
  claimCall('confirm a claim', async () =>
    readConfirmation(readAcceptance(await apiClient.post(`${CLAIMS}/confirm`, { ticketGuid }))),
  );

/** An address without an account (404) and a conflict (400) are answers too. */
export const lookupUserForTransfer = (email: string) =>
  claimCall('look up a recipient', async () => {
    try {
      const body = await apiClient.post('/api/user-service/lookup', { email: email.trim() });
      return readLookup(unwrap(body));
    } catch (error) {
      const status = getApiErrorStatus(error);
      if (!isRefusal(error) || (status !== 400 && status !== 404)) throw error;
      return readLookup(getApiErrorBody(error));
    }
  });

export const transferTicket = (ticketGuid: string, recipient: TransferRecipient) =>
  claimCall('transfer a ticket', async (): Promise<TransferRequestResult> => {
    const body = await apiClient.post(`${CLAIMS}/transfer`, { ticketGuid, recipient });
    const { message } = asRecord(readAcceptance(body));
    return { success: true, message: textOf(message), recipientEmail: recipient.email };
  });

export const cancelTransfer = (ticketGuid: string) =>
  claimCall('cancel a transfer', async () =>
    requireYes(await apiClient.delete(CLAIMS + path`/cancel-transfer/${ticketGuid}`)),
  );

export const declineTransfer = (ticketGuid: string) =>
  claimCall('decline a transfer', async () =>
    requireYes(await apiClient.post(CLAIMS + path`/decline/${ticketGuid}`)),
  );

export const getTransferOffer = (ticketGuid: string) =>
  claimCall('read a transfer offer', async () => {
    const body = await apiClient.get(CLAIMS + path`/offer/${ticketGuid}`);
    return readOffer({ ticketGuid, ...asRecord(unwrap(unwrapOrThrow(body))) });
  });

export const listPendingTransferOffers = () =>
  claimCall('list the transfer offers', async () =>
    readRows(await apiClient.get(`${CLAIMS}/pending-offers`))
      .map(readOffer)
      .filter(({ ticketGuid }) => ticketGuid !== ''),
  );

export const getNextTransferFee = (ticketGuid: string) =>
  claimCall('read a transfer fee', async () =>
    readFeeQuote(unwrapOrThrow(await apiClient.get(path`/api/tickets/${ticketGuid}/transfer-fee`))),
  );

export const createTransferFeePayment = (ticketGuid: string) =>
  claimCall('create a fee payment', async () => {
    const body = await apiClient.post(`${CLAIMS}/transfer-fee-payment`, { ticketGuid });
    return readFeePayment(unwrapOrThrow(body));
  });

export const getTransferFeePaymentStatus = (paymentId: string) =>
  claimCall('read the state of a fee payment', async () => {
    const body = await apiClient.get(CLAIMS + path`/transfer-fee-payment/${paymentId}/status`);
    return readFeePaymentStatus(unwrapOrThrow(body));
  });

/** True when the fee is paid, false when its payment has failed, nothing when that stays open. */
export const pollTransferFeePaymentStatus = (
  paymentId: string,
  attempts = FEE_POLL_ATTEMPTS,
  pauseMs = 2000,
): Promise<boolean | undefined> =>
  poll(
    async () => {
      const { status, isConfirmed } = await getTransferFeePaymentStatus(paymentId);
      if (isConfirmed || status === 'SUCCEEDED') return true;
      return status === 'FAILED' || status === 'CANCELLED' ? false : undefined;
    },
    // A failed read has logged itself.
    { attempts, pauseMs, pauseAfterLast: true, onError: () => undefined },
  );
