import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/** A leg of a booked journey. Each has a bus of its own. */
interface BookedLeg {
  journeyId: string;
  legOrder?: number;
}

interface BookedBus {
  /** `missed`: the bus left the stop before the rider checked in. `dismissed`: the rider is on the bus. */
  state?: 'missed' | 'dismissed';
  passedDestinationAt?: number;
}

type Buses = Partial<Record<string, Partial<Record<number, BookedBus>>>>;

function busOf(byJourney: Buses, { journeyId, legOrder = 0 }: BookedLeg) {
  byJourney[journeyId] ??= {};
  const buses = byJourney[journeyId];
  buses[legOrder] ??= {};
  return buses[legOrder];
}

/**
 * What is known of a journey's booked buses. It is saved, so that a trip still
 * ends by itself after a restart.
 */
const busMissedSlice = createSlice({
  name: 'busMissed',
  initialState: { byJourney: {} as Buses },
  reducers: {
    setBusMissed({ byJourney }, { payload }: PayloadAction<BookedLeg>) {
      busOf(byJourney, payload).state ??= 'missed';
    },
    dismissBusMissed({ byJourney }, { payload }: PayloadAction<BookedLeg>) {
      busOf(byJourney, payload).state = 'dismissed';
    },
    setPassedDestinationAt({ byJourney }, { payload }: PayloadAction<BookedLeg & { timestamp: number }>) {
      busOf(byJourney, payload).passedDestinationAt = payload.timestamp;
    },
    clearPassedDestinationAt({ byJourney }, { payload }: PayloadAction<BookedLeg>) {
      delete busOf(byJourney, payload).passedDestinationAt;
    },
    /** Without a leg, all buses of the journey are forgotten. */
    forgetBookedBus({ byJourney }, { payload: { journeyId, legOrder } }: PayloadAction<BookedLeg>) {
      if (legOrder === undefined) delete byJourney[journeyId];
      else delete byJourney[journeyId]?.[legOrder];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof busMissedSlice> {}
}
addSlice(busMissedSlice, { saved: { version: 2, fields: ['byJourney'] } });

export const {
  setBusMissed,
  dismissBusMissed,
  setPassedDestinationAt,
  clearPassedDestinationAt,
  forgetBookedBus,
} = busMissedSlice.actions;

const selectBookedBus = (state: Partial<AppState>, journeyId = '', legOrder = 0) =>
  state.busMissed?.byJourney[journeyId]?.[legOrder];
export const selectBusMissedState = (state: Partial<AppState>, journeyId?: string, legOrder?: number) =>
  selectBookedBus(state, journeyId, legOrder)?.state;
export const selectPassedDestinationAt = (state: Partial<AppState>, journeyId?: string, legOrder?: number) =>
  selectBookedBus(state, journeyId, legOrder)?.passedDestinationAt;
