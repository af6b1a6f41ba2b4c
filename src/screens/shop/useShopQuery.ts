/*
 * Wraps a query for the shop's screens so that they keep the last data they had, and reports
 * failures through an alert or the caller's own handler.
 */
import { type QueryKey, useQuery, type UseQueryOptions } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { i18n } from '../../i18n/i18n';

export const tellLoadFailure = () =>
  showAppAlert(i18n.t('common.error'), i18n.t('shop.failedToLoadData'));

/** `isLoading` is also true during refetches. If one fails, the former data stays. */
export function useShopQuery<Data, Key extends QueryKey>(
  query: UseQueryOptions<Data, Error, Data, Key>,
  onFailure: (error: Error) => void = tellLoadFailure,
) {
  const { data, isFetching, error, refetch } = useQuery(query);
  const [lastData, setLastData] = useState(data);
  // Set during render, so no frame lacks the new data. The comparison stops the rerender from
  // looping.
  if (data !== undefined && data !== lastData) setLastData(data);

  // Keeps `onFailure` out of the dependencies, so a new function on a render doesn't repeat the
  // report.
  const report = useEffectEvent(onFailure);
  useEffect(() => {
    if (error) report(error);
  }, [error]);

  return { data: data ?? lastData, isLoading: isFetching, error, refetch };
}
