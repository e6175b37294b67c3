import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

interface BookingDeposit {
  /** The booking that waits for its deposit. */
  bookingId: string | null;
  /** The amount from the answer to the booking. The backend repeats it with the deposit's status. */
  requiredAmount: number | null;
}

const none: BookingDeposit = { bookingId: null, requiredAmount: null };

/** It isn't saved: after a restart the backend tells of a deposit that is still to be paid. */
const depositSlice = createSlice({
  name: 'bookingDeposit',
  initialState: none,
  reducers: {
    bookingDepositRequired: (
      _,
      { payload }: PayloadAction<{ bookingId: string; requiredAmount: number | null }>,
    ) => payload,
    bookingDepositCleared: () => none,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof depositSlice> {}
}
addSlice(depositSlice);

export const { bookingDepositRequired, bookingDepositCleared } = depositSlice.actions;
export const selectBookingDeposit = (state: AppState) => state.bookingDeposit;
