import { useIsFetching } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { renewQueries } from '../config/queryClient';
import { QUERY_KEYS } from '../config/queryKeys';
import { useOnForeground } from '../platform/foreground';
import { ticketsService } from '../services/tickets/ticketsService';
import { vouchersService } from '../services/wallet/vouchersService';
import { useMyTickets } from '../stores/useMyTickets';
import { useMyVouchers } from '../stores/useMyVouchers';

/** The first screen has loaded once no query has been running for this long. */
const PAUSE_MS = 300;
/** On a bad network, the codes matter more than the rest of the first screen. */
const LONGEST_WAIT_MS = 5000;

/**
 * Gets the codes of tickets and vouchers onto the phone before anybody opens the wallet, whatever
 * screen the app starts on. That screen loads first.
 */
export function OfflineCodes() {
  const [isDue, setDue] = useState(false);
  const isLoading = useIsFetching() > 0;
  useEffect(() => {
    const timer = setTimeout(setDue, isLoading ? LONGEST_WAIT_MS : PAUSE_MS, true);
    return () => clearTimeout(timer);
  }, [isLoading]);
  return isDue ? <Lists /> : null;
}

const LISTS = [
  [ticketsService, QUERY_KEYS.ticketsRoot],
  [vouchersService, QUERY_KEYS.vouchersRoot],
] as const;

/** With each new list, the services store what the phone needs to show the codes offline. */
function Lists() {
  useMyTickets();
  useMyVouchers();
  // In the morning, the app mostly returns from the background instead of starting anew.
  useOnForeground(() => {
    for (const [service, queryKey] of LISTS) {
      if (!service.hasRecentSync()) renewQueries(queryKey);
    }
  });
  return null;
}
