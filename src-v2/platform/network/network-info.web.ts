import { type NetworkInfo, observeNetwork } from './observed-network';

/** What some browsers tell of the connection. */
interface BrowserConnection extends EventTarget {
  type?: string;
  effectiveType?: string;
  saveData?: boolean;
  /** Mbps. */
  downlink?: number;
}

const { connection } = navigator as Navigator & { connection?: BrowserConnection };

function read(): NetworkInfo {
  const type = connection?.type;
  return {
    isConnected: navigator.onLine,
    isInternetReachable: navigator.onLine,
    type: type === 'wifi' || type === 'cellular' ? type : 'other',
    cellularGeneration: connection?.effectiveType,
    isConnectionExpensive: connection?.saveData,
    linkSpeed: connection?.downlink,
  };
}

/** The browser's connection. */
export const networkInfo = observeNetwork(read, onChange => {
  window.addEventListener('online', onChange);
  window.addEventListener('offline', onChange);
  connection?.addEventListener('change', onChange);
});
