import type { PayloadAction } from '@reduxjs/toolkit';
import { isWaitingForDriver } from '../driver-search';
import { type Pickup, pickupOf } from '../pickup';
import type { LocationObject } from '../places';
import { BottomSheetStage, SearchInput, SearchType } from '../session-enums';
import { defaultSession, type PositionFix, type SessionState } from '../session-state';
import type { TripAgain } from '../trip-wishes';
import { insertSearchedStop, writeSearchedStop } from './searched-stops';

type Place = LocationObject | null;

const keptHomeStages = ['rc_onPressExitBtn', 'gotoLookingForRides_journey', 'tab_home'];

const fixedCoordinates = ['latitude', 'longitude', 'accuracy', 'altitude', 'heading', 'speed'] as const;
const isSameFix = (a: PositionFix | null, b: PositionFix) =>
  !!a?.coords && !!b.coords && fixedCoordinates.every(name => a.coords?.[name] === b.coords?.[name]);

const whereRiderIs = (place: Place): Pickup => ({ searchedSource: place, pickupFollowsRider: true });

/** Stages in which nothing rests on the pickup yet. */
const openStages: readonly BottomSheetStage[] = [
  BottomSheetStage.Home,
  BottomSheetStage.Search,
  BottomSheetStage.UniversalSearch,
];

interface StartedSearch {
  stage: BottomSheetStage;
  /** Who starts it: the stage change is known under this name. */
  src: string;
  /** The fare product that is searched for; none for an ordinary ride. */
  product?: string | null;
  searchType?: SearchType;
}

/** An empty search: it starts at the rider's position and has no destination yet. */
export const emptySearch = (state: SessionState): Partial<SessionState> => ({
  ...(state.currentLocation ? whereRiderIs(state.currentLocation) : pickupOf(state)),
  searchedStops: [null],
  stopLocationsTextInput: [''],
  selectedStopIndex: 0,
  shouldCacheRoute: false,
  sourceSetUsingPin: false,
  confirmedPickup: null,
  skipConfirmPickup: false,
  isTransitEnabled: false,
  isPetRide: false,
  goBackToRental: false,
  pickupTime: null,
  dropTime: null,
  fareProductType: null,
  ambulanceServiceClicked: false,
  followersToKeep: [],
});

const placeStages: readonly BottomSheetStage[] = [
  BottomSheetStage.Home,
  BottomSheetStage.Search,
  BottomSheetStage.ConfirmPickup,
  BottomSheetStage.UniversalSearch,
  BottomSheetStage.IntercitySearchDetails,
];

