import { deadline } from '@/app/async/deadline';
import { wait } from '@/app/async/wait';
import { isFromBackend } from '@/app/http/api-error';
import { getBaseUrl, joinUrl } from '@/app/http/base-url';
import { exchange } from '@/app/http/exchange';
import { buildSetting } from '@/platform/settings/build-settings';

const SUVELO_API_VERSION = '2026-08-15';
const SUVELO_RETRY_DELAY_MS = 1000;

export class SuveloHttpError extends Error {
  override readonly name = 'SuveloHttpError';
  constructor(
    path: string,
    readonly status: number,
  ) {
    super(`Suvelo API ${path} failed with ${status}`);
  }
}

export class SuveloTimeoutError extends Error {
  override readonly name = 'SuveloTimeoutError';
  constructor(path: string, timeoutMs: number) {
    super(`Suvelo API ${path} timed out after ${timeoutMs}ms`);
  }
}

/** Where drivers' health-insurance goals are kept; the empty text where no such service is set up. */
export const getSuveloBaseUrl = () =>
  buildSetting('SUVELO_URL') ||
  buildSetting(getBaseUrl().includes('sandbox') ? 'SUVELO_SANDBOX_URL' : 'SUVELO_PRODUCTION_URL');

/** The service knows the rider by a token of its own, which the backend gives out for one ride. */
export const suveloHeaders = (token: string) => ({
  'Content-Type': 'application/json',
  Authorization: `Bearer ${token}`,
  'api-version': SUVELO_API_VERSION,
});

interface SuveloRequest {
  method: 'GET' | 'POST';
  headers: Record<string, string>;
  body?: string;
  timeoutMs: number;
  retries?: number;
}

type Attempt = { answer: unknown } | { error: Error; mayRetry: boolean };

async function attemptOnce(
  path: string,
  { timeoutMs, retries: _, ...init }: SuveloRequest,
): Promise<Attempt> {
  let signal: AbortSignal | undefined;
  let hasAnswered = false;
  try {
    // The time limit includes reading the body.
    const answer = await deadline(timeoutMs, async given => {
      signal = given;
      const response = await exchange(joinUrl(getSuveloBaseUrl(), path), { ...init, signal: given });
      hasAnswered = true;
      if (!response.ok) throw new SuveloHttpError(path, response.status);
      return (await response.json()) as unknown;
    });
    return { answer };
  } catch (failure) {
    if (signal?.aborted) return { error: new SuveloTimeoutError(path, timeoutMs), mayRetry: true };
    const error = failure instanceof Error ? failure : new Error(String(failure));
    // A gateway in between may have had trouble; the service itself has not refused.
    const mayRetry = error instanceof SuveloHttpError ? !isFromBackend(error) : !hasAnswered;
    return { error, mayRetry };
  }
}

/** The service's JSON answer. The first retry follows at once, later ones after a pause. */
export async function suveloRequest(path: string, request: SuveloRequest): Promise<unknown> {
  for (let retriesLeft = request.retries ?? 0, isFirst = true; ; retriesLeft--, isFirst = false) {
    const attempt = await attemptOnce(path, request);
    if ('answer' in attempt) return attempt.answer;
    if (!attempt.mayRetry || retriesLeft <= 0) throw attempt.error;
    if (!isFirst) await wait(SUVELO_RETRY_DELAY_MS);
  }
}
