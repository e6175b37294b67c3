import { useEffect, useState, useSyncExternalStore } from 'react';
import { selectNetworkState } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import {
  isSnapshotOf,
  loadTransportData,
  refreshTransportData,
  selectNetworkCity,
} from './load-transport-data';
import { peekTransportData, subscribeTransportData } from './transport-data-store';

/**
 * The operating city's stations and routes. They load on first use, and again when the city changes, when
 * the copy in memory has expired or when the phone goes offline or online.
 */
export function usePublicTransportData(enabled = true) {
  const city = useAppSelector(selectNetworkCity);
  const isOffline = useAppSelector(state => selectNetworkState(state) === 'none');
  const data = useSyncExternalStore(subscribeTransportData, () =>
    isSnapshotOf(city) ? peekTransportData() : undefined,
  );
  const isDataAvailable = data !== undefined;
  const [error, setError] = useState<unknown>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these is a reason to load again
  useEffect(() => {
    if (!enabled) return;
    setError(undefined);
    loadTransportData().catch(setError);
  }, [enabled, city, isDataAvailable, isOffline]);

  return {
    data,
    isDataAvailable,
    cachedVersion: data?.publicTransportConfigVersion,
    /** Why there is no snapshot. A failed look for a newer one doesn't count. */
    error: isDataAvailable ? undefined : error,
    /** Fails when the request does. */
    refreshData: refreshTransportData,
    retry() {
      setError(undefined);
      refreshTransportData().catch(setError);
    },
  };
}
