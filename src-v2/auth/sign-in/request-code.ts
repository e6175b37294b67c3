import { setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { MERCHANT_CLIENT_CONFIG } from '@/config/running-edition';
import { getSenderHashes } from '@/platform/sms-code/sms-code';
import { authApi, type SignInRequest } from '../auth-endpoints';
import type { CodeChannel } from '../onboarding-routes';

/** The app's signature, where it has one: with it the phone hands the code's message to the app. */
export async function getAppSignatures(): Promise<string | undefined> {
  try {
    return (await getSenderHashes())[0];
  } catch {
    return undefined;
  }
}

interface PhoneNumber {
  mobileNumber: string;
  mobileCountryCode: string;
}

/** Asks for a code and gives the id under which it is verified. */
async function requestCode(request: Omit<SignInRequest, 'merchantId'>): Promise<string> {
  const merchantId = MERCHANT_CLIENT_CONFIG.value.mobilityMid;
  const asked = authApi.endpoints.auth.initiate({ merchantId, ...request });
  const { authId } = await dispatch(asked).unwrap();
  return authId;
}

export async function requestPhoneCode(number: PhoneNumber, channel: CodeChannel): Promise<string> {
  setStringItem('MOBILE_NUMBER', number.mobileNumber);
  return requestCode({
    identifierType: 'MOBILENUMBER',
    ...number,
    senderHash: await getAppSignatures(),
    ...(channel === 'WHATSAPP' && { otpChannel: channel }),
  });
}

export const requestEmailCode = (email: string) =>
  requestCode({ allowBlockedUserLogin: true, email, identifierType: 'EMAIL' });
