import { addNetworkStateListener, getNetworkStateAsync, NetworkStateType } from 'expo-network';
import { type NetworkInfo, observeNetwork } from './observed-network';

const types: Partial<Record<NetworkStateType, NetworkInfo['type']>> = {
  [NetworkStateType.WIFI]: 'wifi',
  [NetworkStateType.CELLULAR]: 'cellular',
};

async function read(): Promise<NetworkInfo> {
  const { type, isConnected, isInternetReachable } = await getNetworkStateAsync();
  return {
    isConnected,
    isInternetReachable,
    type: (type && types[type]) ?? 'other',
    // The system tells no speed. What it has found to reach the internet counts as fast enough.
    linkSpeed: isInternetReachable ? 1 : 0,
  };
}

/** The device's connection. */
export const networkInfo = observeNetwork(read, onChange => addNetworkStateListener(onChange));
