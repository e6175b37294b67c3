import { createSelector } from '@reduxjs/toolkit';
import type { AppState } from '../store/store';
import { type LatLong, latLongOf } from './places';
import { SearchType } from './session-enums';
import type { SessionState, SosFollower } from './session-state';
import './session-slice';

const field =
  <F extends keyof SessionState>(name: F) =>
  ({ session }: AppState): SessionState[F] =>
    session[name];

export const selectActiveInput = field('activeInput');
export const selectAppName = field('appName');
export const selectAppState = field('appState');
/** Whether the rider has the app in front, also beneath a call or a question of the phone's. */
export const selectIsInUse = (state: AppState) => selectAppState(state) !== 'background';
export const selectAppThemeName = field('theme');
export const selectBottomSheetStage = field('bottomSheetStage');
export const selectCurrentEmergencyContact = field('currentEmergencyContact');
export const selectCurrentLocation = field('currentLocation');
export const selectCurrentLocationCoords = field('currentLocationCoords');
export const selectDeepLinkUrl = field('deepLinkUrl');
export const selectDropTime = field('dropTime');
export const selectFareProductType = field('fareProductType');
export const selectGreetedUser = field('greetedUser');
export const selectHasOffers = field('hasOffers');
export const selectHasRequestedForeGps = field('hasRequestedForeGps');
export const selectHasRequestedLocationPermission = field('hasRequestedLocationPermission');
/** @public Kept up to date, and no screen reads it: ask `selectIsPaymentPageOpen` or `selectIsBuying`. */
export const selectHideLoader = field('hideLoader');
export const selectIsPaymentSetAside = field('isPaymentSetAside');
/** Whether the rider has the payment page before them. A purchase lasts longer: `selectIsBuying`. */
export const selectIsPaymentPageOpen = ({ session }: AppState) =>
  session.paymentSdkActive && !session.isPaymentSetAside;
export const selectIsMetroServiceable = field('isMetroServiceable');
export const selectIsPetRide = field('isPetRide');
export const selectIsPickup = field('isPickup');
export const selectIsSubwayServiceable = field('isSubwayServiceable');
export const selectIsTransitEnabled = field('isTransitEnabled');
export const selectLastKnownLocation = field('lastKnownLocation');
export const selectLiveJourneyId = field('liveJourneyId');
export const selectLiveSharingEmergencyContacts = field('liveSharingEmergencyContacts');
export const selectLocationFromIntent = field('locationFromIntent');
export const selectLocationSharingContext = field('locationSharingContext');
export const selectNetworkState = field('networkState');
export const selectOperatingCity = field('operatingCity');
export const selectOtaReloadPromptShown = field('otaReloadPromptShown');
export const selectPickupTime = field('pickupTime');
export const selectReactVersion = field('react_bundle_version');
export const selectRentalDistance = field('rentalDistance');
export const selectRentalDuration = field('rentalDuration');
export const selectRetrySearch = field('retrySearch');
export const selectRideCheckBookingId = field('rideCheckBookingId');
export const selectRideChecksType = field('rideChecksType');
export const selectScreenReaderEnabled = field('screenReaderEnabled');
export const selectSearchedSource = field('searchedSource');
export const selectSearchedStops = field('searchedStops');
export const selectSelectedOneClickRide = field('selectedOneClickRide');
export const selectSelectedStopIndex = field('selectedStopIndex');
export const selectSessionId = field('sessionId');
export const selectShowReviewModal = field('showReviewModal');
export const selectSosFollowers = field('sosFollowers');
export const selectSourceSetUsingPin = field('sourceSetUsingPin');
export const selectTripOutOfTown = field('tripOutOfTown');
export const selectUserHasSetLanguage = field('userHasSetLanguage');
export const selectUserLanguage = field('userLanguage');
export const selectUtmParams = field('utmParams');
export const selectWelcomeLottieLocalPath = field('welcomeLottieLocalPath');
export const selectWelcomeLottieSourceUrl = field('welcomeLottieSourceUrl');

/** Where the rider is. At the start that is where they were last. */
export const selectWhereRiderIs = (state: AppState) =>
  selectCurrentLocation(state) ?? selectLastKnownLocation(state);

/**
 * Where the phone is. `currentLocation` can lie behind it: that place is looked up
 * anew while a home is in sight.
 */
export function riderPoint({ session }: AppState): LatLong | undefined {
  const { latitude, longitude } = session.currentLocationCoords?.coords ?? {};
  return latitude && longitude ? { lat: latitude, lon: longitude } : latLongOf(session.currentLocation);
}

/** Whether somebody who is followed has raised an SOS, and isn't safe yet. */
export const isInNeed = ({ isAlarm, lastUpdatedAt }: SosFollower) => !!isAlarm && !lastUpdatedAt;

const BUS_CODE_POSITION_MS = 300_000;

/**
 * Where the rider was when they last pressed the home screen's entry for bus codes. Null after five minutes,
 * since a bus moves on.
 */
export function selectValidBusOtpLastClickLocation({ session }: AppState) {
  const position = session.busOtpLastClickLocation;
  return position && Date.now() - position.atMs <= BUS_CODE_POSITION_MS ? position : null;
}

/** The last stop; null while the rider has yet to choose it. */
export const selectDestination = ({ session }: AppState) => session.searchedStops.at(-1) ?? null;

export const selectIsMultimodalSearch = ({ session }: AppState) =>
  session.searchType === SearchType.PUBLIC_TRANSPORT;

/** Whether a cab by the hour is put together, which needs a pickup only. */
export const selectIsRentalSearch = (state: AppState) => selectFareProductType(state) === 'RENTAL';

/** What the rental that is being put together includes, in metres and seconds. */
export const selectRentalPackage = createSelector(
  [selectFareProductType, selectRentalDistance, selectRentalDuration],
  (product, distance, duration) => (product === 'RENTAL' ? { distance, duration } : undefined),
);

/** Whether the rider came for an ambulance. Other searches may find some, too. */
export const selectIsAmbulanceWanted = ({ session }: AppState) =>
  session.ambulanceServiceClicked || session.fareProductType === 'AMBULANCE';
