import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import type { RestrictionType } from '../gate/restriction-content';

/**
 * "card": the sheet is raised, and the map is a band above it. "header": it is lowered, and the map is open.
 */
export type MapMode = 'card' | 'header';

/** What the tutorial points at, in points of the screen. */
export interface Spotlight {
  target: { x: number; y: number; width: number; height: number };
  bounds: { width: number; height: number };
}

interface DruskHomeState {
  mapMode: MapMode;
  /** The stops within the circle of nearby buses have pins. */
  showBusStops: boolean;
  restrictionType: RestrictionType | null;
  nearbyBusesTutorialSpotlight?: Spotlight;
  /** The number of buses nearby is out of date. */
  busCountStale: boolean;
  /** Buses are asked for because the rider moved the map. */
  nearbyFetchingAfterMapMove: boolean;
  busRetryPending: boolean;
}

const initialState: DruskHomeState = {
  mapMode: 'card',
  showBusStops: false,
  restrictionType: null,
  busCountStale: false,
  nearbyFetchingAfterMapMove: false,
  busRetryPending: false,
};

/** The home for public transport. Nothing of it outlives a restart. */
const druskHomeSlice = createSlice({
  name: 'druskHome',
  initialState,
  reducers: {
    setDruskHomeMapMode(state, { payload }: PayloadAction<MapMode>) {
      state.mapMode = payload;
      // The tutorial points at a place in the raised sheet.
      if (payload === 'header') delete state.nearbyBusesTutorialSpotlight;
    },
    toggleDruskHomeShowBusStops(state) {
      state.showBusStops = !state.showBusStops;
    },
    setDruskHomeRestrictionType(state, { payload }: PayloadAction<RestrictionType | null>) {
      state.restrictionType = payload;
    },
    showNearbyBusesTutorial(state, { payload }: PayloadAction<Spotlight>) {
      state.nearbyBusesTutorialSpotlight = payload;
    },
    dismissNearbyBusesTutorial(state) {
      delete state.nearbyBusesTutorialSpotlight;
    },
    setDruskHomeBusCountStale(state, { payload }: PayloadAction<boolean>) {
      state.busCountStale = payload;
    },
    setDruskHomeNearbyFetchingAfterMapMove(state, { payload }: PayloadAction<boolean>) {
      state.nearbyFetchingAfterMapMove = payload;
    },
    retryDruskHomeBusCount(state) {
      state.busRetryPending = true;
    },
    settleDruskHomeBusRetry(state) {
      state.busRetryPending = false;
    },
    resetDruskHome: () => initialState,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof druskHomeSlice> {}
}
addSlice(druskHomeSlice);

export const {
  setDruskHomeMapMode,
  toggleDruskHomeShowBusStops,
  setDruskHomeRestrictionType,
  showNearbyBusesTutorial,
  dismissNearbyBusesTutorial,
  setDruskHomeBusCountStale,
  setDruskHomeNearbyFetchingAfterMapMove,
  retryDruskHomeBusCount,
  settleDruskHomeBusRetry,
} = druskHomeSlice.actions;
/** @public Logging out resets it today. */
export const { resetDruskHome } = druskHomeSlice.actions;

export const selectDruskHomeMapMode = ({ druskHome }: AppState) => druskHome.mapMode;
export const selectDruskHomeShowBusStops = ({ druskHome }: AppState) => druskHome.showBusStops;
export const selectDruskHomeRestrictionType = ({ druskHome }: AppState) => druskHome.restrictionType;
export const selectNearbyBusesTutorialSpotlight = ({ druskHome }: AppState) =>
  druskHome.nearbyBusesTutorialSpotlight;
/** @public The tutorial reads what it points at today. */
export const selectIsNearbyBusesTutorialShowing = ({ druskHome }: AppState) =>
  !!druskHome.nearbyBusesTutorialSpotlight;
export const selectDruskHomeBusCountStale = ({ druskHome }: AppState) => druskHome.busCountStale;
export const selectDruskHomeNearbyFetchingAfterMapMove = ({ druskHome }: AppState) =>
  druskHome.nearbyFetchingAfterMapMove;
export const selectDruskHomeBusRetryPending = ({ druskHome }: AppState) => druskHome.busRetryPending;
