import { API_CONFIG } from '../../config/constants';
import { firstText } from '../../utils/text';
import { getTimeUntilQRExpiry } from '../qr/issuedPayload';
import { cancelReservation, getEventSlots, reserveSlot } from './eventSlots';
import { getPendingClaims } from './pendingClaims';
import {
  cancelTransfer,
  confirmClaim,
  createTransferFeePayment,
  declineTransfer,
  getClaimStatus,
  getNextTransferFee,
  getTransferFeePaymentStatus,
  getTransferOffer,
  listPendingTransferOffers,
  lookupUserForTransfer,
  pollTransferFeePaymentStatus,
  transferTicket,
  validateClaimToken,
} from './ticketClaims';
import { handleError } from './ticketErrors';
import { checkTicketStatus, getMyTickets, getStoredTickets } from './ticketList';
import {
  clearAllV3TicketCaches,
  hasRecentSync,
  processPayloadToQrData,
  refreshTicketQR,
  syncOfflinePayloads,
} from './ticketQr';

/** Combines all requests of the ticket back end. Their functions are in separate modules. */
export const ticketsService = {
  handleError,
  getBffBaseUrl: () => firstText(API_CONFIG.BFF_API_URL, API_CONFIG.BASE_URL),

  // The user's tickets
  getMyTickets,
  getStoredTickets,
  checkTicketStatus,

  // Their QR codes
  refreshTicketQR,
  processPayloadToQrData,
  getTimeUntilQRExpiry,
  syncOfflinePayloads,
  hasRecentSync,
  clearAllV3TicketCaches,

  // Time slots
  getEventSlots,
  reserveSlot,
  cancelReservation,

  // Transfers and claims
  getPendingClaims,
  validateClaimToken,
  getClaimStatus,
  confirmClaim,
  lookupUserForTransfer,
  transferTicket,
  cancelTransfer,
  declineTransfer,
  getTransferOffer,
  listPendingTransferOffers,
  getNextTransferFee,
  createTransferFeePayment,
  getTransferFeePaymentStatus,
  pollTransferFeePaymentStatus,
};
