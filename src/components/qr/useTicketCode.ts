import { useQuery } from '@tanstack/react-query';

import { ticketQr } from '../../services/tickets/ticketQueries';
import { ticketsService } from '../../services/tickets/ticketsService';
import { useAuthStore } from '../../stores/AuthStore';
import { useQrCountdown } from './useQrCountdown';

/** The QR code of a ticket, for the gate. While `enabled`, it renews itself when it expires. */
export function useTicketCode(ticketGuid: string, enabled: boolean) {
  const { user } = useAuthStore();
  const qr = useQuery({ ...ticketQr(ticketGuid), enabled });
  const code = user === null || qr.isError ? undefined : qr.data;
  const renew = () => void qr.refetch({ cancelRefetch: false });
  const secondsLeft = useQrCountdown({
    qrExpiryDate: enabled ? code?.qrExpiryDate : undefined,
    receivedAt: qr.dataUpdatedAt,
    renew,
  });
  const failure = qr.isError ? ticketsService.handleError(qr.error) : undefined;

  return {
    /** Undefined until the first code has loaded, and after a failure. */
    code,
    secondsLeft,
    /** The code has expired and the next one is loading: don't show `code` meanwhile. */
    isLoading: qr.isFetching && secondsLeft === 0,
    /** There is no code because the session has ended. */
    isSignedOut: user === null || failure?.statusCode === 401 || failure?.code === 'TOKEN_EXPIRED',
    renew,
  };
}
