import { logger } from '@/app/log/logger';
import type { UTSResponse } from '@/platform/railway/uts-service';

const CATEGORY = 'UTS';
const PRIVATE_PARAMS = ['ticketEncData', 'mobileNumber'];

const withoutAuthCode = (data: string) => data.replace(/("bookAuthCode"\s*:\s*)"(?:[^"\\]|\\.)*"/g, '$1""');

export const logUTSError = (message: string, operation: string, journeyId?: string) =>
  logger.logError(
    `${journeyId ? `JourneyId: ${journeyId} - ` : ''}UTS Error while calling ${operation} : ${message}`,
    CATEGORY,
  );

/** Logs a failure that the app itself has found, and returns it in the form of the SDK's errors. */
export function utsError(message: string, operation: string): UTSResponse {
  logUTSError(message, operation);
  return { status: 'error', data: `Error while calling ${operation} : ${message}` };
}

export function logUTSRequest(params: object, operation: string, journeyId?: string) {
  const shown = JSON.stringify(params, (name, value) => (PRIVATE_PARAMS.includes(name) ? undefined : value));
  logger.logInfo(`JourneyId: ${journeyId} - UTS Request: ${operation} Params : ${shown}`, CATEGORY);
}

export function logUTSResponse({ status, data }: UTSResponse, operation: string, journeyId?: string) {
  if (status === 'error') return logUTSError(withoutAuthCode(data), operation, journeyId);
  logger.logInfo(
    `JourneyId: ${journeyId} - UTS Successfully called ${operation} : ${withoutAuthCode(data)}`,
    CATEGORY,
  );
}

/**
 * The fields of an SDK answer; `undefined` if it isn't JSON. The app's
 * usual parser would log such an answer, which may hold a secret code.
 */
export function utsFields(data: string): Record<string, unknown> | undefined {
  try {
    return { ...JSON.parse(data) };
  } catch {
    return undefined;
  }
}
