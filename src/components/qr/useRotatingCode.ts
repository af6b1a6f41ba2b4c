import { type QueryKey, useQuery, type UseQueryOptions } from '@tanstack/react-query';

import { getApiErrorCode, toApiError } from '../../services/api/errors';
import { useAuthStore } from '../../stores/AuthStore';
import { useQrCountdown } from './useQrCountdown';

function isSessionOver(error: unknown): boolean {
  const { status, code = getApiErrorCode(error) } = toApiError(error);
  return status === 401 || code === 'TOKEN_EXPIRED';
}

/** The QR code of a ticket or voucher. While `enabled`, it renews itself when it expires. */
export function useRotatingCode<Code extends { qrExpiryDate?: string }, Key extends QueryKey>(
  query: UseQueryOptions<Code, Error, Code, Key>,
  enabled = true,
) {
  const { user } = useAuthStore();
  const qr = useQuery({ ...query, enabled });
  const code = user === null || qr.isError ? undefined : qr.data;
  const renew = () => void qr.refetch({ cancelRefetch: false });
  const secondsLeft = useQrCountdown({
    qrExpiryDate: enabled ? code?.qrExpiryDate : undefined,
    receivedAt: qr.dataUpdatedAt,
    renew,
  });
  const isGood = code !== undefined && (code.qrExpiryDate === undefined || secondsLeft > 0);

  return {
    /** Undefined until the first code has loaded, and after a failure. */
    code,
    secondsLeft,
    /** The code has expired and the next one is loading: don't show `code` meanwhile. */
    isLoading: qr.isFetching && !isGood,
    /** There is no code because the session has ended. */
    isSignedOut: user === null || (qr.isError && isSessionOver(qr.error)),
    renew,
  };
}
