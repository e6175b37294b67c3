/*
 * Describes the edition registered as sarnith, a ride-hailing app that riders see under the name
 * Quillo, as one layer for all cities.
 */
import type { AppConfigLayer, EditionConfig } from './app-config';
import { sarnith } from './app-logos';

/**
 * The text keys end in _Sarnith although the readable name is Quillo: they are keys for looking
 * texts up, so they don't follow a change of the shown name. The default and cab pledges use the
 * same picture. Calls are limited to the DIRECT option.
 */
const sarnithDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  traits: { invitation: { city: 'Bangalore' } },
  constants: {
    websiteLink: 'https://www.quillo.example/',
    termsAndConditionLink: 'https://www.quillo.example/terms',
    privacyPolicyLink: 'https://www.quillo.example/privacy',
  },
  merchantData: {
    initialCoordinate: { latitude: 25.5788, longitude: 91.8933 },
    merchantAndClientConfig: {
      sdkMid: 'quillo',
      mobilityMid: 'QUILLO',
      clientId: 'quillo_rider',
      vantaUpiIssuingPsp: 'YES_BIZ',
    },
  },
  textConfig: {
    appReadableName: 'Quillo',
    appId: 'in.quillo.rider',
    appDescriptionKey: 'appDescription_Sarnith',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_Sarnith',
  },
  flowConfig: { ridePreferences: { transit: { enabled: false, defaultValue: false } } },
  uiConfig: {
    callOptions: ['DIRECT'],
    promiseCardConfig: {
      showCeo: false,
      config: { pledgeImages: { default: 'ic_driver_pledge_sarnith', cab: 'ic_driver_pledge_sarnith' } },
    },
  },
  assets: { appLogoUri: 'zv_app_sarnith_logo', aboutScreenLogo: 'about_logo_icon', appLogoB64: sarnith },
  screenConfig: { referralPayoutConfig: { coverImage: 'zv_ic_referral_r2r_cover' } },
};

/**
 * Doesn't go through `withFullService`, so features listed there aren't switched on by this
 * record.
 */
export const sarnithConfig: EditionConfig = { default: sarnithDefaultConfig };
