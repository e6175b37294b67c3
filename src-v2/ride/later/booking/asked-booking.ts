import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { type AppState, addSlice, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { depositStep } from '../deposit/deposit-step';
import type { NewBooking } from './lead-to-booking';

interface AskedBooking {
  quoteId: string;
  /** Milliseconds by the server's clock. */
  at: number;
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
addSlice(askedBookingSlice, { saved: { version: 1, fields: ['asked'] }, vital: ['asked'] });

const { bookingAsked, bookingAnswered } = askedBookingSlice.actions;

export { bookingAnswered };

const selectAsked = ({ askedBooking }: AppState) => askedBooking.asked;

/**
 * Notes what is asked for. True when an earlier wish got no answer: it may have made a booking, although the rider has
 * chosen another fare since.
 */
export function noteAsked(quoteId: string): boolean {
  const state = store.getState();
  const earlier = selectAsked(state);
  if (earlier?.quoteId === quoteId) return true;
  // A booking that the rider has found on the home screen meanwhile isn't the lost one any more.
  const knownIds = [...(earlier?.knownIds ?? []), ...selectActiveBookingIds(state)];
  dispatch(bookingAsked({ quoteId, at: earlier?.at ?? serverNow(), knownIds }));
  return !!earlier;
}

/** Clocks may differ by this much. */
const SLACK_MS = 60_000;

async function fetchActiveBookings(): Promise<readonly BookingAPIEntity[]> {
  const { rideBookingListGet } = bookingListApi.endpoints;
  const wanted = { limit: 10, onlyActive: true };
  return (await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })))).list;
}

/**
 * The booking that came of an unanswered wish, if any. Other rides that the rider has booked don't count. Fails when
 * the backend can't be asked, also at a second try.
 */
async function findAskedBooking(): Promise<BookingAPIEntity | undefined> {
  const asked = selectAsked(store.getState());
  if (!asked) return undefined;
  const list = await fetchActiveBookings().catch(fetchActiveBookings);
  return list.find(
    ({ id, createdAt }) =>
      !asked.knownIds.includes(id) && !(Date.parse(createdAt ?? '') < asked.at - SLACK_MS),
  );
}

/** The booking that an earlier wish has made although its answer got lost. */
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
