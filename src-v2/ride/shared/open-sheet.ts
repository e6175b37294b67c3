import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, addSlice, dispatch } from '@/app/store/store';

/** The sheets that open over the ride screen. */
export type RideSheetName =
  | 'chat'
  | 'details'
  | 'tier'
  | 'stop'
  | 'insurance'
  | 'waitTimer'
  | 'cancel'
  | 'rateCard'
  | 'booking'
  | 'liveTracking';

const openSheetSlice = createSlice({
  name: 'rideSheet',
  initialState: {} as { open?: RideSheetName },
  reducers: {
    opened(state, { payload }: PayloadAction<RideSheetName>) {
      state.open = payload;
    },
    closed(state, { payload }: PayloadAction<RideSheetName | undefined>) {
      if (!payload || payload === state.open) state.open = undefined;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof openSheetSlice> {}
}
addSlice(openSheetSlice);

export const selectOpenSheet = (state: AppState) => state.rideSheet.open;

/** Opens a sheet in place of the one that is open. */
export const openRideSheet = (name: RideSheetName) => void dispatch(openSheetSlice.actions.opened(name));

/** Closes the named sheet only: one that slides away late must not close the one that took its place. */
export const closeRideSheet = (name: RideSheetName) => void dispatch(openSheetSlice.actions.closed(name));

export const closeAnyRideSheet = () => void dispatch(openSheetSlice.actions.closed(undefined));

export const useIsSheetOpen = (name: RideSheetName) =>
  useAppSelector(state => selectOpenSheet(state) === name);
