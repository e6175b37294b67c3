export const networkConditions = ['okay', 'slow', 'broken'] as const;
export type NetworkCondition = (typeof networkConditions)[number];

const SLOW_MS = 4000;

let condition: NetworkCondition = 'okay';

/** The developer's hand on the network cable. */
export const networkSwitch = {
  get: () => condition,
  set(next: NetworkCondition) {
    condition = next;
  },
  /** Lets a request through, late or not at all. */
  async pass(signal?: AbortSignal | null) {
    if (condition === 'broken') throw new TypeError('Network request failed');
    if (condition === 'slow') await new Promise(resolve => setTimeout(resolve, SLOW_MS));
    signal?.throwIfAborted?.();
  },
};
