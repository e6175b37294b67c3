import { classifyApiError, getErrorCode, isNetworkError } from '@/app/http/api-error';
import type { CodeError } from '../code/use-code-verification';
import { AuthRefusedError } from '../session/auth-validation';

const textsByCode: Record<string, CodeError> = {
  INVALID_AUTH_DATA: { textKey: 'PINseemstobeincorrect' },
  INCORRECT_OTP: { textKey: 'PINseemstobeincorrect' },
  TOKEN_EXPIRED: { textKey: 'CodeExpired' },
  AUTH_BLOCKED: { textKey: 'CodeUsed' },
  HITS_LIMIT_EXCEED: { textKey: 'CodeUsedTooOften' },
  PERSON_BLOCKED: { textKey: 'AccountBlocked' },
};

/** What a rider is told when signing in has failed: each wrong turn in its own words. */
export function explainSignInError(error: unknown): CodeError {
  if (error instanceof AuthRefusedError) {
    return { textKey: error.refusal === 'PERSON_BLOCKED' ? 'AccountBlocked' : 'PINseemstobeincorrect' };
  }
  if (isNetworkError(error)) return { textKey: 'UnableToConnectCheckInternetTryAgain' };
  const known = textsByCode[getErrorCode(error) ?? ''];
  if (known) return known;
  const failure = classifyApiError(error);
  return failure.kind === 'business'
    ? { text: failure.message }
    : { textKey: 'SomethingWentWrongPleaseTryAgain' };
}