/** How the search that is being put together changes, and the home sheet with it. */
export const searchReducers = {
  /** Whoever sets the pickup says whether it goes along with the rider. One that was chosen stays. */
  setSearchedSource: {
    prepare: (place: Place, followsRider = !place) => ({ payload: place, meta: { followsRider } }),
    reducer(state: SessionState, action: PayloadAction<Place, string, { followsRider: boolean }>) {
      state.searchedSource = action.payload;
      state.pickupFollowsRider = action.meta.followsRider;
    },
  },
  addSearchedStop(state: SessionState, { payload }: PayloadAction<Place>) {
    insertSearchedStop(state, payload);
  },
  updateSearchedStop(state: SessionState, { payload }: PayloadAction<{ index: number; location: Place }>) {
    const { length } = state.searchedStops;
    writeSearchedStop(state, payload.index, payload.location);
    // The stop that is being edited moves up with the others.
    if (state.searchedStops.length < length && state.selectedStopIndex > payload.index)
      state.selectedStopIndex--;
  },
  updateSelectedSearchedStop(state: SessionState, { payload }: PayloadAction<Place>) {
    state.shouldCacheRoute = false;
    if (state.selectedStopIndex >= 0) writeSearchedStop(state, state.selectedStopIndex, payload);
  },
  emptyAllSearchedStops(state: SessionState) {
    state.searchedStops = [];
    state.stopLocationsTextInput = [];
  },
  removeAllSearchedStops(state: SessionState) {
    state.searchedStops = [null];
    state.stopLocationsTextInput = [''];
    state.selectedStopIndex = 0;
  },
  reorderAllSearchedStops(state: SessionState, { payload }: PayloadAction<Place[]>) {
    state.searchedStops = payload;
    state.stopLocationsTextInput = payload.map(() => '');
  },
  updateStopLocationTextInput(
    state: SessionState,
    { payload }: PayloadAction<{ index: number; text: string }>,
  ) {
    state.stopLocationsTextInput[payload.index] = payload.text;
  },

  sourceLocationResolved(
    state: SessionState,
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
    if (isNewPlace) {
      state.currentLocation = location;
      state.lastKnownLocation = location;
    }
    Object.assign(state, serviceability, {
      operatingCity: city,
      ...whereRiderIs(state.currentLocation),
      // The pickup that the rider has confirmed was another one.
      sourceSetUsingPin: false,
      shouldCacheRoute: false,
    });
  },
  /** The rider has moved on, and the pickup stays where it is. */
  setCurrentLocation(state: SessionState, { payload }: PayloadAction<Place>) {
    state.currentLocation = payload;
  },
  /**
   * The rider may have gone anywhere since. A pickup that went along with them is
   * left open until they choose one.
   */
  riderPlaceForgotten(state: SessionState) {
    state.currentLocation = null;
    state.currentLocationCoords = null;
    if (openStages.includes(state.bottomSheetStage) && state.pickupFollowsRider) state.searchedSource = null;
  },
  setCurrentLocationCoords(state: SessionState, { payload }: PayloadAction<PositionFix>) {
    if (!isSameFix(state.currentLocationCoords, payload)) state.currentLocationCoords = payload;
  },

  /** Begins a search with nothing left of the one before. */
  searchStarted(state: SessionState, { payload }: PayloadAction<StartedSearch>) {
    const { stage, src, product = null, searchType = SearchType.TAXI } = payload;
    const { latitude, longitude } = state.currentLocationCoords?.coords ?? {};
    Object.assign(state, emptySearch(state), {
      activeInput: latitude && longitude ? SearchInput.Destination : SearchInput.Source,
      fareProductType: product,
      ambulanceServiceClicked: product === 'AMBULANCE',
      searchType,
      bottomSheetStage: stage,
      bottomSheetStageSrc: src,
    });
  },
  /** Puts a trip back that was searched for before. */
  tripPutBack(state: SessionState, { payload }: PayloadAction<TripAgain>) {
    const stopLocationsTextInput = payload.searchedStops.map(() => '');
    const searchType = SearchType.TAXI;
    // Whoever followed the ride whose trip this was still waits for the next driver.
    const { followersToKeep } = state;
    Object.assign(
      state,
      emptySearch(state),
      { stopLocationsTextInput, searchType, followersToKeep },
      payload,
    );
  },
  setBottomSheetStage(
    state: SessionState,
    { payload }: PayloadAction<{ stage: BottomSheetStage; src?: string }>,
  ) {
    const { stage, src } = payload;
    const current = state.bottomSheetStage;
    const isShortcutOpen =
      current === BottomSheetStage.ConfirmPickup && state.bottomSheetStageSrc === 'shortcut';
    if (src === 'flowStatusIdle' && isShortcutOpen) return;

    const leavesRideSearch = current === BottomSheetStage.LookingForRides && stage === BottomSheetStage.Home;
    if (leavesRideSearch && !keptHomeStages.includes(src ?? '')) state.recallFlowStatus = true;
    // A search that asks for public transport, too, finds rides for now only. Back at the places, the rider
    // can choose a time again; the next search reads their preference anew.
    if (!placeStages.includes(current) && placeStages.includes(stage)) state.isTransitEnabled = false;
    if (stage !== BottomSheetStage.IntercitySearchDetails) state.tripOutOfTown = null;
    state.bottomSheetStage = stage;
    state.bottomSheetStageSrc = src;
    state.isSearchRunning = isWaitingForDriver(stage);
  },

  clearPickupTime(state: SessionState) {
    state.pickupTime = null;
  },
  clearScheduledTripTimes(state: SessionState) {
    state.pickupTime = null;
    state.dropTime = null;
  },
  /** Seconds, and metres. */
  setRentalPackage(state: SessionState, { payload }: PayloadAction<{ duration: number; distance: number }>) {
    state.rentalDuration = payload.duration;
    state.rentalDistance = payload.distance;
  },
  clearRentalState(state: SessionState) {
    const { rentalDuration, rentalDistance, goBackToRental } = defaultSession;
    Object.assign(state, { rentalDuration, rentalDistance, goBackToRental, fareProductType: null });
  },
};
