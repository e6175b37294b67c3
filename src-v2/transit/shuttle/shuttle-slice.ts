import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { fieldSetters } from '@/app/store/field-setters';
import { type AppState, addSlice, store } from '@/app/store/store';

export type ShuttleField = 'source' | 'destination';

/** The shuttle ride that the rider is putting together. */
export interface ShuttleBookingState {
  /**
   * Where the rider sets out, and the stop that serves it. Only the place is known where no stop is in reach.
   */
  source?: LocationObject;
  sourceStop?: TransportStation;
  destination?: LocationObject;
  destinationStop?: TransportStation;
  /** The field that the rider wants to fill. Without it, the first empty one is active. */
  activeField?: ShuttleField;
  /** What the rider types. A field shows its place until it is edited. */
  sourceQuery: string;
  destinationQuery: string;
  sourceEdited: boolean;
  destinationEdited: boolean;
  /** The places that the rider has chosen for shuttle rides on this device, the newest first. */
  recents: readonly LocationObject[];
  tripEntrySource: 'search' | 'reschedule';
  /** The journey that moves to another trip. */
  rescheduleJourneyId?: string;
  /** What the rider was putting together before that, for when it is over. */
  setAside?: ShuttleBookingState;
}

const nothingTyped = { sourceQuery: '', destinationQuery: '', sourceEdited: false, destinationEdited: false };

const initialState: ShuttleBookingState = { ...nothingTyped, recents: [], tripEntrySource: 'search' };

type BookedRide = Required<Pick<ShuttleBookingState, 'sourceStop' | 'destinationStop'>> & {
  journeyId: string;
};

const shuttleSlice = createSlice({
  name: 'shuttle',
  initialState,
  reducers: {
    ...fieldSetters<ShuttleBookingState>()({
      setShuttleSource: 'source',
      setShuttleSourceStop: 'sourceStop',
      setShuttleDestination: 'destination',
      setShuttleDestinationStop: 'destinationStop',
      setShuttleActiveField: 'activeField',
      setShuttleSourceQuery: 'sourceQuery',
      setShuttleDestinationQuery: 'destinationQuery',
      setShuttleSourceEdited: 'sourceEdited',
      setShuttleDestinationEdited: 'destinationEdited',
      setShuttleRecents: 'recents',
      setShuttleTripEntrySource: 'tripEntrySource',
    }),
    /** Offers the trips between a booked ride's stops for another time. */
    startShuttleReschedule(state, { payload }: PayloadAction<BookedRide>): ShuttleBookingState {
      const { journeyId: rescheduleJourneyId, ...stops } = payload;
      const setAside = state.setAside ?? state;
      return { ...initialState, ...stops, rescheduleJourneyId, tripEntrySource: 'reschedule', setAside };
    },
    /** The rider goes on with what they were putting together before the reschedule. */
    takeUpShuttleSetAside: state => state.setAside ?? state,
    /** The fields show their places again. */
    resetShuttleSearch: state => ({ ...state, ...nothingTyped }),
    resetShuttleBooking: () => initialState,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof shuttleSlice> {}
}
addSlice(shuttleSlice);

export const shuttleActions = shuttleSlice.actions;

export const selectShuttleBooking = (state: AppState) => state.shuttle;

export const selectShuttleActiveField = ({ shuttle }: AppState): ShuttleField =>
  shuttle.activeField ?? (shuttle.source ? 'destination' : 'source');

/** The booking as it is now, for timers and answers that come late. */
export const getShuttleBookingState = () => selectShuttleBooking(store.getState());
