import { useQuery } from '@tanstack/react-query';

import { ticketQr } from '../../services/tickets/ticketQueries';
import { ticketsService } from '../../services/tickets/ticketsService';
import { useAuthStore } from '../../stores/AuthStore';
import { useQrCountdown } from './useQrCountdown';

/** The code of a ticket for the gate. While it is `enabled`, it renews itself when its time is over. */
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
    /** Missing before the first one has come, and after a failure. */
    code,
    secondsLeft,
    /** No code is good now, and the next one is on its way: don't draw `code` meanwhile. */
    isLoading: qr.isFetching && secondsLeft === 0,
    /** The reason why there is no code is the session. */
    isSignedOut: user === null || failure?.statusCode === 401 || failure?.code === 'TOKEN_EXPIRED',
    renew,
  };
}
