import { Platform } from 'react-native';
import { wait } from '@/app/async/wait';
import { networkInfo } from '@/platform/network/network-info';
import { mockChoice } from '../panel-controls';

const SLOW_MS = 4000;
const MOMENT_MS = 10_000;

export const networkSwitch = mockChoice('network', 'Connection', {
  okay: 'Good',
  slow: 'Slow',
  broken: 'None',
});

/** Set by the browser's own tools or a journey. On a phone the demo works without a connection. */
const isBrowserOffline = () => Platform.OS === 'web' && networkInfo.get().isConnected === false;

let lostAt = Number.NEGATIVE_INFINITY;
/** Whether the phone had no connection a moment ago. */
export const wasJustOffline = () => Date.now() - lostAt < MOMENT_MS;

/** Lets a request through, late or not at all, as the panel's "Connection" says. */
export async function passNetwork(signal?: AbortSignal | null) {
  if (networkSwitch.get() === 'slow') await wait(SLOW_MS);
  if (networkSwitch.get() === 'broken' || isBrowserOffline()) {
    lostAt = Date.now();
    throw new TypeError('Network request failed');
  }
  signal?.throwIfAborted?.();
}
