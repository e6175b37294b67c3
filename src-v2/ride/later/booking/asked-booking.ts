import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { selectFareProductType } from '@/app/session/session-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isBetweenSearches } from '../../lead-rider';
import { type NewBooking, newBookingOf } from '../../lifecycle/booked/lead-to-booking';
import { type AskedBooking, findOutcome, isAskedBooking } from '../../lifecycle/outcome/find-outcome';
import { selectTrip } from '../../search/flow/select-trip';
import { tripKeyOf } from '../../search/request/trip-key';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';

export interface AskedQuote extends AskedBooking {
  quoteId: string;
  /** The trip that it is for. */
  tripKey?: string;
  /** The bookings that were there before. */
  knownIds: string[];
}

/** What the rider has asked to be booked and nobody has answered yet. It outlives a reload. */
const askedBookingSlice = createSlice({
  name: 'askedBooking',
  initialState: { asked: null as AskedQuote | null },
  reducers: {
    bookingAsked: (_, { payload }: PayloadAction<AskedQuote>) => ({ asked: payload }),
    bookingAnswered: () => ({ asked: null }),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof askedBookingSlice> {}
}
addSlice(askedBookingSlice, { saved: { version: 2, fields: ['asked'] }, vital: ['asked'] });

const { bookingAsked, bookingAnswered } = askedBookingSlice.actions;

export { bookingAnswered };

export const selectAskedQuote = ({ askedBooking }: AppState) => askedBooking.asked;

/**
 * Whether nobody has answered yet if this fare was booked: the ride that is in
 * its way may be its own booking.
 */
export const isAskedFor = (quoteId: string) => selectAskedQuote(store.getState())?.quoteId === quoteId;

const tripOnScreen = (state: AppState) => tripKeyOf(selectTrip(state));

/** Whether the rider puts another trip together by now. */
export const hasOtherTrip = (state: AppState, { tripKey }: AskedQuote) =>
  !isBetweenSearches(state) && !!tripKey && tripKey !== tripOnScreen(state);

/** Whether a ride is the one that nobody has answered yet if it is booked. */
export function selectIsAskedRide(state: AppState, ride: BookingAPIEntity): boolean {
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
    tripKey: tripOnScreen(state),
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
