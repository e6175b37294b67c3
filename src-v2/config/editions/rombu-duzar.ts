/*
 * Describes the Rombu Duzar edition, a ride-hailing app whose map starts in Kolkata and which also
 * sells bus tickets. One layer holds for all cities, and a small second one changes a referral
 * amount in Kolkata. The features of `fullService` aren't included, so those wanted here are
 * switched on one by one.
 */
import { DEFAULT_ASSET_DOMAIN } from '../build-addresses';
import type { AppConfigLayer, EditionConfig } from './app-config';
import { rombuDuzar } from './app-logos';
import { DISABLED_PLEDGE } from './pledges';

/**
 * The first-ride events are written out because no single prefix yields them: the general ones
 * begin with ROMBU, the cab, auto and bike ones with RP. Under `ticketCancelFlowConfig` only the
 * bus switch is named, so metro cancelling keeps its common value. The check-in window of 1800
 * seconds is half an hour. The cover image takes its host from DEFAULT_ASSET_DOMAIN and moves with
 * that constant.
 */
const rombuDuzarDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  constants: {
    websiteLink: 'https://www.rombuduzar.example/',
    termsAndConditionLink: 'https://www.rombuduzar.example/terms',
    privacyPolicyLink: 'https://www.rombuduzar.example/privacy',
  },
  merchantData: {
    initialCoordinate: { latitude: 22.5744, longitude: 88.3629 },
    merchantAndClientConfig: {
      sdkMid: 'rombuduzar',
      mobilityMid: 'ROMBU_DUZAR',
      clientId: 'rombuduzar_rider',
    },
    firstRideCompletedEvents: {
      firstRideComplete: [
        'ROMBUUSER_FIRST_RIDE_COMPLETED',
        'ROMBU_USER_FIRST_RIDE_COMPLETED_7D',
        'ROMBU_USER_FIRST_RIDE_COMPLETED_30D',
      ],
      firstCabRideComplete: 'RP_CAB_FIRSTRIDE',
      firstAutoRideComplete: 'RP_AUTO_FIRSTRIDE',
      firstBikeRideComplete: 'RP_BIKE_FIRSTRIDE',
    },
    paymentSource: 'RombuDuzarTicketing',
  },
  traits: {
    foldsChargesIntoBaseFare: true,
    invitation: { city: 'Kolkata', logo: 'zv_app_rombu_duzar_logo' },
  },
  textConfig: {
    appReadableName: 'Rombu Duzar',
    appId: 'in.rombuduzar.rider',
    publicTransitText: 'Public Transit',
    homescreenFooterKey: 'HomescreenFooter_RombuDuzar',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_RombuDuzar',
    appDescriptionKey: 'appDescription_RombuDuzar',
  },
  languageTextConfig: { changeToModeText: 'ChangeMode' },
  flowConfig: {
    metroBookingEnable: false,
    shuttleTicketUIV2: true,
    multimodalTrackWithoutBooking: true,
    showCostInMultimodal: false,
    ticketCancelFlowConfig: { busCancelEnable: true },
    enablePremiumBusDataRefetch: true,
    showSourceStopEtaPremiumBus: true,
    premiumBusSpotBookingWindowSecs: 0,
    offsetPremiumBusScheduleTime: true,
    shuttleRouteTagBadges: {
      Metro_feeder: { enabled: true, label: 'Metro feeder', icon: 'metro_front_violet' },
    },
    busTrackingConfig: { refreshBookedBusLeg: true },
  },
  uiConfig: {
    promiseCardConfig: { pledgeConfig: DISABLED_PLEDGE },
    otpKeypadCharacters: 'MPWL',
    otpKeypadCharactersV2: 'MPWLB',
    showOtpCardAndSaintImage: false,
    callOptions: ['DIRECT'],
  },
  // The classic safety screens, which have the same tools.
  sosConfig: { enableNewSafetyUI: false },
  assets: {
    appLogoUri: 'zv_ic_rp_logo',
    rentalPolicyImageUri: 'rental_policy_rp',
    redBusBannerUri: 'zv_ic_rp_redbus',
    appLogoB64: rombuDuzar,
  },
  screenConfig: {
    eventScreenConfig: { transparentBgLogo: 'rp_rozeverovi_logo' },
    referralPayoutConfig: {
      enable: false,
      youGet: 50,
      theyGet: 50,
      coverImage: `https://${DEFAULT_ASSET_DOMAIN}/referral/duzar-cover.png`,
      termsLink: 'https://www.rombuduzar.example/referral-terms',
    },
    ticketScreenConfig: {
      PremiumBusTicketConfig: {
        icon: 'zv_ic_premium_shuttle_icon',
        text: 'zv_ic_premium_shuttle_text',
        showManageBooking: true,
        applyCheckInWindow: true,
        checkInWindowSecs: 1800,
        enableReschedule: true,
        rescheduleAllowDifferentRouteCode: true,
      },
    },
  },
};

/**
 * The Kolkata layer names just the value that differs. Laid over the default it gives youGet 50
 * and theyGet 0, while the cover image, the terms link and `enable: false` still come from above.
 */
export const rombuDuzarConfig: EditionConfig = {
  default: rombuDuzarDefaultConfig,
  kolkata: { screenConfig: { referralPayoutConfig: { theyGet: 0 } } },
};
