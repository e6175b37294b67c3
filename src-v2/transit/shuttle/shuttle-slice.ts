import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { type AppState, addSlice, store } from '@/app/store/store';

export type ShuttleField = 'source' | 'destination';

/** The shuttle ride that the rider is putting together. */
interface ShuttleBookingState {
  /** Where the rider sets out, and the stop that serves it. Only the place is known where no stop is in reach. */
  source?: LocationObject;
  sourceStop?: TransportStation;
  destination?: LocationObject;
  destinationStop?: TransportStation;
  /** What the rider has asked to fill. Without it, the first place that is missing is next. */
  activeField?: ShuttleField;
  tripEntrySource: 'search' | 'reschedule';
  /** The journey that moves to another trip. */
  rescheduleJourneyId?: string;
}

interface Stops {
  sourceStop: TransportStation;
  destinationStop: TransportStation;
}

const initialState: ShuttleBookingState = { tripEntrySource: 'search' };

const shuttleSlice = createSlice({
  name: 'shuttle',
  initialState,
  reducers: {
    setShuttleSource(state, { payload }: PayloadAction<{ place: LocationObject; stop?: TransportStation }>) {
      state.source = payload.place;
      state.sourceStop = payload.stop;
    },
    setShuttleDestination(
      state,
      { payload }: PayloadAction<{ place: LocationObject; stop?: TransportStation }>,
    ) {
      state.destination = payload.place;
      state.destinationStop = payload.stop;
    },
    setShuttleActiveField(state, { payload }: PayloadAction<ShuttleField | undefined>) {
      state.activeField = payload;
    },
    /** Offers the trips between a booked ride's stops for another time. */
    startShuttleReschedule(
      _,
      { payload }: PayloadAction<Stops & { journeyId: string }>,
    ): ShuttleBookingState {
      const { journeyId, sourceStop, destinationStop } = payload;
      return {
        tripEntrySource: 'reschedule',
        rescheduleJourneyId: journeyId,
        sourceStop,
        destinationStop,
      };
    },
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
