/*
 * Holds what the Corvane edition changes in `defaultAppConfigs`, wrapped as an edition with layers
 * by city. Objects here are partial: a field left out, such as `waitingTimerConfig`, has its value
 * in the default record. Lists are given whole, so each one must repeat the default entries it
 * wants to keep. The variant names are plain data until a slot's `select` reads them and looks up
 * the component registered under that name.
 */
import { COUNTRIES } from '../countries';
import type { AppConfigLayer, EditionConfig } from './app-config';
import { safetyCentreOptions } from './defaults/sos-config';
import { DISABLED_PLEDGE } from './pledges';

/**
 * A list shows the rule on whole values: `rideStartSectionOrder` names all nine sections of the
 * default, only in another order, with `rideFeedback` third instead of last.
 * `otpSupportedCountries` likewise holds just NL, without the default IN. The country codes depend
 * on `COUNTRIES`: `getDefaultCountryByApp('NL', …)` with this list finds the Netherlands only if a
 * row there has the code NL, and otherwise goes on to India.
 */
export const corvaneDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  constants: {
    termsAndConditionLink: 'https://www.corvane.example/terms',
    privacyPolicyLink: 'https://www.corvane.example/privacy',
  },
  merchantData: {
    merchantAndClientConfig: { sdkMid: 'corvane', mobilityMid: 'CORVANE', clientId: 'corvane_rider' },
  },
  traits: { invitation: { city: 'Bangalore', logo: 'zv_ic_corvane_logo' } },
  textConfig: {
    appReadableName: 'Corvane',
    appId: 'nl.corvane.rider',
    currencySymbol: '€',
    homescreenFooterKey: 'HomescreenFooter_Corvane',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_Corvane',
    appDescriptionKey: 'appDescription_Corvane',
  },
  flowConfig: {
    skipOnboardingCarousel: true,
    enableGoogleLogin: true,
    enableAppleLogin: true,
    enableEmailLogin: false,
    defaultCountry: 'NL',
    autoAcceptLegalPolicies: true,
  },
  uiConfig: {
    promiseCardConfig: {
      pledgeConfig: DISABLED_PLEDGE,
      config: { pledgeImages: { default: 'zv_ic_pledge_ferrox', cab: 'zv_ic_pledge_ferrox' } },
    },
    licensePlateStyle: 'dutch-eu',
    licensePlateCountryCode: 'NL',
    rideConfirmedVariants: {
      driverCard: 'modern',
      driverProfile: 'modern',
      fareCard: 'modern',
      otp: 'modern',
      waitingTimer: 'modern',
      sharedRide: 'modern',
      tripStartedPill: 'modern',
      floatingAvatar: 'modern',
      tripDetailsSheet: 'modern',
      safetyCentre: 'ferrox',
      rideStartSectionOrder: [
        'sharedRide',
        'driverCard',
        'rideFeedback',
        'numberConsent',
        'fundraisingBanner',
        'fareCard',
        'popupBanner',
        'shareTripSection',
        'tipCard',
      ],
    },
  },
  sosConfig: {
    // This edition has no SOS, so the gestures that raise one are off too.
    enableSos: false,
    shakeConfig: { enabled: false },
    quickSosConfig: { enabled: false },
    safetyCentreConfig: {
      policeNumber: '112',
      primaryOptions: safetyCentreOptions('shareLiveLocation', 'chatWithUs', 'playSiren'),
      secondaryOptions: safetyCentreOptions('callPolice'),
      tertiaryOptions: safetyCentreOptions('addEmergencyContacts', 'recordAudio', 'enableSafetyChecks'),
    },
  },
  screenConfig: {
    settingsScreen: { optoutChannels: ['sms', 'push', 'whatsapp', 'email'] },
    // Without `offersAndEarnings`: earnings are paid to a UPI ID, which riders abroad don't have.
    profileTab: { tertiaryOptions: ['referAndInvite', 'about', 'language', 'logout'] },
  },
  enabledCountryConfigs: {
    enabledCountries: COUNTRIES.map(({ code, name, dialCode, flag }) => ({
      code,
      label: name,
      value: dialCode,
      countryFlag: flag,
    })),
    enabledPopularCountriesForApp: true,
    popularCountries: ['IN', 'US', 'GB', 'DE', 'PT', 'NL', 'FI'],
    otpSupportedCountries: ['NL'],
  },
};

/**
 * No city has a layer of its own, so the default layer serves them all; a city's changes would go
 * beside it under the city's name.
 */
export const corvaneConfig: EditionConfig = { default: corvaneDefaultConfig };
