import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, throwUnlessAcknowledged, unwrap, unwrapOrThrow } from '../api/envelope';
import { getApiErrorBody, getApiErrorStatus, isRefusal } from '../api/errors';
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
import { pollPayment } from '../payments/settlePayment';
import { orTicketsError } from './ticketErrors';

/** The requests to claim and transfer tickets. */

const CLAIMS = '/api/ticket-claim';

const FEE_POLL_ATTEMPTS = 30;

/**
 * The envelope can report success while the answer inside it reports a failure, so both are
 * checked.
 */
function requireSuccess(body: unknown): void {
  throwUnlessAcknowledged(body);
  throwIfRefused(unwrap(body));
}

/**
 * Reads the answer to a transfer or claim. Without `success: true` or a record it isn't a success.
 */
function readAcceptance(body: unknown): unknown {
  requireSuccess(body);
  return asRecord(body).success === true ? unwrap(body) : unwrapOrThrow(body);
}

/**
 * The rows of a list, which can be in two envelopes. Other answers have no rows; `{}` fails like a
 * missing answer.
 */
export function readClaimRows(body: unknown): unknown[] {
  const rows = unwrap(readAcceptance(body));
  return Array.isArray(rows) ? rows : [];
}

/**
 * Never rejects. If the token can't be checked now, the back end checks it when the ticket is
 * claimed.
 */
export async function validateClaimToken(token: string): Promise<ClaimTokenCheck> {
  try {
    return readTokenCheck(await apiClient.get(CLAIMS + path`/validate/${token}`));
  } catch {
    console.warn('[TicketsService] A claim token could not be checked');
    return readTokenCheck({ reason: 'validation_unavailable' });
  }
}

export const getClaimStatus = (token: string) =>
  orTicketsError('Failed to read the state of a claim', async () =>
    unwrapOrThrow(await apiClient.get(`${CLAIMS}/status`, { params: { token } })),
  );

export const confirmClaim = (ticketGuid: string) =>
  orTicketsError('Failed to confirm a claim', async () =>
    readConfirmation(readAcceptance(await apiClient.post(`${CLAIMS}/confirm`, { ticketGuid }))),
  );

/** An unknown address (404) and a conflict (400) are valid answers, not errors. */
export const lookupUserForTransfer = (email: string) =>
  orTicketsError('Failed to look up a recipient', async () => {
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
  orTicketsError('Failed to transfer a ticket', async (): Promise<TransferRequestResult> => {
    const body = await apiClient.post(`${CLAIMS}/transfer`, { ticketGuid, recipient });
    const { message } = asRecord(readAcceptance(body));
    return { success: true, message: textOf(message), recipientEmail: recipient.email };
  });

export const cancelTransfer = (ticketGuid: string) =>
  orTicketsError('Failed to cancel a transfer', async () =>
    requireSuccess(await apiClient.delete(CLAIMS + path`/cancel-transfer/${ticketGuid}`)),
  );

export const declineTransfer = (ticketGuid: string) =>
  orTicketsError('Failed to decline a transfer', async () =>
    requireSuccess(await apiClient.post(CLAIMS + path`/decline/${ticketGuid}`)),
  );

export const getTransferOffer = (ticketGuid: string) =>
  orTicketsError('Failed to read a transfer offer', async () => {
    const body = await apiClient.get(CLAIMS + path`/offer/${ticketGuid}`);
    return readOffer({ ticketGuid, ...asRecord(unwrap(unwrapOrThrow(body))) });
  });

export const listPendingTransferOffers = () =>
  orTicketsError('Failed to list the transfer offers', async () =>
    readClaimRows(await apiClient.get(`${CLAIMS}/pending-offers`))
      .map(readOffer)
      .filter(({ ticketGuid }) => ticketGuid !== ''),
  );

export const getNextTransferFee = (ticketGuid: string) =>
  orTicketsError('Failed to read a transfer fee', async () =>
    readFeeQuote(unwrapOrThrow(await apiClient.get(path`/api/tickets/${ticketGuid}/transfer-fee`))),
  );

export const createTransferFeePayment = (ticketGuid: string) =>
  orTicketsError('Failed to create a fee payment', async () => {
    const body = await apiClient.post(`${CLAIMS}/transfer-fee-payment`, { ticketGuid });
    return readFeePayment(unwrapOrThrow(body));
  });

export const getTransferFeePaymentStatus = (paymentId: string) =>
  orTicketsError('Failed to read the state of a fee payment', async () => {
    const body = await apiClient.get(CLAIMS + path`/transfer-fee-payment/${paymentId}/status`);
    return readFeePaymentStatus(unwrapOrThrow(body));
  });

/**
 * Returns true once the fee is paid, false if the payment has failed, and undefined if its outcome
 * is unknown.
 */
export const pollTransferFeePaymentStatus = (
  paymentId: string,
  attempts = FEE_POLL_ATTEMPTS,
  pauseMs = 2000,
): Promise<boolean | undefined> =>
  pollPayment(
    async () => {
      const { status, isConfirmed } = await getTransferFeePaymentStatus(paymentId);
      if (isConfirmed || status === 'SUCCEEDED') return true;
      return status === 'FAILED' || status === 'CANCELLED' ? false : undefined;
    },
    attempts,
    // Failed reads are already logged.
    { pauseMs, onError: () => undefined },
  );
