import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import type { FareLine } from '../../fares/fare-line';
import { selectTripKey } from '../../search/flow/select-trip';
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
  /** The trip on home, where the ride has just been booked for it. */
  tripKey?: string;
}

interface BookingDeposit extends NewDeposit {
  /** How the backend last said that it stands. */
  status?: BookingDepositStatusResp;
  /** The rider may have paid, and waits for the answer. */
  isProcessing?: boolean;
  /** What is being done about it now. */
  busy?: 'asking' | 'paying';
  /**
   * The trip that was booked last with a deposit, until its rider has been led to that ride or has given it up.
   * It outlives a restart: home then offers that very trip, which could be booked, and paid, once more.
   */
  bookedTrip: { bookingId: string; tripKey: string } | null;
}

const none: BookingDeposit = { bookingId: null, requiredAmount: null, bookedTrip: null };

/** What else there is isn't saved: after a restart the backend tells of a deposit that is still to be paid. */
const depositSlice = createSlice({
  name: 'bookingDeposit',
  initialState: none,
  reducers: {
    bookingDepositRequired(
      { bookedTrip },
      { payload: { tripKey, ...deposit } }: PayloadAction<NewDeposit>,
    ): BookingDeposit {
      const { bookingId } = deposit;
      if (bookingId && tripKey) return { ...deposit, bookedTrip: { bookingId, tripKey } };
      return { ...deposit, bookedTrip: bookedTrip?.bookingId === bookingId ? bookedTrip : null };
    },
    /** Where the deposit of a booking stands. Another one's is left as it is. */
    bookingDepositNoted: (
      state,
      { payload }: PayloadAction<Omit<BookingDeposit, 'requiredAmount' | 'bookedTrip'>>,
    ) => (state.bookingId === payload.bookingId ? { ...state, ...payload } : state),
    /** One that was left while the bank has its payment may be paid all the same. */
    bookingDepositCleared: ({ bookingId, isProcessing, bookedTrip }) =>
      bookingId && !isProcessing ? none : { ...none, bookedTrip },
    /** The rider knows what became of the booking. */
    bookedTripSettled: (state, { payload }: PayloadAction<string>) =>
      state.bookedTrip?.bookingId === payload ? { ...state, bookedTrip: null } : state,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof depositSlice> {}
}
addSlice(depositSlice, { saved: { version: 1, fields: ['bookedTrip'] }, vital: ['bookedTrip'] });

export const { bookingDepositRequired, bookingDepositNoted, bookingDepositCleared, bookedTripSettled } =
  depositSlice.actions;
export const selectBookingDeposit = (state: AppState) => state.bookingDeposit;

/** The trip that was booked with a deposit, if nobody shows its rider any more how that stands. */
export const selectLeftTrip = ({ bookingDeposit: { bookingId, bookedTrip } }: AppState) =>
  bookedTrip?.bookingId === bookingId ? null : bookedTrip;

/** The booking that the trip on home has already, and whose rider has yet to hear what became of its deposit. */
export function selectBookingOnHome(state: AppState): string | undefined {
  const left = selectLeftTrip(state);
  return left && left.tripKey === selectTripKey(state) ? left.bookingId : undefined;
}
