import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { selectFareProductType } from '@/app/session/session-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { type NewBooking, newBookingOf } from '../../lifecycle/booked/lead-to-booking';
import { type AskedBooking, BOOKED_WITHIN_MS, findOutcome } from '../../lifecycle/outcome/find-outcome';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';

interface AskedQuote extends AskedBooking {
  quoteId: string;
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

const selectAsked = ({ askedBooking }: AppState) => askedBooking.asked;

/** Whether nobody has answered yet if this fare was booked: the ride that is in its way may be its own booking. */
export const isAskedFor = (quoteId: string) => selectAsked(store.getState())?.quoteId === quoteId;

/** Whether a request without an answer may still turn out to be booked, also for a trip that the rider has changed since. */
export function mayBeBooked(): boolean {
  const asked = selectAsked(store.getState());
  return !!asked && serverNow() - asked.lastAt < BOOKED_WITHIN_MS;
}

/**
 * Notes the request for a booking. True when an earlier request for the same trip got no answer: it may have
 * made a booking, although the rider has chosen another fare since.
 */
export function noteAsked(quoteId: string): boolean {
  const state = store.getState();
  const now = serverNow();
  const trip = {
    isRental: selectFareProductType(state) === 'RENTAL',
    pickupTime: selectTimeAhead(state),
  };
  const last = selectAsked(state);
  const isSameTrip =
    last?.isRental === trip.isRental &&
    last.pickupTime === trip.pickupTime &&
    now - last.lastAt < BOOKED_WITHIN_MS;
  const earlier = last && (last.quoteId === quoteId || isSameTrip) ? last : undefined;
  const { at = now, knownIds = [] } = earlier ?? {};
  // The rider knows of the active bookings by now, so none of them is the one whose answer got lost.
  const foundIds = earlier?.quoteId === quoteId ? [] : selectActiveBookingIds(state);
  dispatch(bookingAsked({ ...trip, quoteId, at, lastAt: now, knownIds: [...knownIds, ...foundIds] }));
  return !!earlier;
}

/** The booking that an earlier request has made although its answer got lost. */
export async function recoverBooking(): Promise<NewBooking | undefined> {
  const asked = selectAsked(store.getState());
  const outcome = asked && (await findOutcome(asked, asked.knownIds));
  return outcome?.is === 'booked' ? newBookingOf(outcome.booking) : undefined;
}
