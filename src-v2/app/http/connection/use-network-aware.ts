import { useSyncExternalStore } from 'react';
import { networkInfo } from '@/platform/network/network-info';

export const useNetworkInfo = () => useSyncExternalStore(networkInfo.subscribe, networkInfo.get);

/** Whether there is a connection, and whether calls are worth making on it. */
export function useNetworkAware() {
  const { isConnected, isInternetReachable } = useNetworkInfo();
  const isNetworkStateKnown = isConnected !== undefined;
  const mayReachInternet = isInternetReachable !== false;
  return {
    isConnected: isConnected ?? false,
    isInternetReachable: mayReachInternet,
    shouldMakeApiCalls: !isNetworkStateKnown || (isConnected && mayReachInternet),
    isNetworkStateKnown,
  };
}
