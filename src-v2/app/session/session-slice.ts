import { createSlice, isAnyOf, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { setStringItem } from '../storage/storage';
import { alongWith } from '../store/device-writes';
import { fieldSetters } from '../store/field-setters';
import { withSavedFields } from '../store/saved-state';
import { addSlice, purge } from '../store/store';
import type { LocationObject } from './places';
import { rideSearchLifecycle } from './ride-search-lifecycle';
import { insertSearchedStop, writeSearchedStop } from './searched-stops';
import { BottomSheetStage } from './session-enums';
import {
  defaultSession,
  keptByClearSession,
  keptByLogout,
  type LocationSharingContext,
  type PositionFix,
  type SessionState,
  type SosFollower,
  savedSessionFields,
} from './session-state';
import { defaultToastProps } from './toast-props';

type Place = LocationObject | null;

/** The defaults with some fields taken over from the current state. */
function resetBut(state: SessionState, kept: readonly string[]): SessionState {
  const takenOver = kept
    .filter(field => field in state)
    .map(field => [field, state[field as keyof SessionState]]);
  return { ...defaultSession, ...Object.fromEntries(takenOver) };
}

const keptHomeStages = ['rc_onPressExitBtn', 'gotoLookingForRides_journey', 'tab_home'];

const fixedCoordinates = ['latitude', 'longitude', 'accuracy', 'altitude', 'heading', 'speed'] as const;
const isSameFix = (a: PositionFix | null, b: PositionFix) =>
  !!a?.coords && !!b.coords && fixedCoordinates.every(name => a.coords?.[name] === b.coords?.[name]);

export const sessionSlice = createSlice({
  name: 'session',
  initialState: () => withSavedFields('session', 1, savedSessionFields, defaultSession),
  reducers: {
    ...fieldSetters<SessionState>()({
      setActiveInput: 'activeInput',
      setAmbulanceServiceClicked: 'ambulanceServiceClicked',
      setAppName: 'appName',
      setAppState: 'appState',
      setBookingCancellationReason: 'bookingCancellationReason',
      setBusOtpLastClickLocation: 'busOtpLastClickLocation',
      setChooseRideGoBackStage: 'chooseRideGoBackStage',
      setConfirmedPickupRawCoords: 'confirmedPickupRawCoords',
      setCurrentEmergencyContact: 'currentEmergencyContact',
      setCurrentLocation: 'currentLocation',
      setCurrentTab: 'currentTab',
      setDeepLinkUrl: 'deepLinkUrl',
      setDropTime: 'dropTime',
      setFareProductType: 'fareProductType',
      setFindAnotherDriver: 'findAnotherDriver',
      setGoBackToRental: 'goBackToRental',
      setGreetedUser: 'greetedUser',
      setHasOffers: 'hasOffers',
      setHasRequestedForeGps: 'hasRequestedForeGps',
      setHasRequestedLocationPermission: 'hasRequestedLocationPermission',
      setHideLoader: 'hideLoader',
      setIsCurrentLocationServiceable: 'isCurrentLocationServiceable',
      setIsMetroServiceable: 'isMetroServiceable',
      setIsPetRide: 'isPetRide',
      setIsPickup: 'isPickup',
      setIsServiceable: 'isServiceable',
      setIsSubwayServiceable: 'isSubwayServiceable',
      setIsTransitEnabled: 'isTransitEnabled',
      setLiveJourneyId: 'liveJourneyId',
      setLiveSharingEmergencyContacts: 'liveSharingEmergencyContacts',
      setLocationFromIntent: 'locationFromIntent',
      setNetworkState: 'networkState',
      setOffersGreetingLottieUrl: 'offersGreetingLottieUrl',
      setOnRecenter: 'onRecenter',
      setOnboardingSession: 'isOnboardingSession',
      setOperatingCity: 'operatingCity',
      setOtaPendingDownloadVersion: 'otaPendingDownloadVersion',
      setOtaReloadPromptShown: 'otaReloadPromptShown',
      setPaymentRetryAfterFailureCounter: 'paymentRetryAfterFailureCounter',
      setPaymentSdkActive: 'paymentSdkActive',
      setPendingTappedNotification: 'pendingTappedNotification',
      setPickupTime: 'pickupTime',
      setRecallFlowStatus: 'recallFlowStatus',
      setRedbusWebviewUrl: 'redbusWebviewUrl',
      setRefetchJourneys: 'refetchJourneys',
      setRetrySearch: 'retrySearch',
      setRideCheckType: 'rideChecksType',
      setRideDuration: 'rideDuration',
      setRidePackages: 'rentalIntercityPackages',
      setScreenReaderEnabled: 'screenReaderEnabled',
      setSearchFailed: 'searchFailed',
      setSearchType: 'searchType',
      setSearchWarning: 'searchWarning',
      setSearchedSource: 'searchedSource',
      setSelectedSearchedStopIndex: 'selectedStopIndex',
      setShowReviewModal: 'showReviewModal',
      setSkipConfirmPickup: 'skipConfirmPickup',
      setSourceSetUsingPin: 'sourceSetUsingPin',
      setSubwayPopUpState: 'subWayPopUpState',
      setSystemError: 'systemError',
      setToastProps: 'toastProps',
      setUserHasSetLanguage: 'userHasSetLanguage',
      setUserLanguage: 'userLanguage',
      setUserLocationOnDriverReaching: 'userLocationOnDriverReaching',
      setUtmParams: 'utmParams',
      startSession: 'sessionId',
      updateSuggestedBusDataCumulative: 'suggestedBusDataCumulative',
    }),

    setToastVisible(state, { payload }: PayloadAction<boolean>) {
      state.toastProps.visible = payload;
    },
    resetToastProps(state) {
      state.toastProps = defaultToastProps;
    },

    addSearchedStop(state, { payload }: PayloadAction<Place>) {
      insertSearchedStop(state, payload);
    },
    updateSearchedStop(state, { payload }: PayloadAction<{ index: number; location: Place }>) {
      writeSearchedStop(state, payload.index, payload.location);
    },
    updateSelectedSearchedStop(state, { payload }: PayloadAction<Place>) {
      state.shouldCacheRoute = false;
      if (state.selectedStopIndex >= 0) writeSearchedStop(state, state.selectedStopIndex, payload);
    },
    emptyAllSearchedStops(state) {
      state.searchedStops = [];
      state.stopLocationsTextInput = [];
    },
    removeAllSearchedStops(state) {
      state.searchedStops = [null];
      state.stopLocationsTextInput = [''];
      state.selectedStopIndex = 0;
    },
    reorderAllSearchedStops(state, { payload }: PayloadAction<Place[]>) {
      state.searchedStops = payload;
      state.stopLocationsTextInput = payload.map(() => '');
    },
    updateStopLocationTextInput(state, { payload }: PayloadAction<{ index: number; text: string }>) {
      state.stopLocationsTextInput[payload.index] = payload.text;
    },

    sourceLocationResolved(
      state,
      {
        payload,
      }: PayloadAction<
        { city: string; location: Place } & Pick<
          SessionState,
          | 'isServiceable'
          | 'isMetroServiceable'
          | 'isSubwayServiceable'
          | 'ptRestrictedHours'
          | 'isCurrentLocationServiceable'
        >
      >,
    ) {
      const { city, location, ...serviceability } = payload;
      const isNewPlace = JSON.stringify(location) !== JSON.stringify(state.currentLocation);
      Object.assign(state, serviceability, {
        operatingCity: city,
        searchedSource: location,
        shouldCacheRoute: false,
      });
      if (isNewPlace) {
        state.currentLocation = location;
        state.lastKnownLocation = location;
      }
    },
    setCurrentLocationCoords(state, { payload }: PayloadAction<PositionFix>) {
      if (!isSameFix(state.currentLocationCoords, payload)) state.currentLocationCoords = payload;
    },

    setBottomSheetStage(state, { payload }: PayloadAction<{ stage: BottomSheetStage; src?: string }>) {
      const { stage, src } = payload;
      const current = state.bottomSheetStage;
      const isShortcutOpen =
        current === BottomSheetStage.ConfirmPickup && state.bottomSheetStageSrc === 'shortcut';
      if (src === 'flowStatusIdle' && isShortcutOpen) return;

      const leavesRideSearch =
        current === BottomSheetStage.LookingForRides && stage === BottomSheetStage.Home;
      if (leavesRideSearch && !keptHomeStages.includes(src ?? '')) state.recallFlowStatus = true;
      state.bottomSheetStage = stage;
      state.bottomSheetStageSrc = src;
    },

    clearPickupTime(state) {
      state.pickupTime = null;
    },
    clearScheduledTripTimes(state) {
      state.pickupTime = null;
      state.dropTime = null;
    },
    clearRentalState(state) {
      const { rentalDuration, rentalDistance, goBackToRental } = defaultSession;
      Object.assign(state, { rentalDuration, rentalDistance, goBackToRental, fareProductType: null });
    },

    setLocationSharingContext(
      state,
      {
        payload,
      }: PayloadAction<
        (Omit<LocationSharingContext, 'trackingUrl' | 'sosOrigin'> & Partial<LocationSharingContext>) | null
      >,
    ) {
      const previous = state.locationSharingContext;
      state.locationSharingContext = payload && {
        timestamp: payload.timestamp,
        duration: payload.duration,
        sosId: payload.sosId,
        trackingUrl: payload.trackingUrl === undefined ? (previous?.trackingUrl ?? '') : payload.trackingUrl,
        sosOrigin: payload.sosOrigin === undefined ? (previous?.sosOrigin ?? null) : payload.sosOrigin,
      };
    },
    clearLocationSharingSession(state) {
      state.locationSharingContext = null;
      state.noRideLocationSharedContacts = [];
    },
    setNoRideLocationSharedContacts(state, { payload }: PayloadAction<string[] | null>) {
      if (payload) {
        state.noRideLocationSharedContacts = [
          ...new Set([...state.noRideLocationSharedContacts, ...payload]),
        ];
      } else {
        state.noRideLocationSharedContacts = [];
        state.locationSharingContext = null;
      }
    },
    updateLiveSharingEmergencyContact(
      state,
      { payload }: PayloadAction<{ index: number; isRideShared: boolean }>,
    ) {
      const contact = state.liveSharingEmergencyContacts?.[payload.index];
      if (contact) contact.isRideShared = payload.isRideShared;
    },

    addSosFollower(state, { payload }: PayloadAction<SosFollower>) {
      const at = state.sosFollowers.findIndex(({ sosId }) => sosId === payload.sosId);
      const lastUpdatedAt = payload.lastUpdatedAt ?? state.sosFollowers[at]?.lastUpdatedAt;
      const follower = { ...payload, lastUpdatedAt };
      if (at < 0) state.sosFollowers.push(follower);
      else state.sosFollowers[at] = follower;
    },
    removeSosFollower(state, { payload }: PayloadAction<string>) {
      state.sosFollowers = state.sosFollowers.filter(({ sosId }) => sosId !== payload);
    },
    setSosFollowerLastUpdatedAt(state, { payload }: PayloadAction<{ sosId: string; lastUpdatedAt: string }>) {
      for (const follower of [...state.sosFollowers, state.currentSosFollower]) {
        if (follower?.sosId === payload.sosId) follower.lastUpdatedAt = payload.lastUpdatedAt;
      }
    },
    clearCurrentSosFollower(state) {
      state.currentSosFollower = null;
    },

    initializeNoRideChatSessions(
      state,
      { payload }: PayloadAction<{ sosId: string; contactSessions: unknown }>,
    ) {
      state.noRideChatSessions[payload.sosId] = payload.contactSessions;
    },
    setNoRideChatAcknowledged(
      state,
      { payload }: PayloadAction<{ sosId: string; contactPersonId: string; timestamp: number }>,
    ) {
      const { sosId, contactPersonId, timestamp } = payload;
      const times = state.noRideChatAcknowledged[sosId] ?? {};
      state.noRideChatAcknowledged[sosId] = times;
      if (timestamp > (times[contactPersonId] ?? 0)) times[contactPersonId] = timestamp;
    },

    clearSession: {
      prepare: (kept: (keyof SessionState)[] = []) => ({ payload: kept }),
      reducer: (state, { payload }: PayloadAction<(keyof SessionState)[]>) =>
        resetBut(state as SessionState, [...keptByClearSession, ...payload]),
    },
  },
  extraReducers: builder => {
    builder
      .addCase(purge, state => resetBut(state as SessionState, keptByLogout))
      .addCase(rideSearchLifecycle.created, (state, { payload }) => {
        state.retrySearch = false;
        if (payload.seedPreferences) state.isPetRide = payload.seedPreferences.isPetRide;
      })
      .addCase(rideSearchLifecycle.resultsApplied, (state, { payload }) => {
        if (payload.fareProductType !== undefined) state.fareProductType = payload.fareProductType;
      })
      .addMatcher(
        isAnyOf(rideSearchLifecycle.walkApplied, rideSearchLifecycle.walkReverted),
        (state, { payload }) => {
          if (payload.searchedSource) {
            state.searchedSource = payload.searchedSource;
            state.shouldCacheRoute = false;
          }
          if (payload.searchedStops) state.searchedStops = payload.searchedStops;
        },
      );
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof sessionSlice> {}
}
addSlice(sessionSlice);

export const sessionActions = sessionSlice.actions;

alongWith(sessionSlice.actions.sourceLocationResolved, ({ payload }) =>
  setStringItem('USER_CITY_KEY', payload.city),
);
