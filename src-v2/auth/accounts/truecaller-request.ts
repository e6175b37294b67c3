import { getUtcTimestamp } from '@/app/time/date-texts';
import { COUNTRIES } from '@/config/countries';
import type { TruecallerProfile } from '@/platform/host/native-host';
import { nationalDigits } from '../sign-in/phone-number';

/**
 * The request that the host signs. The order of its fields counts. Gives nothing if the country is unknown.
 */
export function transformTrueCallerRespToAuthReq(
  { phone_number, phone_number_country_code }: TruecallerProfile,
  merchantId: string,
) {
  const country = COUNTRIES.find(({ code }) => code === phone_number_country_code.toUpperCase());
  if (!country) return undefined;
  return {
    mobileNumber: nationalDigits(phone_number, country),
    mobileCountryCode: country.dialCode,
    merchantId,
    timestamp: getUtcTimestamp(),
  };
}
