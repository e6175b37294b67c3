import {
  type BaseQueryApi,
  type BaseQueryFn,
  type FetchArgs,
  type FetchBaseQueryError,
  type FetchBaseQueryMeta,
  fetchBaseQuery,
} from '@reduxjs/toolkit/query';
import { wait } from '../async/wait';
import { logger } from '../log/logger';
import { selectToken } from '../rider/auth-slice';
import type { NetworkState } from '../session/session-enums';
import { sessionActions } from '../session/session-slice';
import type { AppState } from '../store/store';
import { recordServerClock } from '../time/server-clock';
import { isNetworkError, isUnauthorized } from './api-error';
import { getBaseUrl } from './base-url';
import { withClientRequestId } from './client-request-id';
import { atMost, isOneAttemptEnough, noteAnswer, noteLostCall } from './connection/line';
import { exchange } from './exchange';
import { requestIdFor } from './once/open-calls-slice';
import { requestConfiguration } from './request-configuration';
import { prepareHeaders } from './request-headers';
import { type CallOptions, isReading, retryDelayMs, shouldRetryTransientFailure } from './retry';
import { resolveApiTimeoutMs } from './timeouts';
import { notePause, refusalInForce } from './too-many-requests';

const SLOW_AFTER_MS = 2000;
/**
 * A call that fails after this time isn't retried. So the rider learns of a stalled connection without
 * waiting for three time limits in a row.
 */
const LAST_RETRY_AFTER_MS = 25_000;

type BackendQuery = BaseQueryFn<
  string | FetchArgs,
  unknown,
  FetchBaseQueryError,
  CallOptions,
  FetchBaseQueryMeta
>;

/**
 * Proxies in front of the backend refuse with a web page. It can't be read as an
 * answer, but its status tells enough.
 */
const byStatus = (error: FetchBaseQueryError): FetchBaseQueryError =>
  error.status === 'PARSING_ERROR' && error.originalStatus >= 400
    ? { status: error.originalStatus, data: error.data }
    : error;

/** One exchange with the backend: address, headers and time limit are read afresh for each. */
const dynamicBaseQuery: BackendQuery = async (request, api, options) => {
  const send = fetchBaseQuery({
    baseUrl: getBaseUrl(),
    prepareHeaders,
    timeout: resolveApiTimeoutMs(requestConfiguration.timeoutMs(api.getState() as AppState)),
    fetchFn: async (input, init) => {
      options?.onFetchStart?.();
      const response = await exchange(input, init);
      options?.onFetchResponse?.();
      return response;
    },
  });
  const result = await send(request, api, {});
  return result.error ? { ...result, error: byStatus(result.error) } : result;
};

/** The result of a call whose rider has logged out meanwhile: its answer or error is of no use. */
const riderHasLeft = { error: { status: 'CUSTOM_ERROR', error: 'The rider has logged out' } } as const;

const retryingBaseQuery: BackendQuery = async (request, api, options) => {
  const tokenNow = () => selectToken(api.getState() as AppState);
  const token = tokenNow();
  // After a refusal for too many requests only reads are held back. What the rider does is always sent.
  const path =
    isReading(request) && `${token} ${typeof request === 'string' ? request : request.url}`.split('?')[0];
  const refusal = path && refusalInForce(path);
  if (refusal) return { error: refusal };
  const start = Date.now();
  for (let attempt = 1; ; attempt++) {
    const result = await dynamicBaseQuery(request, api, options);
    // A call from before the sign-in has no token. Its answer still counts after the sign-in, but a refusal
    // as unauthorized doesn't: it would sign the rider out.
    const isPersonal = token !== null || isUnauthorized(result.error);
    if (isPersonal && token !== tokenNow()) return { ...riderHasLeft, meta: result.meta };
    if (path && result.error) notePause(path, result.error, result.meta);
    const isFinal = !result.error || api.signal.aborted || Date.now() - start > LAST_RETRY_AFTER_MS;
    if (isFinal || !shouldRetryTransientFailure(result.error, request, attempt, options)) return result;
    await wait(atMost(retryDelayMs(attempt)));
    if (token && token !== tokenNow()) return riderHasLeft;
  }
};

function markNetwork(api: BaseQueryApi, networkState: NetworkState) {
  const current = (api.getState() as AppState).session.networkState;
  if (current !== networkState) api.dispatch(sessionActions.setNetworkState(networkState));
}

/** How every call of the app reaches the backend: retried, timed, logged and marked with an id. */
export const loggingBaseQuery: BackendQuery = async (request, api, options) => {
  const { url, method = 'GET' } = typeof request === 'string' ? { url: request } : request;
  const call = `${method} ${url}`;
  const requestId = requestIdFor(api.endpoint, request);
  const start = Date.now();
  const slowTimer = setTimeout(() => markNetwork(api, 'slow'), SLOW_AFTER_MS);

  const triesOnce = isOneAttemptEnough(call);
  const result = await retryingBaseQuery(
    withClientRequestId(request, requestId),
    api,
    triesOnce ? { maxRetries: 0, ...options } : options,
  );

  clearTimeout(slowTimer);
  const duration = Date.now() - start;
  const wasAnswered = result.meta?.response !== undefined;
  const isLost = isNetworkError(result.error) && !api.signal.aborted;
  const restMs = isLost ? noteLostCall(call) : undefined;
  // One that gets lost alone, or once more, tells nothing new of the line.
  if (duration > SLOW_AFTER_MS || (restMs === 0 && !triesOnce)) markNetwork(api, 'slow');
  else if (wasAnswered) markNetwork(api, 'okay');
  if (wasAnswered) noteAnswer(call);
  recordServerClock(result.meta?.response?.headers.get('date'), duration);

  const outcome = result.error ? result.error.status : result.meta?.response?.status;
  const line = `${call.split('?')[0]} ${outcome} ${duration}ms ${requestId}`;
  if (result.error) logger.logApiError(line, { status: result.error.status });
  else logger.logApiResponse(line);
  if (!result.error || restMs === undefined) return result;
  // Whoever makes the call again reads it there: `restAfterLoss`.
  return { ...result, error: Object.assign(result.error, { restMs }) };
};
