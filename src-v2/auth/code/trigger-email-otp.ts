import { getBaseUrl, joinUrl } from '@/app/http/base-url';
import { exchange } from '@/app/http/exchange';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';

/** Sends another code to an e-mail address and gives the id under which it is verified. */
export async function triggerEmailOTP(email: string): Promise<{ authId?: string }> {
  const response = await exchange(joinUrl(getBaseUrl(), '/auth'), {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({
      merchantId: MERCHANT_CLIENT_CONFIG.value.mobilityMid,
      email,
      identifierType: 'EMAIL',
    }),
  });
  const data = await response.json();
  if (response.status !== 200) throw { status: response.status, data };
  return data;
}
