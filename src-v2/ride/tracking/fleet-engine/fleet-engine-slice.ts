/*
 * Keeps the latest vehicle and route record of each ride in the Redux store, keyed by ride id. The
 * slice adds itself to the store when this module loads, and the module declaration makes its
 * state visible to the typed selectors. Listeners write whole records, selectors read them back
 * without looking at their age, and a reader that needs a current one passes the result through
 * `ifFresh`.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import type { FleetEngineEvents } from '@/platform/fleet-engine/consumer-sdk';

type FleetEngineVehicle = FleetEngineEvents['FleetEngineVehicle'] & { receivedAtMs: number };
export type FleetEngineRoute = FleetEngineEvents['FleetEngineRoute'] & { receivedAtMs: number };

type Trips = Record<string, { vehicle?: FleetEngineVehicle; route?: FleetEngineRoute } | undefined>;
type ForRide<Payload> = PayloadAction<{ id: string; payload: Payload }>;

/** The last that Fleet Engine told of each ride. */
const fleetEngineTripSlice = createSlice({
  name: 'fleetEngineTrip',
  initialState: {} as Trips,
  reducers: {
    // Spreading `trips[id]` keeps the ride's route when only the vehicle is new. For a ride's
    // first record it is undefined, which spreads to nothing.
    setFleetEngineVehicle: (trips, { payload: { id, payload } }: ForRide<FleetEngineVehicle>) => ({
      ...trips,
      [id]: { ...trips[id], vehicle: payload },
    }),
    setFleetEngineRoute: (trips, { payload: { id, payload } }: ForRide<FleetEngineRoute>) => ({
      ...trips,
      [id]: { ...trips[id], route: payload },
    }),
    clearFleetEngineTrip(trips, { payload: id }: PayloadAction<string>) {
      delete trips[id];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof fleetEngineTripSlice> {}
}
addSlice(fleetEngineTripSlice);

export const { setFleetEngineVehicle, setFleetEngineRoute, clearFleetEngineTrip } =
  fleetEngineTripSlice.actions;

export const selectFleetEngineVehicleWithId = (state: AppState, rideId = '') =>
  state.fleetEngineTrip[rideId]?.vehicle;
export const selectFleetEngineRouteWithId = (state: AppState, rideId = '') =>
  state.fleetEngineTrip[rideId]?.route;

/**
 * Age counts from `updateTimeMs`, not from `receivedAtMs`, and the limit is inclusive: a record
 * 10,000 ms old still passes, one of 10,001 ms gives undefined.
 */
const FRESH_MS = 10_000;

/** The record, unless it is too old to place the car or colour a road. */
export const ifFresh = <Told extends { updateTimeMs: number }>(told?: Told) =>
  told && serverNow() - told.updateTimeMs <= FRESH_MS ? told : undefined;
