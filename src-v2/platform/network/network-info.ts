import { addEventListener, fetch, type NetInfoState, refresh } from '@react-native-community/netinfo';
import { type NetworkInfo, observeNetwork } from './observed-network';

function kindOf(state: NetInfoState): NetworkInfo {
  if (state.type === 'cellular')
    return { type: 'cellular', cellularGeneration: state.details.cellularGeneration ?? undefined };
  if (state.type !== 'wifi') return { type: 'other' };
  const { linkSpeed, txLinkSpeed, rxLinkSpeed } = state.details;
  // Android says -1 for a speed that it doesn't know.
  const known = [linkSpeed, txLinkSpeed, rxLinkSpeed]
    .flatMap(speed => speed ?? [])
    .filter(speed => speed >= 0);
  return { type: 'wifi', linkSpeed: known.length > 0 ? Math.min(...known) : undefined };
}

async function read(): Promise<NetworkInfo> {
  const state = await fetch();
  return {
    isConnected: state.isConnected ?? undefined,
    isInternetReachable: state.isInternetReachable ?? undefined,
    isConnectionExpensive: state.details?.isConnectionExpensive,
    ...kindOf(state),
  };
}

const observed = observeNetwork(read, addEventListener);

/** The device's connection. */
export const networkInfo = {
  ...observed,
  // `fetch` gives what the package heard last; only this makes the phone look again.
  refresh: () => refresh().then(observed.refresh, observed.refresh),
};
