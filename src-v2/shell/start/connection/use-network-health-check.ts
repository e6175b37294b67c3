import { useEffect, useRef } from 'react';
import { syncPendingRequests } from '@/app/http/connection/pending-requests';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { networkInfo } from '@/platform/network/network-info';
import { connectionNotices } from './connection-notices';
import { useNetworkCheck } from './use-network-check';

const REFRESH_EVERY_MS = 800;
const REFRESHES = 5;

/**
 * Makes the device look for a connection a few times, then gives up. Returns a function that ends the search.
 * `tried` goes on after a short gap, so that a connection that comes and goes is told sooner.
 */
function searchConnection(tried: { times: number }, giveUp: () => void) {
  const timer = setInterval(() => {
    void networkInfo.refresh();
    if (++tried.times < REFRESHES) return;
    clearInterval(timer);
    tried.times = 0;
    giveUp();
  }, REFRESH_EVERY_MS);
  return () => clearInterval(timer);
}

/**
 * Tells the rider when the connection is gone, slow or back, and sends what waited for it.
 * Short gaps pass without a word.
 */
export function useNetworkHealthCheck() {
  const { isConnected } = useNetworkInfo();
  const { slowInternet } = useNetworkCheck(isConnected === true);
  const told = useRef<'offline' | 'slow'>(undefined);
  const tried = useRef({ times: 0 });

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

    let stopSearch = searchConnection(tried.current, tellOffline);
    function tellOffline() {
      told.current = 'offline';
      connectionNotices.offline(() => {
        connectionNotices.refreshing();
        stopSearch = searchConnection(tried.current, tellOffline);
      });
    }
    return () => stopSearch();
  }, [isConnected, slowInternet]);

  useAppStateChange({ onActive: () => void syncPendingRequests() });
}
