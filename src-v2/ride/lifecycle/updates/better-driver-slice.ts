import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { type AppState, addSlice } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

interface BetterDriverState {
  /** The booking for which a better driver was last asked, and when, by the server's clock. */
  search?: { bookingId: string; startedAt: number };
  /** The rider is still to be told that a better driver took over. */
  isSwapNew?: boolean;
}

/** Kept in the store, since the ride screen starts anew with the better driver's booking. */
const betterDriverSlice = createSlice({
  name: 'betterDriver',
  initialState: {} as BetterDriverState,
  reducers: {
    searchStarted: (_, { payload }: PayloadAction<BetterDriverState['search']>) => ({ search: payload }),
    swapped: () => ({ isSwapNew: true }),
    swapTold(state) {
      state.isSwapNew = false;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof betterDriverSlice> {}
}
addSlice(betterDriverSlice, { saved: { version: 1, fields: ['search'] } });

export const betterDriverActions = betterDriverSlice.actions;

/** The booking of the better driver who took this one's place. */
export const successorOf = (state: AppState, booking?: BookingAPIEntity) =>
  selectAppConfig(state).flowConfig.enableBetterDriverSearch ? booking?.supersededByBookingId : undefined;
