/*
 * Describes the Vazave Tindel edition, a ride-hailing app with remembered login and consent to
 * messages switched on, as one layer for all cities. It isn't built on `fullService`, so other
 * features keep their common values.
 */
import { DEFAULT_ASSET_DOMAIN } from '../build-addresses';
import type { AppConfigLayer, EditionConfig } from './app-config';
import { vazaveTindel } from './app-logos';
import { firstRideEvents } from './first-ride-events';

/**
 * sdkMid, mobilityMid and clientId are the same as Velka Rombu's, so a change to them in one
 * edition has to be weighed for the other. The first-ride events have their own prefix, KT, which
 * keeps the two editions apart in analytics.
 */
const kerelaTindelDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  constants: {
    websiteLink: 'https://www.vazavetindel.example/',
    termsAndConditionLink: 'https://www.vazavetindel.example/terms',
    privacyPolicyLink: 'https://www.vazavetindel.example/privacy',
    openDataDashboardLink: 'https://www.vazavetindel.example/open?cc=TRV',
  },
  merchantData: {
    initialCoordinate: { latitude: 9.9312, longitude: 76.2673 },
    merchantAndClientConfig: {
      sdkMid: 'velkarombu',
      mobilityMid: 'VELKA_ROMBU',
      clientId: 'velkarombu_rider',
    },
    firstRideCompletedEvents: firstRideEvents('KT'),
  },
  traits: { invitation: { city: 'Vazave', logo: 'zv_ic_vazave_tindel_logo' } },
  textConfig: {
    appReadableName: 'Vazave Tindel',
    appId: 'in.vazavetindel.rider',
    homescreenFooterKey: 'HomescreenFooter_VazaveTindel',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_VazaveTindel',
    beOpenchooseOpenKey: 'beOpenchooseOpen_VazaveTindel',
    appDescriptionKey: 'appDescription_VazaveTindel',
  },
  flowConfig: { enableRememberedLogin: true, enableCommsConsent: true },
  assets: { appLogoUri: 'zv_ic_kt_logo', redBusBannerUri: 'zv_ic_kt_redbus', appLogoB64: vazaveTindel },
  screenConfig: {
    reviewAndFeedbackScreenConfig: { rideCompleteBgUri: 'zv_ic_kt_ride_completed_bg' },
    referralPayoutConfig: { coverImage: `https://${DEFAULT_ASSET_DOMAIN}/referral/vazave-cover.png` },
  },
};

/**
 * The registry files this under vazaveTindel; look it up by that key, not by the name of the
 * constant.
 */
export const kerelaTindelConfig: EditionConfig = { default: kerelaTindelDefaultConfig };
