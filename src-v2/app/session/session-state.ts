import type { EmergencyContact } from '../rider/rider-record';
import { builtEdition } from './app-names';
import type { LanguageName } from './languages';
import type { LatLngV2, LatLong, LocationObject } from './places';
import {
  type AppActivity,
  BottomSheetStage,
  type NetworkState,
  RideChecksType,
  SearchInput,
  SearchType,
  SearchWarningType,
} from './session-enums';
import { defaultToastProps, type ToastProps } from './toast-props';

export interface PositionFix {
  coords?: {
    latitude: number;
    longitude: number;
    accuracy?: number | null;
    altitude?: number | null;
    heading?: number | null;
    speed?: number | null;
  };
  timestamp?: number;
}

/** A running share of the rider's live position, kept so that it goes on after a restart. */
export interface LocationSharingContext {
  /** When it started, in milliseconds. */
  timestamp: number;
  /** Seconds. */
  duration: number;
  sosId: string;
  trackingUrl: string;
  sosOrigin: 'SOS' | 'LIVE_TRACKING' | null;
  /** The plain sharing that ran when an SOS was raised. Those who follow it go on seeing the rider. */
  earlier?: LocationSharingContext;
}

/** An emergency contact, and whether the running ride is shared with them. Rows go by the mobile number. */
export interface LiveSharingContactRow {
  title: string;
  isRideShared: boolean;
  mobileNumber: string;
  contactPersonId?: string;
  priority?: number;
}

/** Someone whose alarm this rider follows. */
export interface SosFollower {
  sosId: string;
  personId: string;
  sharerPersonId: string;
  personName: string;
  phoneNumber: string;
  lastUpdatedAt?: string;
}

export interface ParsedLink {
  pathname: string;
  queryParams: Record<string, unknown>;
}

export interface RestrictedHours {
  metro?: { startTime?: string; endTime?: string };
  subway?: { startTime?: string; endTime?: string };
}

type PopupName =
  | 'tryBoostedSearchModal'
  | 'rateCardModal'
  | 'tripDetailsModal'
  | 'logoutModal'
  | 'redBusModal'
  | 'retryBoostedSearchModal'
  | 'changeVehicleModal'
  | 'tipsBottomSheetModal'
  | 'cancellationReasonModal'
  | 'cancelRideModal';

const HIDDEN = { visible: false };
const popups: Record<PopupName, { visible: boolean }> = {
  tryBoostedSearchModal: HIDDEN,
  rateCardModal: HIDDEN,
  tripDetailsModal: HIDDEN,
  logoutModal: HIDDEN,
  redBusModal: HIDDEN,
  retryBoostedSearchModal: HIDDEN,
  changeVehicleModal: HIDDEN,
  tipsBottomSheetModal: HIDDEN,
  cancellationReasonModal: HIDDEN,
  cancelRideModal: HIDDEN,
};

const absent = <T>() => undefined as T | undefined;
const none = <T>() => null as T | null;

