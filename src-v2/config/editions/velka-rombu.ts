/*
 * Describes the Velka Rombu edition, a ride-hailing app whose map starts in Bangalore. A default
 * layer holds for all cities, and Chennai and Bangalore each add a layer with what differs there.
 * The support number comes from the build settings and ends up in the Bangalore layer alone.
 */
import { buildSetting } from '@/platform/settings/build-settings';
import type { AppConfigLayer, EditionConfig } from './app-config';
import { velkarombu } from './app-logos';
import { firstRideEvents } from './first-ride-events';
import { NO_EXTRA_FARE_PLEDGE, SAFETY_PLEDGE_VELKA_ROMBU } from './pledges';

/**
 * Read once, while the module loads. An empty value means that the Bangalore layer gets no number.
 */
const supportCallNumber = buildSetting('SUPPORT_CALL_NUMBER');

/**
 * Custom pickup and the notification preferences are set to false outright, so they are off here
 * whatever the common record says. Cancelling is switched on for metro tickets only; the bus
 * switch isn't named and keeps its common value. The safety pledge is the one shown unless a city
 * layer brings another.
 */
const velkaRombuDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  constants: {
    websiteLink: 'https://www.velkarombu.example/',
    termsAndConditionLink: 'https://www.velkarombu.example/terms',
    privacyPolicyLink: 'https://www.velkarombu.example/privacy',
    openDataDashboardLink: 'https://www.velkarombu.example/open?cc=',
  },
  merchantData: {
    initialCoordinate: { latitude: 12.971844569387844, longitude: 77.59449449293095 },
    merchantAndClientConfig: {
      sdkMid: 'velkarombu',
      mobilityMid: 'VELKA_ROMBU',
      clientId: 'velkarombu_rider',
      vantaUpiIssuingPsp: 'YES_BIZ',
    },
    firstRideCompletedEvents: firstRideEvents('VR'),
  },
  traits: {
    ticketShowsBusCode: false,
    paymentPageShowsFare: true,
    metroHasLeaf: true,
    invitation: { city: 'Bangalore', logo: 'zv_app_velka_rombu_logo' },
  },
  textConfig: {
    appReadableName: 'Velka Rombu',
    appId: 'in.velkarombu.rider',
    publicTransitText: 'Velka Transit',
    homescreenFooterKey: 'HomescreenFooter_VelkaRombu',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_VelkaRombu',
    appDescriptionKey: 'appDescription_VelkaRombu',
  },
  flowConfig: {
    enableSuveloFundraising: false,
    enableCommsConsent: true,
    showAutoTripStartedLottie: true,
    ticketCancelFlowConfig: { metroCancelEnable: true },
    multimodalTrackWithoutBooking: true,
    enableEditDestinationForOtpRide: true,
    enableRememberedLogin: true,
    customPickupConfig: { enabled: false },
    notificationPreferencesConfig: {
      enabled: false,
      showOnLookingForRides: false,
      playSoundToggleEnabled: false,
      blanketPushOptOutEnabled: false,
    },
  },
  uiConfig: {
    includeAutoFareInTransitFare: true,
    promiseCardConfig: { pledgeConfig: SAFETY_PLEDGE_VELKA_ROMBU },
    useNewOffersUI: true,
    useOffersPromotionFlow: true,
    homePromoCardOpensSearch: true,
  },
  assets: { appLogoUri: 'zv_ic_vr_logo', callPoliceLogoUri: 'bengaluru_police', appLogoB64: velkarombu },
  screenConfig: {
    reviewAndFeedbackScreenConfig: { feedbackScreenType: 'share-type' },
    ticketScreenConfig: {
      metroTicketText: { headerTitle: 'Velka Metro', regionalTitle: 'ಮೆಟ್ರೋ ಟಿಕೆಟ್' },
      footerRegionalText: 'ಸಾರ್ವಜನಿಕ ಸಾರಿಗೆ \n ಬಳಸಿದ್ದಕ್ಕಾಗಿ ಧನ್ಯವಾದಗಳು.',
    },
    profileTab: {
      tertiaryOptions: ['myRewards', 'offersAndEarnings', 'referAndInvite', 'about', 'language', 'logout'],
    },
  },
};

/**
 * Chennai swaps the pledge: both are enabled, so only the text key changes, from SafetyPledge to
 * NoExtraFarePledge. In Bangalore the ticket limit stays at 6 as in the common defaults, and the
 * info text gains the city's name. Pet rides are offered there but not preselected. maxPollTimeout
 * is 360 times pollingTime, so change the two together. Spreading an empty `supportCallNumber`
 * adds no key, which keeps an empty number from covering one set in a lower layer.
 */
export const velkaRombuConfig: EditionConfig = {
  default: velkaRombuDefaultConfig,
  chennai: { uiConfig: { promiseCardConfig: { pledgeConfig: NO_EXTRA_FARE_PLEDGE } } },
  bangalore: {
    flowConfig: {
      businessProfileConfig: {
        pollingTime: 5000,
        maxPollTimeout: 1_800_000,
        showNewTag: true,
        enableBusinessProfile: true,
        businessEstimatedOrder: ['COMFY', 'ECO', 'TAXI', 'AUTO_PLUS', 'AUTO_RICKSHAW', 'SUV', 'SUV_PLUS'],
      },
      ridePreferences: { pet: { enabled: true, defaultValue: false } },
    },
    uiConfig: {
      maxTicketsPerBooking: {
        default: 6,
        infoText: { value: 'MetroTicketsPurchaseLimit', cityName: 'Bangalore' },
      },
      supportCallFareProducts: { scheduled: ['INTER_CITY', 'RENTAL'], instant: ['INTER_CITY', 'RENTAL'] },
      ...(supportCallNumber && { supportCallNumber }),
    },
  },
};
