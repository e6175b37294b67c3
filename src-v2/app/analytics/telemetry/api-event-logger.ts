/*
 * Turns each failed backend call into one JSON string and hands it to `logApiError`. Actions that
 * aren't calls, or calls that didn't fail, pass through unrecorded. The arguments, message and
 * answer go through the masking helpers before they are serialized.
 */
import type { Middleware } from '@reduxjs/toolkit';
import { fieldsOf } from '@/api/codec/decoder';
import { logger } from '../../log/logger';
import { logApiError } from '../log-api-error';
import { type CallAction, readCallAction, textOf } from './cache-actions';
import { withoutAbsent } from './journey-event';
import { maskPersonalData, maskRequest } from './mask-personal-data';

/**
 * A cyclic payload or a BigInt makes `JSON.stringify` throw. The report is then still sent, with
 * the reason in place of the record.
 */
function asJson(record: object): string {
  try {
    return JSON.stringify(record);
  } catch (error) {
    return `[unserializable: ${error instanceof Error ? error.message : 'unknown'}]`;
  }
}

function describeFailure(call: CallAction) {
  const { status, data, error } = fieldsOf(call.payload);
  const started = call.startedTimeStamp;
  return withoutAbsent({
    endpoint: call.endpoint,
    requestId: call.requestId,
    latency_ms: typeof started === 'number' ? Date.now() - started : undefined,
    request: maskRequest(call.originalArgs),
    error_status: typeof status === 'number' ? status : textOf(status),
    error_message: maskPersonalData(
      textOf(fieldsOf(data).errorMessage) ?? textOf(error) ?? call.errorMessage,
    ),
    error_response: maskPersonalData(call.payload),
  });
}

/** Records each call to the backend that was refused, had no answer, or one that can't be read. */
export const apiEventLogger: Middleware = () => next => action => {
  // Reporting runs before `next`, so a throw here must be caught: otherwise the action wouldn't
  // reach the reducers.
  try {
    const call = readCallAction(action);
    if (call?.hasFailed) logApiError(asJson(describeFailure(call)));
  } catch (error) {
    logger.error('[apiEventLogger] failed to push log', error);
  }
  return next(action);
};
