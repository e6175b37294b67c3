/*
 * Holds the app-wide session state as one slice: the trip being put together, the toast, ride
 * checks, safety and what came from outside. Most setters come from a table or from shared reducer
 * groups, and the ones written out here have to do more than store one value. Actions from other
 * modules, about rides, searches and the rider, change the same state through `extraReducers`. How
 * long a field lives and whether it is saved is read from its entry in `sessionFields`. Loading
 * the module has effects in a fixed order: the slice is registered, then the state is read back
 * from the store and the stage dispatched again.
 */
import { createSlice, isAnyOf, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { newId } from '@/platform/ids/new-id';
import { userActions } from '../rider/user-slice';
import { setStringItem } from '../storage/storage';
import { onAction } from '../store/device-writes';
import { fieldSetters } from '../store/field-setters';
import { addRule, addSlice, dispatch, store } from '../store/store';
import { clearAllUserData } from './clear-all-user-data';
import { driverSearch, isWaitingForDriver } from './driver-search';
import { fieldsWith, pick } from './field-lives';
import { holdTrip } from './held-trip';
import { pickupOf } from './pickup';
import type { LatLngV2 } from './places';
import { safetyReducers } from './reducers/safety-reducers';
import { savedSessionChecks } from './reducers/saved-checks';
import { emptySearch, searchReducers } from './reducers/search-reducers';
import { rideOpened } from './ride-opened';
import { rideSearchLifecycle } from './ride-search-lifecycle';
import { BottomSheetStage, RideChecksType } from './session-enums';
import { defaultSession, type SessionState, sessionFields } from './session-state';
import { defaultToastProps, type ToastProps } from './toast-props';

const keptByLogout = fieldsWith(sessionFields, field => field.until === 'forGood');
/**
 * Excludes by one value, so a field with any other lifetime survives the end of a search.
 */
const keptBySearches = fieldsWith(sessionFields, field => field.until !== 'nextSearch');
const saved = fieldsWith(sessionFields, field => field.saving !== undefined);
/**
 * A subset of `saved`, since a vital field also has its `saving` set.
 */
const vital = fieldsWith(sessionFields, field => field.saving === 'vital');

/** What is left when a search is given up. The next one begins at the same place. */
const withoutSearch = (state: SessionState, kept: readonly (keyof SessionState)[] = []): SessionState => ({
  ...defaultSession,
  ...pick(state, [...keptBySearches, ...kept]),
  ...pickupOf(state),
});

export const sessionSlice = createSlice({
  name: 'session',
  initialState: defaultSession,
  reducers: {
    // Null clears the position. Otherwise the two coordinates are copied and stamped with the
    // present time, which `selectValidBusOtpLastClickLocation` compares with its limit: a press
    // 299 seconds ago still counts, one 301 seconds ago gives null.
    setBusOtpLastClickLocation(state, { payload }: PayloadAction<LatLngV2 | null>) {
      state.busOtpLastClickLocation = payload && {
        latitude: payload.latitude,
        longitude: payload.longitude,
        atMs: Date.now(),
      };
    },
    ...fieldSetters<SessionState>()({
      setActiveInput: 'activeInput',
      setAppName: 'appName',
      setAppState: 'appState',
      setBookingCancellationReason: 'bookingCancellationReason',
      setChooseRideGoBackStage: 'chooseRideGoBackStage',
      setConfirmedPickup: 'confirmedPickup',
      setConfirmedPickupRawCoords: 'confirmedPickupRawCoords',
      setCrisSDKToken: 'crisSDKToken',
      setCurrentEmergencyContact: 'currentEmergencyContact',
      setCurrentTab: 'currentTab',
      setDeepLinkUrl: 'deepLinkUrl',
      setDropTime: 'dropTime',
      setFareProductType: 'fareProductType',
      setFindAnotherDriver: 'findAnotherDriver',
      setFollowedBookingId: 'followedBookingId',
      setFollowersToKeep: 'followersToKeep',
      setGoBackToRental: 'goBackToRental',
      setGreetedUser: 'greetedUser',
      setHasMissedNews: 'hasMissedNews',
      setHasOffers: 'hasOffers',
      setHasRequestedForeGps: 'hasRequestedForeGps',
      setHasRequestedLocationPermission: 'hasRequestedLocationPermission',
      setHideLoader: 'hideLoader',
      setIsCurrentLocationServiceable: 'isCurrentLocationServiceable',
      setIsMetroServiceable: 'isMetroServiceable',
      setIsOnJourney: 'isOnJourney',
      setIsPetRide: 'isPetRide',
      setIsPickup: 'isPickup',
      setIsServiceable: 'isServiceable',
      setIsSubwayServiceable: 'isSubwayServiceable',
      setIsTransitEnabled: 'isTransitEnabled',
      setLiveJourneyId: 'liveJourneyId',
      setLiveSharingEmergencyContacts: 'liveSharingEmergencyContacts',
      setLocationFromIntent: 'locationFromIntent',
      setNetworkState: 'networkState',
      setOnRecenter: 'onRecenter',
      setOnboardingSession: 'isOnboardingSession',
      setOperatingCity: 'operatingCity',
      setOtaPendingDownloadVersion: 'otaPendingDownloadVersion',
      setOtaReloadPromptShown: 'otaReloadPromptShown',
      setPaymentRetryAfterFailureCounter: 'paymentRetryAfterFailureCounter',
      setPaymentSdkActive: 'paymentSdkActive',
      setPaymentSetAside: 'isPaymentSetAside',
      setPendingTappedNotification: 'pendingTappedNotification',
      setPickupTime: 'pickupTime',
      setPtRestrictedHours: 'ptRestrictedHours',
      setRecallFlowStatus: 'recallFlowStatus',
      setRedbusWebviewUrl: 'redbusWebviewUrl',
      setRetrySearch: 'retrySearch',
      setHasSafetyBannerShown: 'hasSafetyBannerShown',
      setHasSafetyIntroModalShown: 'hasSafetyIntroModalShown',
      setRideDuration: 'rideDuration',
      setScreenReaderEnabled: 'screenReaderEnabled',
      setSearchFailed: 'searchFailed',
      setSearchType: 'searchType',
      setSearchWarning: 'searchWarning',
      setSelectedSearchedStopIndex: 'selectedStopIndex',
      setShouldOpenChatFromNotification: 'shouldOpenChatFromNotification',
      setShouldOpenDriverChatFromNotification: 'shouldOpenDriverChatFromNotification',
      setShowReviewModal: 'showReviewModal',
      setSkipConfirmPickup: 'skipConfirmPickup',
      setSourceSetUsingPin: 'sourceSetUsingPin',
      setSubwayPopUpState: 'subWayPopUpState',
      setSystemError: 'systemError',
      setTripOutOfTown: 'tripOutOfTown',
      setUserHasSetLanguage: 'userHasSetLanguage',
      setUserLanguage: 'userLanguage',
      setUserLocationOnDriverReaching: 'userLocationOnDriverReaching',
      setUtmParams: 'utmParams',
      updateSuggestedBusDataCumulative: 'suggestedBusDataCumulative',

      // Kept for callers to come.
      setAmbulanceServiceClicked: 'ambulanceServiceClicked',
      setOffersGreetingLottieUrl: 'offersGreetingLottieUrl',
      setRefetchJourneys: 'refetchJourneys',
      setRidePackages: 'rentalIntercityPackages',
    }),

    /** A rider has signed in. */
    startSession: {
      // The id is made here and not in the reducer, which must give the same result each time for
      // the same action.
      prepare: (_personId?: string | null) => ({ payload: newId() }),
      reducer(state, { payload }: PayloadAction<string>) {
        state.sessionId = payload;
      },
    },

    setRideCheckType: {
      // Both fields are written on each call. Leaving out the booking therefore also wipes the id
      // of an earlier check, so that a new check can't be taken for one about the old ride.
      prepare: (check: RideChecksType, bookingId: string | null = null) => ({
        payload: { rideChecksType: check, rideCheckBookingId: bookingId },
      }),
      // `void` drops what `Object.assign` gives back, so the reducer returns nothing and the
      // changed draft becomes the next state.
      reducer: (
        state,
        { payload }: PayloadAction<Pick<SessionState, 'rideChecksType' | 'rideCheckBookingId'>>,
      ) => void Object.assign(state, payload),
    },

    /** The greeting that was put on the device, and where it came from. */
    setWelcomeLottie(state, { payload }: PayloadAction<{ sourceUrl: string; localPath: string }>) {
      // Path and source change in one action, so a stored path is never paired with another
      // greeting's URL.
      state.welcomeLottieSourceUrl = payload.sourceUrl;
      state.welcomeLottieLocalPath = payload.localPath;
    },

    setToastProps(state, { payload }: PayloadAction<ToastProps>) {
      // Frozen on top, so that the store doesn't freeze the elements inside, which React still writes to.
      state.toastProps = Object.freeze({ ...payload });
    },
    // Changes the flag alone and leaves the toast's other props in place. The frozen object isn't
    // written to: Immer puts a changed copy in its place.
    setToastVisible(state, { payload }: PayloadAction<boolean>) {
      state.toastProps.visible = payload;
    },
    resetToastProps(state) {
      state.toastProps = defaultToastProps;
    },

    ...searchReducers,
    ...safetyReducers,

    clearSession: {
      // Names fields to carry over besides those that outlive a search:
      // `clearSession(['retrySearch'])` keeps `retrySearch` as it is, and an empty call adds none.
      prepare: (kept: (keyof SessionState)[] = []) => ({ payload: kept }),
      // Returns a whole new state instead of changing the draft. Immer allows one or the other, so
      // don't also assign to `state` here.
      reducer: (state, { payload }: PayloadAction<(keyof SessionState)[]>) =>
        withoutSearch(state as SessionState, payload),
    },
  },
  // `isSearchRunning` is declared to last until logout, so `withoutSearch` carries it over, and
  // clearing the user's data has to switch it off by hand. Cases must stay ahead of `addMatcher`,
  // or Redux Toolkit throws.
  extraReducers: builder => {
    builder
      .addCase(clearAllUserData, state => ({
        ...withoutSearch(state as SessionState),
        isSearchRunning: false,
      }))
      .addCase(rideOpened, (state, { payload }) => {
        state.recallFlowStatus = false;
        // A ride that didn't come from a search on this phone leaves the trip being put together
        // alone.
        if (!payload.searchedWith) return;
        // Later arguments win, so the stage and the flag given here hold whatever `emptySearch`
        // returns for them.
        Object.assign(state, emptySearch(state as SessionState), {
          isSearchRunning: false,
          bottomSheetStage: BottomSheetStage.Home,
          bottomSheetStageSrc: 'ride_opened',
        });
      })
      .addCase(driverSearch.asked, state => {
        state.isSearchRunning = true;
      })
      .addCase(driverSearch.answered, state => {
        // `&&=` can only turn the flag off. After asked, ended and a late answer it goes true,
        // false, false, so an answer can't revive a search that is over.
        state.isSearchRunning &&= isWaitingForDriver(state.bottomSheetStage);
      })
      .addCase(driverSearch.ended, state => {
        state.isSearchRunning = false;
      })
      .addCase(userActions.removeActiveBookingId, (state, { payload }) => {
        // The next ride must neither be asked about nor cancelled for what was the matter with this one.
        if ((state.rideCheckBookingId ?? payload.payload) !== payload.payload) return;
        // Reached when the check is about the removed booking or names none. With a check on B2,
        // removing B1 changes nothing.
        state.rideChecksType = RideChecksType.None;
        state.rideCheckBookingId = null;
      })
      .addCase(userActions.replaceActiveBookingId, (state, { payload }) => {
        // Ids that point to the old booking move to the new one, and others stay. With A replaced
        // by B, a check on A becomes one on B, while a check without a booking stays without.
        const { from, to } = payload.payload;
        // The other driver has come, whom the rider may have asked for.
        state.findAnotherDriver = false;
        if (state.rideCheckBookingId === from) state.rideCheckBookingId = to;
        if (state.followedBookingId === from) state.followedBookingId = to;
      })
      .addCase(rideSearchLifecycle.created, (state, { payload }) => {
        state.retrySearch = false;
        // Without seed preferences the rider's earlier choice stands, whereas a seed of false
        // switches it off.
        if (payload.seedPreferences) state.isPetRide = payload.seedPreferences.isPetRide;
      })
      .addCase(rideSearchLifecycle.resultsApplied, (state, { payload }) => {
        // Undefined means the results say nothing about the product, so the old one stays. Null is
        // a value and clears it.
        if (payload.fareProductType !== undefined) state.fareProductType = payload.fareProductType;
      })
      .addMatcher(
        isAnyOf(rideSearchLifecycle.walkApplied, rideSearchLifecycle.walkReverted),
        (state, { payload }) => {
          // Applying and reverting share this path, as either payload carries the pickup to be
          // set. `pickupOf` takes the source together with `pickupFollowsRider`, which must not
          // drift apart. A payload without a source leaves both untouched.
          if (payload.searchedSource) Object.assign(state, pickupOf(payload), { shouldCacheRoute: false });
          if (payload.searchedStops) state.searchedStops = payload.searchedStops;
        },
      );
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof sessionSlice> {}
}
// Must run before `store.getState().session` is read below. The field lists are derived from
// `sessionFields`, so a new field joins them by its declaration alone.
addSlice(sessionSlice, {
  saved: {
    version: 1,
    fields: saved,
    atOnce: [...vital, 'bottomSheetStage', 'liveJourneyId'],
    checks: savedSessionChecks,
  },
  keptByLogout,
  vital,
});

addRule(holdTrip);

export const sessionActions = sessionSlice.actions;

// After a restart, the stage tells whether a driver is looked for: a request from
// before has arrived, or never will.
const { bottomSheetStage: stage, bottomSheetStageSrc: src } = store.getState().session;
// Stage and source go back in just as they were read. `isSearchRunning` is declared without
// saving, so no restored value could answer for it.
dispatch(sessionActions.setBottomSheetStage({ stage, src }));

// Writing to the device is a side effect, so it happens in a listener and not in the reducer.
onAction(sessionSlice.actions.sourceLocationResolved, ({ payload }) =>
  setStringItem('USER_CITY_KEY', payload.city),
);
