import type { NetworkInfo } from '@/platform/network/observed-network';

const SLOW_GENERATIONS = ['2g', '3g', 'slow-2g'];
const SLOW_WIFI_BELOW_MBPS = 1;

/** Why a call had better wait on this connection; nothing when it can go out now. */
export function reasonToDefer(network: NetworkInfo): string | undefined {
  const { isConnected, type, cellularGeneration = '', isConnectionExpensive, linkSpeed = 0 } = network;
  if (isConnected === false) return 'offline';
  if (type === 'cellular' && SLOW_GENERATIONS.includes(cellularGeneration.toLowerCase()))
    return `cellular-${cellularGeneration}`;
  if (isConnectionExpensive) return 'expensive-connection';
  return type === 'wifi' && linkSpeed < SLOW_WIFI_BELOW_MBPS ? 'slow-wifi' : undefined;
}
