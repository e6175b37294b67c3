import { DEFAULT_API_TIMEOUT_MS } from '@/app/http/timeouts';
import type { SosState } from './sos-slice';

const LOOK_EVERY_MS = 2000;
const LEAST_PATIENCE_MS = 3500;
const MOST_PATIENCE_MS = DEFAULT_API_TIMEOUT_MS;

/** The request and the look under way. They aren't stored: after a restart the app begins with a look. */
export interface Attempt {
  /** When the request that is still out was sent. */
  sentAt?: number;
  /** The backend has already answered a look that was sent after that request. */
  isOvertaken?: boolean;
  lookedAt?: number;
}

/**
 * "look" asks the backend for the rider's open SOS. Only its answer leads to sending again, since a request
 * whose answer was lost may have raised the SOS all the same.
 */
export type SosStep = 'send' | 'giveUp' | 'look' | 'wait' | 'done';

type Work = Partial<Pick<SosState, 'inWorkSince'>>;
type Facts = Work & Pick<SosState, 'unsent'> & { isClosing: boolean };

/** The backend has a request and may still be busy with it: a repeat would raise a second SOS. */
export const isInWork = ({ inWorkSince }: Work, now: number) =>
  inWorkSince !== undefined && Math.abs(now - inWorkSince) < MOST_PATIENCE_MS;

export function sosStep(sos: Facts, { sentAt, isOvertaken, lookedAt }: Attempt, now: number): SosStep {
  if (!sos.unsent && !sos.isClosing) return 'done';
  if (sentAt !== undefined) {
    // The request has probably never reached the backend, which has answered a later look.
    const isLost = isOvertaken && !isInWork(sos, now);
    if (Math.abs(now - sentAt) >= (isLost ? LEAST_PATIENCE_MS : MOST_PATIENCE_MS)) return 'giveUp';
  } else if (sos.unsent && !sos.unsent.wasSent) return sos.unsent.isInDoubt ? 'done' : 'send';
  return lookedAt === undefined || Math.abs(now - lookedAt) >= LOOK_EVERY_MS ? 'look' : 'wait';
}
