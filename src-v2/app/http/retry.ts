import type { FetchArgs, FetchBaseQueryError } from '@reduxjs/toolkit/query';

/** What an endpoint can say about how it is called. */
export interface CallOptions {
  /** By default two, and none for a call that keeps getting lost: whoever needs it asks again. */
  maxRetries?: number;
  /** Also retry a call that changes something. Only for calls that the backend can take twice. */
  retryTransient?: boolean;
  /** Its reader belongs to no screen, so a lost answer is asked for again wherever the rider is. */
  isReadEverywhere?: boolean;
  onFetchStart?: () => void;
  onFetchResponse?: () => void;
}

const DEFAULT_MAX_RETRIES = 2;
const TRANSIENT_STATUSES: readonly unknown[] = ['FETCH_ERROR', 'TIMEOUT_ERROR', 408, 500, 502, 503, 504];

export const isReading = (request: string | FetchArgs) =>
  typeof request === 'string' || ['GET', 'HEAD'].includes(request.method?.toUpperCase() ?? 'GET');

/** The wait grows with each attempt. */
export const retryDelayMs = (attempt: number) => 400 * 2 ** (attempt - 1);

/** `attempt` counts the failed tries so far. */
export function shouldRetryTransientFailure(
  error: Partial<FetchBaseQueryError> | undefined,
  request: string | FetchArgs,
  attempt: number,
  options: CallOptions | undefined,
): boolean {
  const { maxRetries = DEFAULT_MAX_RETRIES, retryTransient } = options ?? {};
  if (attempt > maxRetries) return false;
  if (retryTransient !== true && !isReading(request)) return false;
  return TRANSIENT_STATUSES.includes(error?.status);
}
