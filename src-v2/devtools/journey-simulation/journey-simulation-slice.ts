/*
 * Holds the choices of the journey simulation: a mode, then a line, then a stop. Each earlier
 * choice drops the later ones, so a stop never outlives the line it was picked from. Progress
 * isn't kept as a number but written into the route, as a status on each of its locations.
 * Choosing a line or starting over also deletes the stored simulated position.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { LatLong } from '@/app/session/places';
import { onAction } from '@/app/store/device-writes';
import { type AppState, addSlice } from '@/app/store/store';
import { leaveJourney } from './simulated-position';

export type TransportMode = 'METRO' | 'BUS' | 'SUBURBAN_TRAIN';
type MockLocationType = 'STATION' | 'TRACK' | 'OTHER';
type JourneyStatus = 'COMPLETED' | 'CURRENT' | 'UPCOMING';

export interface MockLocation {
  name: string;
  type: MockLocationType;
  /**
   * Missing on routes as they are loaded; choosing a route fills it in.
   */
  status?: JourneyStatus;
  coordinates: LatLong;
}

export interface MockRoute {
  mode: TransportMode;
  name: string;
  source: MockLocation;
  destination: MockLocation;
  locations: MockLocation[];
  /** Minutes. */
  estimatedTime: number;
}

interface JourneySimulationState {
  selectedMode: TransportMode | null;
  selectedRoute: MockRoute | null;
  selectedStation: MockLocation | null;
  currentStationName: string | null;
}

const initialState: JourneySimulationState = {
  selectedMode: null,
  selectedRoute: null,
  selectedStation: null,
  currentStationName: null,
};

/**
 * With current at 2, places 0 and 1 are COMPLETED, 2 is CURRENT and 3 is UPCOMING.
 */
function statusAt(place: number, current: number): JourneyStatus {
  if (place === current) return 'CURRENT';
  return place < current ? 'COMPLETED' : 'UPCOMING';
}

/** The source stands before the first location, at -1. */
const progressedTo = (route: MockRoute, current: number): MockRoute => ({
  ...route,
  source: { ...route.source, status: statusAt(-1, current) },
  locations: route.locations.map((location, place) => ({ ...location, status: statusAt(place, current) })),
  destination: { ...route.destination, status: current >= route.locations.length ? 'CURRENT' : 'UPCOMING' },
});

const journeySimulationSlice = createSlice({
  name: 'journeySimulation',
  initialState,
  reducers: {
    setSelectedMode: (_, { payload: selectedMode }: PayloadAction<TransportMode>) => ({
      ...initialState,
      selectedMode,
    }),
    // Starting at -1 makes the source CURRENT and all locations UPCOMING. The mode is carried
    // over, while a stop chosen earlier is cleared.
    setSelectedRoute: ({ selectedMode }, { payload }: PayloadAction<MockRoute>) => ({
      ...initialState,
      selectedMode,
      selectedRoute: progressedTo(payload, -1),
    }),
    setSelectedStation(
      state,
      { payload: { station, stationIndex } }: PayloadAction<{ station: MockLocation; stationIndex: number }>,
    ) {
      // Without a route `&&=` leaves null in place. On a route of five locations, index 1 makes
      // the source and location 0 COMPLETED, location 1 CURRENT and the rest UPCOMING.
      state.selectedRoute &&= progressedTo(state.selectedRoute, stationIndex);
      state.selectedStation = station;
      state.currentStationName = station.name;
    },
    resetJourneyState: () => initialState,
  },
});

/**
 * Adds the slice to the type of the app's state, without which the selectors below wouldn't
 * compile.
 */
declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof journeySimulationSlice> {}
}
addSlice(journeySimulationSlice);

export const { setSelectedMode, setSelectedRoute, setSelectedStation, resetJourneyState } =
  journeySimulationSlice.actions;
// Deleting from storage is a side effect, which a reducer mustn't have, so it is tied to the
// actions from outside.
onAction(setSelectedRoute, leaveJourney);
onAction(resetJourneyState, leaveJourney);

const selectJourneySimulation = (state: AppState) => state.journeySimulation;
export const selectSelectedMode = (state: AppState) => selectJourneySimulation(state).selectedMode;
export const selectSelectedRoute = (state: AppState) => selectJourneySimulation(state).selectedRoute;
export const selectCurrentStationName = (state: AppState) =>
  selectJourneySimulation(state).currentStationName;
