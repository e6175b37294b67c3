import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

interface SentTip {
  amount: number;
  /** False until the backend has answered: the tip may or may not have been charged. */
  isAcknowledged: boolean;
}

/**
 * The tips that this device has sent, by booking. They outlive the ride, since a
 * booking may list its tip late.
 */
const slice = createSlice({
  name: 'tips',
  initialState: {} as Record<string, SentTip>,
  reducers: {
    setPostRideCustomerTip(tips, { payload: { id, tip } }: PayloadAction<{ id: string; tip?: SentTip }>) {
      if (tip) tips[id] = tip;
      else delete tips[id];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
addSlice(slice, { saved: { version: 1, newest: 20 }, vital: 'all' });

export const { setPostRideCustomerTip } = slice.actions;
export const selectPostRideCustomerTip = (state: AppState, bookingId: string): SentTip | undefined =>
  slice.selectSlice(state)[bookingId];
