import { useSyncExternalStore } from 'react';
import { networkInfo } from '@/platform/network/network-info';

/** What the phone believes of its connection. Whether calls get through, only they know: `line.ts`. */
export const useNetworkInfo = () => useSyncExternalStore(networkInfo.subscribe, networkInfo.get);
