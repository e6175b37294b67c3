import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { type AppState, addSlice } from '@/app/store/store';
import type { ShuttleBooking } from '../ticket/shuttle-booking';
import { findBookedShuttle } from './track-shuttle';

interface Tracked {
  /** The trip that the answer is about. A moved booking has another one. */
  trip: string;
  response: RouteServiceabilityResp;
}

/** What the backend last told of each booked shuttle. The rest follows from it: see `trackShuttle`. */
const shuttleTrackingSlice = createSlice({
  name: 'shuttleTracking',
  initialState: { serviceabilityByJourney: {} as Record<string, Tracked | undefined> },
  reducers: {
    setShuttleServiceability(
      { serviceabilityByJourney },
      { payload: { journeyId, ...tracked } }: PayloadAction<Tracked & { journeyId: string }>,
    ) {
      serviceabilityByJourney[journeyId] = tracked;
    },
    clearShuttleTracking({ serviceabilityByJourney }, { payload }: PayloadAction<{ journeyId: string }>) {
      delete serviceabilityByJourney[payload.journeyId];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof shuttleTrackingSlice> {}
}
addSlice(shuttleTrackingSlice);

export const { setShuttleServiceability, clearShuttleTracking } = shuttleTrackingSlice.actions;

export const tripOf = ({ routeCode, vehicleNumber, tripId = '' }: ShuttleBooking) =>
  [routeCode, vehicleNumber, tripId].join('/');

/** The last answer about the trip that is booked now. */
export function selectShuttleServiceability(state: AppState, journeyId: string, booking: ShuttleBooking) {
  const tracked = state.shuttleTracking.serviceabilityByJourney[journeyId];
  return tracked?.trip === tripOf(booking) ? tracked.response : undefined;
}

/** The booked shuttle, while it drives. */
export const selectShuttleLiveVehicle = (state: AppState, journeyId: string, booking: ShuttleBooking) =>
  findBookedShuttle(selectShuttleServiceability(state, journeyId, booking), booking).live;
