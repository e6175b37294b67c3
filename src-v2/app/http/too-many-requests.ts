import type { FetchBaseQueryError, FetchBaseQueryMeta } from '@reduxjs/toolkit/query';

/** When the backend doesn't say how long it wants to be left alone. */
const USUAL_PAUSE_MS = 5000;
/** The longest pause, whatever the backend asks for: the rider may be waiting for news of a ride. */
const LONGEST_PAUSE_MS = 60_000;

/**
 * The refusal for each path, and until when it holds. That is counted by `performance.now`, which no change
 * of the phone's clock affects.
 */
const pauses = new Map<string, { untilMs: number; error: FetchBaseQueryError }>();

/** `Retry-After` is a number of seconds or a date. */
function pauseOf(meta: FetchBaseQueryMeta | undefined): number {
  const asked = meta?.response?.headers.get('retry-after');
  if (!asked) return USUAL_PAUSE_MS;
  const ms = /^\d+$/.test(asked) ? Number(asked) * 1000 : Date.parse(asked) - Date.now();
  return ms > 0 ? Math.min(ms, LONGEST_PAUSE_MS) : USUAL_PAUSE_MS;
}

/** Notes a refusal for too many requests, so that whatever polls this path slows down. */
export function notePause(path: string, error: FetchBaseQueryError, meta: FetchBaseQueryMeta | undefined) {
  if (error.status === 429) pauses.set(path, { untilMs: performance.now() + pauseOf(meta), error });
}

/** The refusal that still holds for a path. */
export function refusalInForce(path: string): FetchBaseQueryError | undefined {
  const pause = pauses.get(path);
  if (pause && pause.untilMs > performance.now()) return pause.error;
  pauses.delete(path);
  return undefined;
}

/** What the rider presses is asked for at once, such as "Retry". */
export const askAnyway = () => pauses.clear();