/** The app-wide state at its start. Fields that belong together stand together. */
export const defaultSession = {
  // The edition and where it runs
  appName: builtEdition,
  operatingCity: 'default',
  theme: 'light',
  react_bundle_version: 'default',
  appState: 'active' as AppActivity,
  networkState: 'none' as NetworkState,
  screenReaderEnabled: false,
  userLanguage: 'ENGLISH' as LanguageName,
  userHasSetLanguage: false,

  // This run of the app
  sessionId: none<string>(),
  isOnboardingSession: false,
  currentTab: none<string>(),
  toastProps: defaultToastProps as ToastProps,
  statusBarProps: { backgroundColor: 'transparent', barStyle: 'dark-content' },
  popupModalsStatus: popups,
  greetedUser: false,
  hasOffers: false,
  systemError: false,
  hideLoader: false,
  showReviewModal: false,
  inAppPopupHidden: false,
  otaReloadPromptShown: false,
  otaPendingDownloadVersion: none<string>(),
  welcomeLottieSourceUrl: none<string>(),
  welcomeLottieLocalPath: none<string>(),
  offersGreetingLottieUrl: none<string>(),

  // Where the rider is
  currentLocation: none<LocationObject>(),
  lastKnownLocation: none<LocationObject>(),
  currentLocationCoords: none<PositionFix>(),
  hasRequestedLocationPermission: false,
  hasRequestedForeGps: false,
  onRecenter: false,
  isServiceable: absent<boolean>(),
  isMetroServiceable: true as boolean | undefined,
  isSubwayServiceable: true as boolean | undefined,
  ptRestrictedHours: absent<RestrictedHours>(),
  isCurrentLocationServiceable: absent<boolean>(),

  // The search that is being put together
  bottomSheetStage: BottomSheetStage.Home as BottomSheetStage,
  bottomSheetStageSrc: absent<string>(),
  chooseRideGoBackStage: none<BottomSheetStage>(),
  activeInput: SearchInput.Destination as SearchInput,
  isPickup: true,
  searchType: SearchType.TAXI as SearchType,
  searchedSource: none<LocationObject>(),
  sourceSetUsingPin: false,
  startLocationFromTextInput: '',
  /** The last one is the destination; null is a slot that the rider has yet to fill. */
  searchedStops: [null] as (LocationObject | null)[],
  stopLocationsTextInput: [''],
  selectedStopIndex: 0,
  shouldCacheRoute: false,
  confirmedPickupRawCoords: none<LatLong>(),
  confirmedPickupSearchOrigin: none<LatLong>(),
  skipConfirmPickup: false,
  isTransitEnabled: false,
  isPetRide: false,
  ambulanceServiceClicked: false,
  favouriteLocations: absent<unknown[]>(),
  selectedOneClickRide: absent<unknown>(),
  isOneClickFetched: false,
  pickupInstructions: none<string>(),
  pickupInstructionsEditCount: 0,
  searchFailed: false,
  retrySearch: false,
  searchWarning: SearchWarningType.None as SearchWarningType,

  // Rides for later, rentals
  /** ISO times. */
  pickupTime: none<string>(),
  dropTime: none<string>(),
  fareProductType: none<string>(),
  /** Seconds. */
  rideDuration: 3600,
  rentalDuration: 3600,
  /** Metres. */
  rentalDistance: 10_000,
  goBackToRental: false,
  rentalIntercityPackages: absent<unknown>(),

  // The ride
  flowStatusValidated: false,
  recallFlowStatus: false,
  findAnotherDriver: false,
  bookingCancellationReason: absent<string>(),
  rideChecksType: RideChecksType.None as RideChecksType,
  /** The ride that the check is about. Without one it is about the ride in front. */
  rideCheckBookingId: none<string>(),
  userLocationOnDriverReaching: none<LatLngV2>(),
  driverDistanceFromPickup: none<number>(),
  chatEducationShownCount: 0,
  chatEducationShownRideIds: [] as string[],
  paymentSdkActive: false,
  paymentRetryCounter: 0,
  paymentRetryAfterFailureCounter: 0,

  // Public transport
  liveJourneyId: none<string>(),
  refetchJourneys: false,
  showJourneyUnavailableToast: false,
  busOtpLastClickLocation: none<LatLngV2 & { atMs: number }>(),
  suggestedBusDataCumulative: [] as unknown[],
  subWayPopUpState: absent<unknown>(),
  crisSDKToken: absent<string>(),
  hasPurchasedPasses: false,
  hasActivePass: false,
  redbusWebviewUrl: none<string>(),
  redbusBottomSheetVisible: false,

  // Safety
  locationSharingContext: none<LocationSharingContext>(),
  noRideLocationSharedContacts: [] as string[],
  noRideChatSessions: {} as Record<string, unknown>,
  noRideChatAcknowledged: {} as Record<string, Record<string, number>>,
  liveSharingEmergencyContacts: absent<LiveSharingContactRow[]>(),
  currentEmergencyContact: absent<EmergencyContact>(),
  sosFollowers: [] as SosFollower[],
  currentSosFollower: none<SosFollower>(),
  hasSafetyIntroModalShown: false,
  hasSafetyBannerShown: false,
  hasSafetySettingsOpenedEventFired: false,
  safetyHighlightStageId: none<string>(),

  // What came from outside
  locationFromIntent: absent<LatLong>(),
  deepLinkUrl: none<ParsedLink>(),
  pendingTappedNotification: none<Record<string, string>>(),
  shouldOpenChatFromNotification: false,
  shouldOpenDriverChatFromNotification: false,
  utmParams: none<Record<string, string | undefined>>(),
};

export type SessionState = typeof defaultSession;
