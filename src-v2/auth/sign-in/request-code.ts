import { logEvent } from '@/app/analytics/log-event';
import { setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { APP_CONFIG } from '@/config/running-edition';
import { nativeHost } from '@/platform/host/native-host';
import { authApi } from '../auth-endpoints';

/** The app's signature, when the host has one: with it the phone hands the code's message to the app. */
export async function getAppSignature(): Promise<string | undefined> {
  try {
    return (await nativeHost.AppInfoModule?.getAppSignatures?.())?.[0];
  } catch {
    return undefined;
  }
}

export interface PhoneNumber {
  mobileNumber: string;
  mobileCountryCode: string;
}

/** Asks for a code to be sent to a phone number and gives the id under which it is verified. */
export async function requestPhoneCode({ mobileNumber, mobileCountryCode }: PhoneNumber): Promise<string> {
  logEvent('VR_USER_OTP_TRIGGERED');
  setStringItem('MOBILE_NUMBER', mobileNumber);
  const request = authApi.endpoints.auth.initiate({
    merchantId: APP_CONFIG.value.merchantData.merchantAndClientConfig.mobilityMid,
    identifierType: 'MOBILENUMBER',
    mobileNumber,
    mobileCountryCode,
    senderHash: await getAppSignature(),
  });
  const { authId } = await dispatch(request).unwrap();
  return authId;
}
