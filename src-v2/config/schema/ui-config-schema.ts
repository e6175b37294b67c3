/*
 * Spells out which parts of an edition's `uiConfig` a remote record may set, and what each has to
 * hold. `all` turns a text of names into fields of one kind; it splits at whitespace, so a space
 * or line break at either end of the text would add a field with an empty name. `like` covers the
 * parts whose built-in value is example enough.
 */
import { uiConfig } from '../editions/defaults/ui-config';
import {
  boolean,
  dictionary,
  type Fields,
  type Kind,
  like,
  list,
  number,
  oneOf,
  optional,
  record,
  StrictPartialRecord,
  text,
} from './kinds';

/** Fields of one kind, by their names in one text. */
const all = (kind: Kind, names: string): Fields =>
  Object.fromEntries(names.split(/\s+/).map(name => [name, kind]));

/**
 * Only the name is required. Whatever else an action carries passes unchecked.
 */
const action = record({ actionName: text });

/**
 * Used under two rules. In `carousel_banner_config` both fields are required, so `{ pune: {
 * maxHeight: 120 } }` gives "pune: carouselItems: Expected a list". As `safetyBanners` it becomes
 * partial and strict, and `{ maxHeight: 120 }` fits. Items need an `imageUrl` in both, because
 * strictness doesn't reach into lists.
 */
export const carouselBanner = record({
  carouselItems: list(
    record({
      imageUrl: text,
      onClick: optional(action),
      onClickV2: optional(action),
      languages: optional(list(text)),
    }),
  ),
  maxHeight: number,
});

/**
 * `safetyCentre` has its own pair of variants, so 'modern' fits `otp` but not this field. Inside
 * `UIConfig` the timer settings may be given in part, yet each member of `colorStages` has to be
 * complete except for `textColor`. The list replaces no missing stage field with a default.
 */
const rideConfirmedVariants = record({
  ...all(
    oneOf('classic', 'modern'),
    'driverCard driverProfile fareCard otp waitingTimer sharedRide tripStartedPill floatingAvatar tripDetailsSheet',
  ),
  safetyCentre: oneOf('classic', 'ferrox'),
  waitingTimerConfig: record({
    ...all(number, 'thresholdSec iconSize ringWidth'),
    defaultTextColor: text,
    colorStages: list(
      record({ atProgress: number, ...all(text, 'ringColor fillColor bgColor'), textColor: optional(text) }),
    ),
  }),
  rideStartSectionOrder: list(text),
  showDestinationEta: boolean,
});

/** What remote records may change of an edition's `uiConfig`. */
export const UIConfig = StrictPartialRecord({
  ...all(
    boolean,
    `thankYouMsgRideEnd enableLegacyIntercityCheck enableRideUpgradeOverlay showOtpBusButton showMapFallback
passTabEnabled enableRefundStatusTracking showConductorLottieInJourneyInfo enableInAppUpiBanner
exportInvoiceDirectDownload showMyRidesFilterAndExport includeAutoFareInTransitFare
showTicketLabelInTransitInfoCard hideAddressShimmer hideMaskedAnimatingIcon
hideVehicleNextArrivalAndValidityDetails hideNextAvailableBusesInfo hideRepeatBookings showOtpCardAndSaintImage
enableLiveActivity enableAddStopAfterRide useNewOffersUI useOffersPromotionFlow homePromoCardOpensSearch
showPromoCardGreeting showApplyCouponBar showUnserviceableInterface`,
  ),
  ...all(text, 'otpKeypadCharacters otpKeypadCharactersV2 cashbackImageUrl supportCallNumber'),
  ...all(
    list(text),
    'homeScreenTransitModes druskHomeTransitOptions zazaFleetNumbers homeSuffixButtonPriority',
  ),
  inAppUpiBannerCooldownDays: number,
  inAppUpiBannerScreens: list(oneOf('journey_info', 'bus_otp', 'single_mode_bus', 'home')),
  extraFareDetail: list(record({ ...all(text, 'title key amountText extraDetail'), extraOrder: number })),
  promiseCardConfig: record({
    showCeo: boolean,
    signatoryName: text,
    config: like(uiConfig.promiseCardConfig.config),
  }),
  homePromoCardPriority: list(oneOf('offers', 'liveRewards')),
  homeHeaderGreetingConfig: record({ showGreeting: boolean, lines: list(dictionary(text)) }),
  shareRideCardConfig: like(uiConfig.shareRideCardConfig),
  safetyBanners: carouselBanner,
  estimatesVariant: oneOf('classic', 'ferrox'),
  rideConfirmedVariants,
  callOptions: list(oneOf('IN_APP', 'ANONYMOUS', 'DIRECT')),
  supportCallFareProducts: record(all(list(text), 'scheduled instant')),
});
