import type { SosState } from './sos-slice';

const LOOK_EVERY_MS = 2000;
const LEAST_PATIENCE_MS = 3500;
const MOST_PATIENCE_MS = 30_000;

/** What is under way. It ends with the app, which starts again by looking. */
export interface Attempt {
  /** When the request that is still out was sent. */
  sentAt?: number;
  /** How long that request gets. */
  patienceMs: number;
  lookedAt?: number;
}

export const freshAttempt = (): Attempt => ({ patienceMs: LEAST_PATIENCE_MS });

/**
 * "look" asks the backend for the rider's open SOS. Only its answer leads to sending again, since a request whose
 * answer was lost may have raised the SOS all the same.
 */
export type SosStep = 'send' | 'giveUp' | 'look' | 'wait' | 'done';

export function sosStep(sos: Pick<SosState, 'unsent' | 'withdrawn'>, attempt: Attempt, now: number): SosStep {
  if (!sos.unsent && !sos.withdrawn) return 'done';
  if (attempt.sentAt !== undefined) return now - attempt.sentAt < attempt.patienceMs ? 'wait' : 'giveUp';
  if (sos.unsent && !sos.unsent.wasSent) return 'send';
  return attempt.lookedAt === undefined || now - attempt.lookedAt >= LOOK_EVERY_MS ? 'look' : 'wait';
}

/** A slow network or a slow backend gets more time with each repeat, or no request would ever last long enough. */
export const patienceAfter = (lookTookMs: number, requestsGivenUp: number) =>
  Math.min(
    MOST_PATIENCE_MS,
    Math.max(LEAST_PATIENCE_MS, 3 * lookTookMs) * 2 ** Math.max(0, requestsGivenUp - 1),
  );
