import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { selectFareProductType } from '@/app/session/session-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isBetweenSearches } from '../../lead-rider';
import { type NewBooking, newBookingOf } from '../../lifecycle/booked/lead-to-booking';
import { selectBookingOnHome } from '../../lifecycle/deposit/deposit-slice';
import { type AskedBooking, findOutcome, isAskedBooking } from '../../lifecycle/outcome/find-outcome';
import { selectTripKey } from '../../search/flow/select-trip';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';

export interface AskedQuote extends AskedBooking {
  quoteId: string;
  /** The trip that it is for. */
  tripKey?: string;
  /** The bookings that were there before. */
  knownIds: string[];
}

interface AskedBookingState {
  asked: AskedQuote | null;
  /** There is an answer, and the rider is on the way to what it has brought. */
  isAnswered: boolean;
}

const nothing: AskedBookingState = { asked: null, isAnswered: false };

/** What the rider has asked to be booked, until they have been led on from the answer. It outlives a reload. */
const askedBookingSlice = createSlice({
  name: 'askedBooking',
  initialState: nothing,
  reducers: {
    bookingAsked: (_, { payload: asked }: PayloadAction<AskedQuote>) => ({ asked, isAnswered: false }),
    bookingAnswered: state => ({ ...state, isAnswered: true }),
    bookingSettled: () => nothing,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof askedBookingSlice> {}
}
addSlice(askedBookingSlice, { saved: { version: 2, fields: ['asked'] }, vital: ['asked'] });

const { bookingAsked, bookingAnswered, bookingSettled } = askedBookingSlice.actions;

export { bookingAnswered, bookingSettled };

export const selectAskedQuote = ({ askedBooking }: AppState) => askedBooking.asked;

/** Whether the app doesn't know what became of a booking. */
export const selectIsUnanswered = ({ askedBooking: { asked, isAnswered } }: AppState) =>
  !!asked && !isAnswered;

/**
 * Whether the rider has yet to hear if this fare, or its trip, is booked: the ride that is in its way may be
 * its own booking.
 */
export function isAskedFor(quoteId: string) {
  const state = store.getState();
  return selectAskedQuote(state)?.quoteId === quoteId || !!selectBookingOnHome(state);
}

/** Whether the rider puts another trip together by now. */
export const hasOtherTrip = (state: AppState, { tripKey }: AskedQuote) =>
  !isBetweenSearches(state) && !!tripKey && tripKey !== selectTripKey(state);

/** Whether a ride is the one that was asked for, and its rider has yet to be led to it. */
export function selectIsAskedRide(state: AppState, ride: BookingAPIEntity): boolean {
  if (selectBookingOnHome(state) === ride.id) return true;
  const asked = selectAskedQuote(state);
  return !!asked && !asked.knownIds.includes(ride.id) && isAskedBooking(asked, ride);
}

/** Notes the request for a booking. Made again, it is the same one. */
export function noteAsked(quoteId: string) {
  const state = store.getState();
  const now = serverNow();
  const last = selectAskedQuote(state);
  const { at, knownIds } =
    last?.quoteId === quoteId ? last : { at: now, knownIds: selectActiveBookingIds(state) };
  const asked = {
    quoteId,
    at,
    knownIds,
    lastAt: now,
    tripKey: selectTripKey(state),
    isRental: selectFareProductType(state) === 'RENTAL',
    pickupTime: selectTimeAhead(state),
  };
  dispatch(bookingAsked(asked));
}

/** The booking that a request without an answer has made. Fails while nobody can tell. */
export async function findBooking(asked: AskedQuote): Promise<NewBooking | undefined> {
  const outcome = await findOutcome(asked, asked.knownIds);
  return outcome?.is === 'booked' ? newBookingOf(outcome.booking) : undefined;
}
