import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { selectFareProductType } from '@/app/session/session-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isRental } from '@/booking/booking-kind';
import type { NewBooking } from '../../lifecycle/booked/lead-to-booking';
import { depositStep } from '../../lifecycle/deposit/deposit-step';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';

interface AskedBooking {
  quoteId: string;
  isRental: boolean;
  /** The pickup, if later; an ISO time. */
  pickupTime?: string;
  /** When it was asked for first and last, in milliseconds by the server's clock. */
  at: number;
  lastAt: number;
  /** The bookings that were there before. */
  knownIds: string[];
}

/** What the rider has asked to be booked and nobody has answered yet. It outlives a reload. */
const askedBookingSlice = createSlice({
  name: 'askedBooking',
  initialState: { asked: null as AskedBooking | null },
  reducers: {
    bookingAsked: (_, { payload }: PayloadAction<AskedBooking>) => ({ asked: payload }),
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

/** Times this close count as the same, since clocks differ and the backend may change a time a little. */
const SLACK_MS = 60_000;
/** How long a request may take to become a booking. Its fare isn't valid for longer either. */
const LONGEST_MS = 15 * 60_000;

/** Whether a request without an answer may still turn out to be booked, also for a trip that the rider has changed since. */
export function mayBeBooked(): boolean {
  const asked = selectAsked(store.getState());
  return !!asked && serverNow() - asked.lastAt < LONGEST_MS;
}

const isSameTime = (a?: string, b?: string) => !a || !b || Math.abs(Date.parse(a) - Date.parse(b)) < SLACK_MS;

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
    last?.isRental === trip.isRental && last.pickupTime === trip.pickupTime && now - last.lastAt < LONGEST_MS;
  const earlier = last && (last.quoteId === quoteId || isSameTrip) ? last : undefined;
  const { at = now, knownIds = [] } = earlier ?? {};
  // The rider knows of the active bookings by now, so none of them is the one whose answer got lost.
  const foundIds = earlier?.quoteId === quoteId ? [] : selectActiveBookingIds(state);
  dispatch(bookingAsked({ ...trip, quoteId, at, lastAt: now, knownIds: [...knownIds, ...foundIds] }));
  return !!earlier;
}

function fetchActiveBookings() {
  const { rideBookingListGet } = bookingListApi.endpoints;
  const wanted = { limit: 10, onlyActive: true };
  return answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
}

/** Whether a booking may have come from this request. */
function isOfWish(wish: AskedBooking, booking: BookingAPIEntity): boolean {
  const { id, createdAt, rideScheduledTime } = booking;
  const madeAt = Date.parse(createdAt ?? '');
  const isTooOldOrNew = madeAt < wish.at - SLACK_MS || madeAt > wish.lastAt + LONGEST_MS;
  return (
    !wish.knownIds.includes(id) &&
    !isTooOldOrNew &&
    isRental(booking) === wish.isRental &&
    isSameTime(wish.pickupTime, rideScheduledTime)
  );
}

/**
 * The booking that came from an unanswered request, if any. Other rides that the rider has booked don't
 * count. Fails when the backend can't be asked, also at a second try.
 */
async function findAskedBooking(): Promise<BookingAPIEntity | undefined> {
  const asked = selectAsked(store.getState());
  if (!asked) return undefined;
  const { list, isComplete } = await fetchActiveBookings().catch(fetchActiveBookings);
  const found = list.find(booking => isOfWish(asked, booking));
  if (!found && !isComplete) throw new Error('The booking may be the one that can’t be read');
  return found;
}

/** The booking that an earlier request has made although its answer got lost. */
export async function recoverBooking(): Promise<NewBooking | undefined> {
  const found = await findAskedBooking();
  if (!found) return undefined;
  const { depositInfo } = found;
  return {
    isRecovered: true,
    bookingId: found.id,
    bookingFeePending: !!depositInfo && depositStep(depositInfo.status).next !== 'continue',
    bookingDepositAmount: depositInfo?.amount,
  };
}
