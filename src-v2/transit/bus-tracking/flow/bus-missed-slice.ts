import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

type OfJourney<More = object> = PayloadAction<{ journeyId: string } & More>;

interface BookedBus {
  /** `missed`: the bus left the stop before the rider checked in. `dismissed`: the rider is on the bus. */
  state?: 'missed' | 'dismissed';
  passedDestinationAt?: number;
}

/** What is known of each journey's booked bus. It is saved, so that a trip still ends by itself after a restart. */
const busMissedSlice = createSlice({
  name: 'busMissed',
  initialState: { byJourney: {} as Record<string, BookedBus | undefined> },
  reducers: {
    setBusMissed({ byJourney }, { payload: { journeyId } }: OfJourney) {
      byJourney[journeyId] = { state: 'missed', ...byJourney[journeyId] };
    },
    dismissBusMissed({ byJourney }, { payload: { journeyId } }: OfJourney) {
      byJourney[journeyId] = { ...byJourney[journeyId], state: 'dismissed' };
    },
    setPassedDestinationAt(
      { byJourney },
      { payload: { journeyId, timestamp } }: OfJourney<{ timestamp: number }>,
    ) {
      byJourney[journeyId] = { ...byJourney[journeyId], passedDestinationAt: timestamp };
    },
    clearPassedDestinationAt({ byJourney }, { payload: { journeyId } }: OfJourney) {
      delete byJourney[journeyId]?.passedDestinationAt;
    },
    forgetBookedBus({ byJourney }, { payload: { journeyId } }: OfJourney) {
      delete byJourney[journeyId];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof busMissedSlice> {}
}
addSlice(busMissedSlice, { saved: { version: 1, fields: ['byJourney'] } });

export const {
  setBusMissed,
  dismissBusMissed,
  setPassedDestinationAt,
  clearPassedDestinationAt,
  forgetBookedBus,
} = busMissedSlice.actions;

export const selectBusMissedState = (state: Partial<AppState>, journeyId = '') =>
  state.busMissed?.byJourney[journeyId]?.state;
export const selectPassedDestinationAt = (state: Partial<AppState>, journeyId = '') =>
  state.busMissed?.byJourney[journeyId]?.passedDestinationAt;
