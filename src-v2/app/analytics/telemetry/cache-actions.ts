import { fieldsOf } from '@/api/codec/decoder';

export const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** What the request cache dispatches when a call starts and when it ends. */
export interface CallAction {
  endpoint: string;
  requestId?: string;
  originalArgs: unknown;
  startedTimeStamp?: unknown;
  /** The call was never sent, because its answer was there already. */
  wasSkipped: boolean;
  phase: string;
  payload: unknown;
  errorMessage?: string;
  /** The call was refused, had no answer, or had one that can't be read. */
  hasFailed: boolean;
}

/** Reads such an action; nothing for any other. */
export function readCallAction(action: unknown): CallAction | undefined {
  const { meta, payload, error } = fieldsOf(action);
  const { arg, requestId, startedTimeStamp, condition, aborted, requestStatus } = fieldsOf(meta);
  const { endpointName, originalArgs } = fieldsOf(arg);
  const endpoint = textOf(endpointName);
  const phase = textOf(requestStatus);
  if (!endpoint || !phase) return undefined;
  return {
    endpoint,
    requestId: textOf(requestId),
    originalArgs,
    startedTimeStamp,
    wasSkipped: condition === true,
    phase,
    payload,
    errorMessage: textOf(fieldsOf(error).message),
    hasFailed: phase === 'rejected' && condition !== true && aborted !== true,
  };
}
