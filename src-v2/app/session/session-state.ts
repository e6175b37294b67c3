import type { EmergencyContact, RiderPreference } from '../rider/rider-record';
import { builtEdition } from './app-names';
import { forGood, initialValues, ofTrip, untilLogout, untilNextSearch, type ValuesOf } from './field-lives';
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
  /** Its time was over, and the SOS goes on. */
  isRenewed?: boolean;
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
  /** Whether they have raised an SOS, and don't only share where they are. */
  isAlarm?: boolean;
  /** When they were safe again. Their location is shared for a while after that. */
  lastUpdatedAt?: string;
}

export interface ParsedLink {
  pathname: string;
  queryParams: Record<string, unknown>;
}

/** What the rider has chosen for a trip to another city, before they look at its fares. ISO times. */
export interface TripOutOfTown {
  isRoundTrip: boolean;
  /** Null: now. */
  pickupTime: string | null;
  dropTime?: string;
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

/**
 * The app-wide state. Each field says what it is at first, how long it lives, and whether that outlives a
 * restart. Those that belong together stand together.
 */
export const sessionFields = {
  // The edition and where it runs
  appName: forGood(builtEdition, 'saved'),
  operatingCity: forGood('default', 'saved'),
  theme: forGood('light', 'saved'),
  react_bundle_version: forGood('default'),
  appState: untilLogout<AppActivity>('active'),
  networkState: untilLogout<NetworkState>('none'),
  screenReaderEnabled: forGood(false),
  userLanguage: untilLogout<LanguageName>('ENGLISH', 'vital'),
  userHasSetLanguage: untilLogout(false, 'vital'),

  // This run of the app
  sessionId: untilLogout<string | null>(null),
  toastProps: untilNextSearch<ToastProps>(defaultToastProps),
  greetedUser: forGood(false, 'saved'),
  hasOffers: untilLogout(false),
  hideLoader: untilLogout(false),
  showReviewModal: untilLogout(false),
  otaReloadPromptShown: untilLogout(false),
  otaPendingDownloadVersion: untilLogout<string | null>(null, 'saved'),
  welcomeLottieSourceUrl: forGood<string | null>(null, 'saved'),
  welcomeLottieLocalPath: forGood<string | null>(null, 'saved'),

  // Where the rider is
  currentLocation: untilLogout<LocationObject | null>(null),
  lastKnownLocation: untilLogout<LocationObject | null>(null, 'saved'),
  currentLocationCoords: untilLogout<PositionFix | null>(null),
  hasRequestedLocationPermission: forGood(false, 'saved'),
  hasRequestedForeGps: forGood(false, 'saved'),
  onRecenter: untilNextSearch(false),
  isMetroServiceable: forGood<boolean | undefined>(true),
  isSubwayServiceable: forGood<boolean | undefined>(true),
  ptRestrictedHours: forGood<RestrictedHours | undefined>(undefined),
  isCurrentLocationServiceable: forGood<boolean | undefined>(undefined),

  // The search that is being put together, or for whose trip a driver is looked for
  /**
   * A request for a driver is on its way, or the backend asks drivers. After a restart the stage tells it.
   */
  isSearchRunning: untilLogout(false),
  bottomSheetStage: ofTrip<BottomSheetStage>(BottomSheetStage.Home),
  bottomSheetStageSrc: ofTrip<string | undefined>(undefined),
  chooseRideGoBackStage: ofTrip<BottomSheetStage | null>(null),
  activeInput: ofTrip<SearchInput>(SearchInput.Destination),
  isPickup: ofTrip(true),
  searchType: ofTrip<SearchType>(SearchType.TAXI),
  /** These two are one thing: `pickupOf` takes them both. */
  searchedSource: ofTrip<LocationObject | null>(null),
  pickupFollowsRider: ofTrip(true),
  sourceSetUsingPin: ofTrip(false),
  /** A pickup that the rider has moved away from where the search began. */
  confirmedPickup: ofTrip<RiderPreference | null>(null),
  /** The last one is the destination; null is a slot that the rider has yet to fill. */
  searchedStops: ofTrip<(LocationObject | null)[]>([null]),
  selectedStopIndex: ofTrip(0),
  shouldCacheRoute: untilNextSearch(false),
  skipConfirmPickup: ofTrip(false),
  isTransitEnabled: ofTrip(false),
  isPetRide: ofTrip(false),
  ambulanceServiceClicked: ofTrip(false),
  selectedOneClickRide: untilNextSearch<unknown>(undefined),
  searchFailed: untilNextSearch(false),
  /** The backend has refused the search because its pickup time has passed. */
  systemError: untilNextSearch(false),
  retrySearch: untilNextSearch(false),
  searchWarning: untilNextSearch<SearchWarningType>(SearchWarningType.None, 'saved'),

  // Rides for later, rentals
  /** ISO times. */
  pickupTime: ofTrip<string | null>(null),
  dropTime: ofTrip<string | null>(null),
  tripOutOfTown: ofTrip<TripOutOfTown | null>(null),
  fareProductType: ofTrip<string | null>(null),
  /** Seconds: how long a trip to another city takes, and a rental. */
  rideDuration: ofTrip(3600),
  rentalDuration: ofTrip(3600),
  /** Metres. */
  rentalDistance: ofTrip(10_000),
  goBackToRental: ofTrip(false),

  // The ride
  recallFlowStatus: forGood(false),
  /** What goes on without this phone couldn't be asked for, and is asked for again. */
  hasMissedNews: untilLogout(false),
  rideChecksType: untilLogout<RideChecksType>(RideChecksType.None, 'saved'),
  /** The ride that the check is about. Without one it is about the ride in front. */
  rideCheckBookingId: untilLogout<string | null>(null, 'saved'),
  paymentSdkActive: untilLogout(false),
  /** The rider has followed a message from the open payment page, and can go back to it. */
  isPaymentSetAside: untilLogout(false),
  paymentRetryAfterFailureCounter: untilNextSearch(0),

  // Public transport
  liveJourneyId: untilLogout<string | null>(null, 'saved'),
  /** Whether the rider has set out on it. */
  isOnJourney: untilLogout(false, 'saved'),
  busOtpLastClickLocation: untilLogout<(LatLngV2 & { atMs: number }) | null>(null),
  suggestedBusDataCumulative: untilNextSearch<unknown[]>([]),
  subWayPopUpState: untilNextSearch<unknown>(undefined),
  crisSDKToken: untilNextSearch<string | undefined>(undefined),
  redbusWebviewUrl: untilNextSearch<string | null>(null),

  // Safety
  locationSharingContext: untilLogout<LocationSharingContext | null>(null, 'vital'),
  noRideLocationSharedContacts: untilLogout<string[]>([], 'vital'),
  liveSharingEmergencyContacts: untilLogout<LiveSharingContactRow[] | undefined>(undefined, 'saved'),
  /** The booking whose ride they follow. */
  followedBookingId: untilLogout<string | null>(null, 'saved'),
  /**
   * The numbers of the contacts who followed a ride that has lost its driver. They
   * follow the next one's ride, too.
   */
  followersToKeep: ofTrip<readonly string[]>([]),
  currentEmergencyContact: untilLogout<EmergencyContact | undefined>(undefined),
  sosFollowers: untilLogout<SosFollower[]>([], 'vital'),
  hasSafetyIntroModalShown: forGood(false, 'saved'),
  hasSafetyBannerShown: forGood(false, 'saved'),

  // What came from outside
  locationFromIntent: untilLogout<LatLong | undefined>(undefined),
  deepLinkUrl: untilLogout<ParsedLink | null>(null),
  pendingTappedNotification: untilLogout<Record<string, string> | null>(null),
  shouldOpenChatFromNotification: untilLogout(false),
  shouldOpenDriverChatFromNotification: untilLogout(false),
  utmParams: untilLogout<Record<string, string | undefined> | null>(null, 'saved'),
  /** The rider has just signed in, and may have a part of the profile to fill in. */
  isOnboardingSession: untilNextSearch(false, 'saved'),

  // Kept for callers to come: the app fills some of these, but no screen or rule reads them yet.
  inAppPopupHidden: untilLogout(false),
  currentTab: untilNextSearch<string | null>(null),
  offersGreetingLottieUrl: untilNextSearch<string | null>(null),
  statusBarProps: untilNextSearch({ backgroundColor: 'transparent', barStyle: 'dark-content' }),
  popupModalsStatus: untilNextSearch(popups),
  isServiceable: forGood<boolean | undefined>(undefined),
  startLocationFromTextInput: untilNextSearch(''),
  stopLocationsTextInput: ofTrip(['']),
  confirmedPickupRawCoords: ofTrip<LatLong | null>(null),
  confirmedPickupSearchOrigin: untilNextSearch<LatLong | null>(null),
  favouriteLocations: untilNextSearch<unknown[] | undefined>(undefined),
  isOneClickFetched: untilLogout(false),
  pickupInstructions: untilNextSearch<string | null>(null),
  pickupInstructionsEditCount: untilNextSearch(0),
  rentalIntercityPackages: untilLogout<unknown>(undefined),
  flowStatusValidated: forGood(false),
  findAnotherDriver: untilNextSearch(false, 'saved'),
  bookingCancellationReason: untilNextSearch<string | undefined>(undefined),
  userLocationOnDriverReaching: untilNextSearch<LatLngV2 | null>(null),
  driverDistanceFromPickup: untilNextSearch<number | null>(null),
  chatEducationShownCount: forGood(0, 'saved'),
  chatEducationShownRideIds: untilLogout<string[]>([], 'saved'),
  paymentRetryCounter: untilNextSearch(0),
  refetchJourneys: untilNextSearch(false),
  showJourneyUnavailableToast: untilNextSearch(false),
  hasPurchasedPasses: untilNextSearch(false),
  hasActivePass: untilNextSearch(false),
  redbusBottomSheetVisible: untilNextSearch(false),
  /** By SOS or sharing. No screen reads them: the chats hold their own sessions. */
  noRideChatSessions: untilLogout<Record<string, unknown>>({}, 'vital'),
  noRideChatAcknowledged: untilLogout<Record<string, Record<string, number>>>({}, 'vital'),
  currentSosFollower: untilLogout<SosFollower | null>(null, 'vital'),
  hasSafetySettingsOpenedEventFired: forGood(false, 'saved'),
  safetyHighlightStageId: untilNextSearch<string | null>(null),
};

export type SessionState = ValuesOf<typeof sessionFields>;
export const defaultSession: SessionState = initialValues(sessionFields);
