import { switches } from './switches';

const SLOW_MS = 4000;

/** Lets a request through, late or not at all: the developer's hand on the network cable. */
export async function passNetwork(signal?: AbortSignal | null) {
  const { network } = switches.get();
  if (network === 'broken') throw new TypeError('Network request failed');
  if (network === 'slow') await new Promise(resolve => setTimeout(resolve, SLOW_MS));
  signal?.throwIfAborted?.();
}
