import { classifyApiError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { showToast } from '@/design/toast/show-toast';
import type { CodeError } from './code/use-code-verification';

/** Why something was not saved: no connection, the backend's own words, or just that it went wrong. */
export function explainFailure(error: unknown): CodeError {
  const failure = classifyApiError(error);
  if (failure.kind === 'business') return { text: failure.message };
  return {
    textKey: failure.kind === 'network' ? 'UnableToConnectCheckInternetTryAgain' : 'Somethingwentwrong',
  };
}

/** Logs a failed save under the label, and tells the rider in a toast. */
export function reportFailure(label: string, error: unknown) {
  logger.warn(label, error);
  const reason = explainFailure(error);
  showToast('text' in reason ? reason : reason.textKey, { tone: 'danger' });
}
