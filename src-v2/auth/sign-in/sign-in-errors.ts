import { classifyApiError, getErrorCode, isNetworkError, mayGetThroughLater } from '@/app/http/api-error';
import type { AnyTextKey } from '@/i18n/translate';
import type { CodeError } from '../code/use-code-verification';
import { AuthRefusedError } from '../session/auth-validation';
import { getErrorMessageByCode } from './get-error-message-by-code';

const textsByCode: Record<string, CodeError> = {
  INVALID_AUTH_DATA: { textKey: 'PINseemstobeincorrect' },
  INCORRECT_OTP: { textKey: 'PINseemstobeincorrect' },
  TOKEN_EXPIRED: { textKey: 'CodeExpired' },
  AUTH_BLOCKED: { textKey: 'CodeUsed' },
  HITS_LIMIT_EXCEED: { textKey: 'CodeUsedTooOften' },
  PERSON_BLOCKED: { textKey: 'AccountBlocked' },
};

/** The backend's reason in the app's words, for those that riders can do something about. */
export const knownReason = (error: unknown): CodeError | undefined => textsByCode[getErrorCode(error) ?? ''];

/** What a rider is told when signing in has failed: each wrong turn in its own words. */
export function explainSignInError(error: unknown): CodeError {
  if (error instanceof AuthRefusedError) {
    return { textKey: error.refusal === 'PERSON_BLOCKED' ? 'AccountBlocked' : 'PINseemstobeincorrect' };
  }
  if (isNetworkError(error)) return { textKey: 'UnableToConnectCheckInternetTryAgain' };
  const known = knownReason(error);
  if (known) return known;
  const failure = classifyApiError(error);
  return failure.kind === 'business'
    ? { text: failure.message }
    : { textKey: 'SomethingWentWrongPleaseTryAgain' };
}

/** What a rider is told when no code could be sent. */
export function explainSendError(error: unknown): CodeError {
  const code = getErrorCode(error);
  if (isNetworkError(error) || code === 'PERSON_BLOCKED') return explainSignInError(error);
  const { data } = error as { data?: { errorMessage?: string } };
  return { text: getErrorMessageByCode(code, data?.errorMessage) };
}

/** Tells a refusal from a call that merely didn't get through. */
export function explainRefusal(error: unknown, refusedKey: AnyTextKey): AnyTextKey {
  if (isNetworkError(error)) return 'UnableToConnectCheckInternetTryAgain';
  return mayGetThroughLater(error) ? 'SomethingWentWrongPleaseTryAgain' : refusedKey;
}
