/*
 * Sends one POST under a deadline and hands back the parsed answer, or throws a plain object whose
 * status tells the caller what went wrong.
 */
import { deadline } from '@/app/async/deadline';
import { getBaseUrl, joinUrl } from '@/app/http/base-url';
import { exchange } from '@/app/http/exchange';
import { DEFAULT_API_TIMEOUT_MS } from '@/app/http/timeouts';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';

/** Sends another code to an e-mail address and gives the id under which it is verified. */
export async function triggerEmailOTP(email: string): Promise<{ authId?: string }> {
  const ask = async (signal: AbortSignal) => {
    const response = await exchange(joinUrl(getBaseUrl(), '/auth'), {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({
        merchantId: MERCHANT_CLIENT_CONFIG.value.mobilityMid,
        email,
        identifierType: 'EMAIL',
      }),
      signal,
    });
    return { status: response.status, data: await response.json() };
  };
  // A timeout, a lost connection and a body that isn't JSON all become this one status, without
  // data.
  const { status, data } = await deadline(DEFAULT_API_TIMEOUT_MS, ask).catch(() => {
    throw { status: 'FETCH_ERROR' };
  });
  // Even a 201 is thrown, together with its body.
  if (status !== 200) throw { status, data };
  return data;
}
