import { useOnForeground } from '../../platform/foreground';
import { useMyTickets } from '../../stores/useMyTickets';
import { useMyVouchers } from '../../stores/useMyVouchers';

const HOUR = 3_600_000;

/**
 * Loads the user's tickets and vouchers before anybody opens the wallet. With each new list, the
 * services store what the phone needs to show the codes offline.
 */
export function OfflineCodes() {
  const lists = [useMyTickets().list, useMyVouchers().list];
  // In the morning, the app mostly returns from the background instead of starting anew.
  useOnForeground(() => {
    for (const { dataUpdatedAt, refetch } of lists) {
      if (dataUpdatedAt < Date.now() - HOUR) void refetch({ cancelRefetch: false });
    }
  });
  return null;
}
