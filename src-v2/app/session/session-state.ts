import type { EmergencyContact } from '../rider/rider-record';
import { builtEdition } from './app-names';
import type { DriverSearch } from './driver-search';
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
  /** The booking of a ride that has ended during an SOS: this sharing ends once the rider is safe. */
  endedBookingId?: string;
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
  /** When they were safe again. Their location is shared for a while after that. */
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

const HIDDEN = { visible: false };
const popups = {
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
  toastProps: defaultToastProps as ToastProps,
  greetedUser: false,
  hasOffers: false,
  hideLoader: false,
  showReviewModal: false,
  otaReloadPromptShown: false,
  otaPendingDownloadVersion: none<string>(),
  welcomeLottieSourceUrl: none<string>(),
  welcomeLottieLocalPath: none<string>(),

  // Where the rider is
  currentLocation: none<LocationObject>(),
  lastKnownLocation: none<LocationObject>(),
  currentLocationCoords: none<PositionFix>(),
  hasRequestedLocationPermission: false,
  hasRequestedForeGps: false,
  onRecenter: false,
  isMetroServiceable: true as boolean | undefined,
  isSubwayServiceable: true as boolean | undefined,
  ptRestrictedHours: absent<RestrictedHours>(),
  isCurrentLocationServiceable: absent<boolean>(),

  // The search that is being put together, or for whose trip a driver is looked for
  driverSearch: 'none' as DriverSearch,
  bottomSheetStage: BottomSheetStage.Home as BottomSheetStage,
  bottomSheetStageSrc: absent<string>(),
  chooseRideGoBackStage: none<BottomSheetStage>(),
  activeInput: SearchInput.Destination as SearchInput,
  isPickup: true,
  searchType: SearchType.TAXI as SearchType,
  searchedSource: none<LocationObject>(),
  sourceSetUsingPin: false,
  /** The last one is the destination; null is a slot that the rider has yet to fill. */
  searchedStops: [null] as (LocationObject | null)[],
  selectedStopIndex: 0,
  shouldCacheRoute: false,
  skipConfirmPickup: false,
  isTransitEnabled: false,
  isPetRide: false,
  ambulanceServiceClicked: false,
  selectedOneClickRide: absent<unknown>(),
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

  // The ride
  recallFlowStatus: false,
  rideChecksType: RideChecksType.None as RideChecksType,
  /** The ride that the check is about. Without one it is about the ride in front. */
  rideCheckBookingId: none<string>(),
  paymentSdkActive: false,
  paymentRetryAfterFailureCounter: 0,

  // Public transport
  liveJourneyId: none<string>(),
  busOtpLastClickLocation: none<LatLngV2 & { atMs: number }>(),
  suggestedBusDataCumulative: [] as unknown[],
  subWayPopUpState: absent<unknown>(),
  crisSDKToken: absent<string>(),
  redbusWebviewUrl: none<string>(),

  // Safety
  locationSharingContext: none<LocationSharingContext>(),
  noRideLocationSharedContacts: [] as string[],
  liveSharingEmergencyContacts: absent<LiveSharingContactRow[]>(),
  /** The booking whose ride they follow. */
  followedBookingId: none<string>(),
  /** The numbers of the contacts who followed a ride that has lost its driver. They follow the next one's ride, too. */
  followersToKeep: [] as readonly string[],
  currentEmergencyContact: absent<EmergencyContact>(),
  sosFollowers: [] as SosFollower[],
  hasSafetyIntroModalShown: false,
  hasSafetyBannerShown: false,

  // What came from outside
  locationFromIntent: absent<LatLong>(),
  deepLinkUrl: none<ParsedLink>(),
  pendingTappedNotification: none<Record<string, string>>(),
  shouldOpenChatFromNotification: false,
  shouldOpenDriverChatFromNotification: false,
  utmParams: none<Record<string, string | undefined>>(),

  // Kept for callers to come: the app fills some of these, but no screen or rule reads them yet.
  inAppPopupHidden: false,
  isOnboardingSession: false,
  currentTab: none<string>(),
  systemError: false,
  offersGreetingLottieUrl: none<string>(),
  statusBarProps: { backgroundColor: 'transparent', barStyle: 'dark-content' },
  popupModalsStatus: popups,
  isServiceable: absent<boolean>(),
  startLocationFromTextInput: '',
  stopLocationsTextInput: [''],
  confirmedPickupRawCoords: none<LatLong>(),
  confirmedPickupSearchOrigin: none<LatLong>(),
  favouriteLocations: absent<unknown[]>(),
  isOneClickFetched: false,
  pickupInstructions: none<string>(),
  pickupInstructionsEditCount: 0,
  rentalIntercityPackages: absent<unknown>(),
  flowStatusValidated: false,
  findAnotherDriver: false,
  bookingCancellationReason: absent<string>(),
  userLocationOnDriverReaching: none<LatLngV2>(),
  driverDistanceFromPickup: none<number>(),
  chatEducationShownCount: 0,
  chatEducationShownRideIds: [] as string[],
  paymentRetryCounter: 0,
  refetchJourneys: false,
  showJourneyUnavailableToast: false,
  hasPurchasedPasses: false,
  hasActivePass: false,
  redbusBottomSheetVisible: false,
  /** By SOS or sharing. No screen reads them: the chats hold their own sessions. */
  noRideChatSessions: {} as Record<string, unknown>,
  noRideChatAcknowledged: {} as Record<string, Record<string, number>>,
  currentSosFollower: none<SosFollower>(),
  hasSafetySettingsOpenedEventFired: false,
  safetyHighlightStageId: none<string>(),
};

export type SessionState = typeof defaultSession;
