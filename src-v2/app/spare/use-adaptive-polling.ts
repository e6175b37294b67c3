import { useState } from 'react';

interface PollWindow {
  /** How many polls are made at this interval. */
  count: number;
  interval: number;
}

interface AdaptivePolling {
  configs: readonly (PollWindow | undefined)[];
  /** The polls made so far. */
  pollingCounter: number;
  exponentialBase?: number;
  stop?: boolean;
}

/**
 * The interval to the next poll; 0 while polling is stopped. Past the windows, each poll multiplies the last
 * one's interval, and begins anew after a stop.
 */
export function useAdaptivePolling(polling: AdaptivePolling): number {
  const { configs, pollingCounter, exponentialBase = 5, stop = false } = polling;
  const [stoppedAt, setStoppedAt] = useState(0);
  if (stop && stoppedAt !== pollingCounter) setStoppedAt(pollingCounter);
  if (stop) return 0;
  let total = 0;
  let lastInterval = 1;
  for (const window of configs) {
    if (!window) continue;
    total += window.count;
    if (pollingCounter < total) return window.interval;
    lastInterval = window.interval;
  }
  return lastInterval * exponentialBase ** (pollingCounter - Math.max(total, stoppedAt) + 1);
}
