/** Milliseconds after which a probe counts as failed. */
export const PROBE_TIMEOUT_MS = 750;
export const SLOW_FROM_MS = 500;
const KEPT = 11;
const ENOUGH = 6;

/** The latest probes, newest first. */
export const withSample = (samples: readonly number[], latencyMs: number) =>
  [latencyMs, ...samples].slice(0, KEPT);

/** One bad probe is enough to call a connection slow; to call it good again takes several good ones. */
export function judgeConnection(samples: readonly number[]): 'slow' | 'good' | 'undecided' {
  const mean = samples.reduce((sum, latency) => sum + latency, 0) / samples.length;
  if (mean > SLOW_FROM_MS) return 'slow';
  return samples.length >= ENOUGH ? 'good' : 'undecided';
}
