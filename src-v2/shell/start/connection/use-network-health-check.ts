import { useEffect, useRef } from 'react';
import { syncPendingRequests } from '@/app/http/connection/pending-requests';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { networkInfo } from '@/platform/network/network-info';
import { connectionNotices } from './connection-notices';
import { useNetworkCheck } from './use-network-check';

const REFRESH_EVERY_MS = 800;
const REFRESHES = 5;

/** Makes the device look for a connection a few times, then gives up. Returns a function that ends the search. */
function searchConnection(giveUp: () => void) {
  let refreshes = 0;
  const timer = setInterval(() => {
    void networkInfo.refresh();
    if (++refreshes < REFRESHES) return;
    clearInterval(timer);
    giveUp();
  }, REFRESH_EVERY_MS);
  return () => clearInterval(timer);
}

/**
 * Tells the rider when the connection is gone, slow or back, and sends what waited for it. Short gaps pass without a
 * word.
 */
export function useNetworkHealthCheck() {
  const { isConnected } = useNetworkInfo();
  const { slowInternet } = useNetworkCheck(isConnected === true);
  const told = useRef<'offline' | 'slow'>(undefined);

  useEffect(() => {
    if (isConnected === undefined) return;
    if (isConnected && slowInternet) {
      told.current = 'slow';
      connectionNotices.slow();
      return;
    }
    if (isConnected) {
      void syncPendingRequests();
      if (told.current === 'offline') connectionNotices.backOnline();
      if (told.current === 'slow') connectionNotices.fastAgain();
      told.current = undefined;
      return;
    }

    let stopSearch = searchConnection(tellOffline);
    function tellOffline() {
      told.current = 'offline';
      connectionNotices.offline(() => {
        connectionNotices.refreshing();
        stopSearch = searchConnection(tellOffline);
      });
    }
    return () => stopSearch();
  }, [isConnected, slowInternet]);

  useAppStateChange({ onActive: () => void syncPendingRequests() });
}
