import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { type AppState, addSlice } from '@/app/store/store';
import type { ShuttleBooking } from '../ticket/shuttle-booking';

/** After so many failed polls in a row the last answer no longer counts. */
const STALE_AFTER_FAILURES = 3;

interface Tracked {
  /** The trip that the answer is about. A moved booking has another one. */
  trip: string;
  response?: RouteServiceabilityResp;
  failures: number;
}

type OfTrip<More = object> = PayloadAction<{ journeyId: string; trip: string } & More>;

/** What the backend last told of each booked shuttle. The rest follows from it: see `trackShuttle`. */
const shuttleTrackingSlice = createSlice({
  name: 'shuttleTracking',
  initialState: { serviceabilityByJourney: {} as Record<string, Tracked | undefined> },
  reducers: {
    setShuttleServiceability(
      { serviceabilityByJourney },
      { payload: { journeyId, trip, response } }: OfTrip<{ response: RouteServiceabilityResp }>,
    ) {
      serviceabilityByJourney[journeyId] = { trip, response, failures: 0 };
    },
    shuttlePollFailed({ serviceabilityByJourney }, { payload: { journeyId, trip } }: OfTrip) {
      const before = serviceabilityByJourney[journeyId];
      if (before?.trip === trip) before.failures += 1;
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

export const { setShuttleServiceability, shuttlePollFailed } = shuttleTrackingSlice.actions;
/** @public Logging out clears them all today. */
export const { clearShuttleTracking } = shuttleTrackingSlice.actions;

export const tripOf = ({ routeCode, vehicleNumber, tripId = '' }: ShuttleBooking) =>
  [routeCode, vehicleNumber, tripId].join('/');

/** The last answer about the trip that is booked now. */
export function selectShuttleServiceability(state: AppState, journeyId: string, booking: ShuttleBooking) {
  const tracked = state.shuttleTracking.serviceabilityByJourney[journeyId];
  const counts = tracked?.trip === tripOf(booking) && tracked.failures < STALE_AFTER_FAILURES;
  return counts ? tracked.response : undefined;
}
