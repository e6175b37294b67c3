/*
 * Describes which parts of an edition a remote record may change. Sections are either derived by
 * `like` from the built-in edition or spelled out by hand where the choice of texts is limited.
 * `StrictPartialRecord` then makes the fields optional through nested records and refuses names it
 * doesn't know.
 */
import { defaultAppConfigs } from '../editions/app-config';
import {
  anything,
  boolean,
  like,
  list,
  number,
  oneOf,
  optional,
  record,
  StrictPartialRecord,
  text,
} from './kinds';
import { UIConfig } from './ui-config-schema';

/**
 * These defaults serve as examples, so giving one of them another type also changes what remote
 * records may hold.
 */
const { adsConfig, constants, merchantData, textConfig, languageTextConfig, flowConfig, screenConfig } =
  defaultAppConfigs;

/**
 * The bus text is the example for metro, subway and combo tickets too, so a change to its fields
 * reaches all four.
 */
const ticketText = like(screenConfig.ticketScreenConfig.busTicketText);

/**
 * `record` alone would require each field, but `StrictPartialRecord` rebuilds it from its
 * `fields`. So `{ assets: { appLogoUri: 'a' } }` fits, while `{ assets: { logo: 'a' } }` gives
 * "assets: Unknown keys: logo".
 */
const assets = record({
  maskedIconUri: text,
  screenShotGuardImageUri: text,
  fallbackQrImageUri: text,
  appLogoUri: text,
  driverDefaultProfileUri: text,
  rentalPolicyImageUri: text,
  callPoliceLogoUri: text,
  journeyStartTicketImageUri: text,
  redBusBannerUri: text,
});

/**
 * Lists have no `fields`, so the optional rule stops at them: a carousel item needs its image,
 * title and description. `like` takes a list's kind from its first item, and the sample
 * 'favourites' makes `secondaryOptions` a list of texts whatever the built-in list holds.
 */
const screens = record({
  gettingStartedCarouselScreenConfig: record({
    gettingStartedCarousalConfig: list(
      record({ image: record({ uri: text }), title: text, description: text }),
    ),
    showCenteredGetStartedButton: boolean,
    showLanguageSelection: boolean,
  }),
  eventScreenConfig: like(screenConfig.eventScreenConfig),
  ticketScreenConfig: record({
    busTicketText: ticketText,
    metroTicketText: ticketText,
    subwayTicketText: ticketText,
    comboTicket: ticketText,
    footerRegionalText: optional(text),
    busQrPosition: oneOf('top', 'bottom'),
    showTicketHeader: boolean,
    PremiumBusTicketConfig: record({
      icon: text,
      text,
      showManageBooking: boolean,
      showManageBookingRules: boolean,
      applyCheckInWindow: boolean,
      checkInWindowSecs: number,
      enableReschedule: boolean,
      rescheduleAllowDifferentRouteCode: boolean,
      rescheduleMaxDaysAhead: number,
      rescheduleShowCurrentTrip: boolean,
    }),
  }),
  reviewAndFeedbackScreenConfig: record({
    showRideEndThankYouScreen: boolean,
    feedbackScreenType: oneOf('share-type', 'default'),
    feedbackScreenVariant: oneOf('classic', 'ferrox'),
    rideCompleteBgUri: text,
    showLogoAtThankYouScreen: boolean,
  }),
  singleModeSearchScreenConfig: like(screenConfig.singleModeSearchScreenConfig),
  profileTab: like({ ...screenConfig.profileTab, secondaryOptions: ['favourites'] }),
  helpAndSupport: record({ helpAndSupportTopicList: list(anything) }),
});

/** What remote records may change of an edition. */
export const PartialAppConfig = StrictPartialRecord({
  adsConfig: like(adsConfig),
  appType: oneOf('ride-hailing', 'multimodal'),
  constants: like(constants),
  merchantData: like(merchantData),
  textConfig: like(textConfig),
  languageTextConfig: like(languageTextConfig),
  flowConfig: like(flowConfig),
  flowMigration: record({
    lookingForRidesV2Enabled: boolean,
    busTrackingV2Flows: list(oneOf('route', 'stop', 'premium', 'postBooking', 'inline')),
  }),
  uiConfig: UIConfig,
  assets,
  screenConfig: screens,
  preLoginLegalPolicies: list(record({ policyType: text, titleKey: text, url: text })),
});
