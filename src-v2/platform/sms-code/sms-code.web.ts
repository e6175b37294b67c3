interface CodeCredential extends Credential {
  code: string;
}

/** A message for a page names the page's address instead. */
export const getSenderHashes = async (): Promise<string[]> => [];

/** Browsers offer the rider's number inside the field itself. */
export const requestPhoneNumber = async (): Promise<string | undefined> => undefined;

/** Phones hand a page the code of a message that names the page's address. */
export async function waitForCodeMessage(signal: AbortSignal): Promise<string | undefined> {
  if (!('OTPCredential' in window)) return undefined;
  const request = { otp: { transport: ['sms'] }, signal } as CredentialRequestOptions;
  const answer = (await navigator.credentials.get(request)) as CodeCredential | null;
  return answer?.code;
}
