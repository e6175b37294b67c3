import { addEventListener, fetch, refresh } from '@react-native-community/netinfo';
import { type NetworkInfo, observeNetwork } from './observed-network';

async function read(): Promise<NetworkInfo> {
  const state = await fetch();
  return {
    isConnected: state.isConnected ?? undefined,
    isInternetReachable: state.isInternetReachable ?? undefined,
  };
}

const observed = observeNetwork(read, addEventListener);

/** The device's connection. */
export const networkInfo = {
  ...observed,
  // `fetch` gives what the package heard last; only this makes the phone look again.
  refresh: () => refresh().then(observed.refresh, observed.refresh),
};
