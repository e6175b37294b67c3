import { fieldsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '../log/safe-json-parse';

const ACTIVE_BOOKING_EXISTS_ERROR = 'ACTIVE_BOOKING_EXISTS';
const GET_PROFILE_WITH_TOKEN_ENDPOINT = 'getProfileWithToken';
/** Calls that may be refused without meaning that the rider is signed out. */
const SILENT_AUTH_FAILURE_ENDPOINTS: ReadonlySet<string> = new Set([GET_PROFILE_WITH_TOKEN_ENDPOINT]);

interface DecodedError {
  errorCode: string;
  errorMessage: string;
  errorPayload: string;
}
const noError: DecodedError = { errorCode: '', errorMessage: '', errorPayload: '' };

/** The backend's error inside a failure that carries it as text. */
function decodeError(failure: { payload: { errorPayload?: unknown } }): DecodedError {
  return safeJsonParse(String(failure.payload.errorPayload ?? ''), noError, 'errorDecoding');
}

/** The code with which the backend refused a call ("EDIT_LOCATION_ATTEMPTS_EXHAUSTED"). */
export function getErrorCode(error: unknown): string | undefined {
  const { status, data } = fieldsOf(error);
  if (status === undefined || !data) return undefined;
  const body = typeof data === 'string' ? safeJsonParse<unknown>(data, {}, 'getErrorCode') : data;
  const { errorCode } = fieldsOf(body);
  return typeof errorCode === 'string' ? errorCode : undefined;
}

/** True for both forms in which "you already have a ride" arrives. */
export function isActiveBookingExistsError(failure: unknown): boolean {
  if (getErrorCode(failure) === ACTIVE_BOOKING_EXISTS_ERROR) return true;
  const { data, payload } = fieldsOf(failure);
  if (fieldsOf(data).errorMessage === ACTIVE_BOOKING_EXISTS_ERROR) return true;
  return (
    !!payload && decodeError({ payload: fieldsOf(payload) }).errorMessage === ACTIVE_BOOKING_EXISTS_ERROR
  );
}

export const isEditLocationAttemptsExhaustedError = (error: unknown) =>
  getErrorCode(error) === 'EDIT_LOCATION_ATTEMPTS_EXHAUSTED';
/** The ride is off, or has ended: the backend names both alike. */
export const isBookingAlreadyCancelledError = (error: unknown) =>
  getErrorCode(error) === 'BOOKING_INVALID_STATUS';

/** Whether the backend refused the token. */
export const isUnauthorized = (error: unknown): boolean => fieldsOf(error).status === 401;

/** Whether a call failed without an answer from the server. */
export const isNetworkError = (error: unknown): boolean =>
  ['FETCH_ERROR', 'TIMEOUT_ERROR'].includes(String(fieldsOf(error).status));

/**
 * Whether a call that failed may have been carried out all the same: no answer
 * came, or none that can be read.
 */
export function isUnanswered(error: unknown): boolean {
  const { status } = fieldsOf(error);
  const wasTurnedAway = Number(status) >= 400 && Number(status) < 500;
  return !wasTurnedAway || status === 408;
}

/** Whether the backend had too many requests to look at this one. */
export const wasAskedTooMuch = (error: unknown): boolean => fieldsOf(error).status === 429;

/**
 * The backend has looked at the call and won't take it: the same one would hardly fare better. One that is
 * busy, or that doesn't know the rider, has refused nothing.
 */
export const wasRefused = (error: unknown): boolean =>
  !isUnanswered(error) && !isUnauthorized(error) && !wasAskedTooMuch(error);

/** Whether the same call can succeed another time: the server wasn't reached, was busy, or in trouble. */
export const mayGetThroughLater = (error: unknown): boolean =>
  isNetworkError(error) ||
  wasAskedTooMuch(error) ||
  Number(fieldsOf(error).status) >= 500 ||
  fieldsOf(error).status === 408;

/** Whether the backend doesn't know what it was asked about. */
export const isNotFound = (error: unknown): boolean => [400, 404].includes(Number(fieldsOf(error).status));

/**
 * Whether the backend itself has answered, if only that it failed. What stands before it says 502 and more.
 */
export const isFromBackend = (error: unknown): boolean => Number(fieldsOf(error).status) <= 500;

/** Whether an answer has come that the app can't use. Another call would bring the same one. */
export const isUnreadable = (error: unknown): boolean => !fieldsOf(error).status;

/** Whether the connection held, and still no usable answer came: too late, or unreadable. */
export function wasAnswerMissed(error: unknown): boolean {
  const { status } = fieldsOf(error);
  return typeof status !== 'number' && status !== 'FETCH_ERROR';
}

/** What a failure is called in the log. An error can hold the whole answer, with its secrets: these don't. */
export function nameOfFailure(error: unknown): string {
  const { status, message } = fieldsOf(error);
  return String(status ?? message);
}

type ErrorClass = { kind: 'network' } | { kind: 'business'; message: string } | { kind: 'generic' };

/**
 * Sorts a failure by what the rider can be told: no connection, the backend's
 * own words, or that it went wrong.
 */
export function classifyApiError(error: unknown): ErrorClass {
  const { status, data, name } = fieldsOf(error);
  if (isNetworkError(error)) return { kind: 'network' };
  const { errorMessage } = fieldsOf(data);
  if (typeof status === 'number' && typeof errorMessage === 'string' && errorMessage.trim()) {
    return { kind: 'business', message: errorMessage };
  }
  return name === 'AbortError' ? { kind: 'network' } : { kind: 'generic' };
}

interface RejectedRequest {
  meta?: { arg?: unknown };
}

function getRejectedEndpointName(notice: RejectedRequest): string | undefined {
  const name = fieldsOf(notice.meta?.arg).endpointName;
  return typeof name === 'string' ? name : undefined;
}

export const isSilentAuthFailureEndpoint = (notice: RejectedRequest) =>
  SILENT_AUTH_FAILURE_ENDPOINTS.has(getRejectedEndpointName(notice) ?? '');
