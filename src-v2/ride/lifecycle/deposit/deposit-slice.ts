import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import type { FareLine } from '../../fares/fare-line';
import type { BookingDepositStatusResp } from './deposit-endpoints';

export interface NewDeposit {
  /** The booking that waits for its deposit. */
  bookingId: string | null;
  /** The amount from the answer to the booking. The backend repeats it with the deposit's status. */
  requiredAmount: number | null;
  /** The fare that the rider has agreed to. */
  fareBreakups?: readonly FareLine[];
  /** The rider had booked the ride before, and has come back to its deposit. */
  isBookedBefore?: boolean;
}

interface BookingDeposit extends NewDeposit {
  /** How the backend last said that it stands. */
  status?: BookingDepositStatusResp;
  /** The rider may have paid, and waits for the answer. */
  isProcessing?: boolean;
  /** What is being done about it now. */
  busy?: 'asking' | 'paying';
}

const none: BookingDeposit = { bookingId: null, requiredAmount: null };

/** It isn't saved: after a restart the backend tells of a deposit that is still to be paid. */
const depositSlice = createSlice({
  name: 'bookingDeposit',
  initialState: none,
  reducers: {
    bookingDepositRequired: (_, { payload }: PayloadAction<NewDeposit>): BookingDeposit => payload,
    /** Where the deposit of a booking stands. Another one's is left as it is. */
    bookingDepositNoted: (state, { payload }: PayloadAction<Omit<BookingDeposit, 'requiredAmount'>>) =>
      state.bookingId === payload.bookingId ? { ...state, ...payload } : state,
    bookingDepositCleared: () => none,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof depositSlice> {}
}
addSlice(depositSlice);

export const { bookingDepositRequired, bookingDepositNoted, bookingDepositCleared } = depositSlice.actions;
export const selectBookingDeposit = (state: AppState) => state.bookingDeposit;
