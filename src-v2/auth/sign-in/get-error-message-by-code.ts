const messagesByCode: Readonly<Record<string, string>> = {
  INVALID_AUTH_DATA: 'The entered OTP is incorrect',
  INCORRECT_OTP: 'The entered OTP is incorrect',
  TOKEN_EXPIRED: 'The entered OTP has expired',
  AUTH_BLOCKED: 'The entered OTP has already been verified',
  HITS_LIMIT_EXCEED: 'OTP generation attempts have exceeded the limit',
  UNAUTHORIZED: 'Something went wrong - 101',
  TOKEN_IS_NOT_VERIFIED: 'Something went wrong - 102',
  ACCESS_DENIED: 'Something went wrong - 103',
  TOKEN_NOT_FOUND: 'Something went wrong - 104',
};
const UNKNOWN = 'Something went wrong, please try again';

/** Why no code was sent, in words that support knows: they are the same in every language. */
export function getErrorMessageByCode(code?: string, fallback?: string): string {
  if (!code) return fallback || UNKNOWN;
  return Object.hasOwn(messagesByCode, code) ? (messagesByCode[code] ?? UNKNOWN) : UNKNOWN;
}
