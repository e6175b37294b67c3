import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, dispatch, purge, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isOwnOrder, isWithBank, mayBePaid, ordersOf, presentRider } from '@/payments/orders/orders-slice';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { type Subject, sharesRide } from './subject';

/** A ride on one trip of a bus. The same seat may be booked between other stops, which is another ride. */
interface TripRide {
  tripId?: string;
  fromStationCode: string;
  toStationCode: string;
}

/** A booking for which the backend keeps seats until it is paid or a few minutes have passed. */
interface UnpaidBooking extends TripRide {
  /** Empty where the backend's answer got lost. */
  bookingId: string;
  /** None on buses where everyone sits where they like. */
  seatIds: readonly string[];
  ticketCount: number;
  bookedAt: number;
  riderId?: string;
}

/** Stands for no purchase, so that whatever is chosen differs from it. */
const USED_UP: Subject = '';

/** Stands among what is awaited for the rider's passes, which are all loaded at once. */
export const AWAITED_PASSES = 'passes';

/** Longer than any seat is kept for a booking that isn't paid. */
const SEATS_KEPT_MS = 60 * 60_000;

/**
 * What is known of purchases besides their orders. It outlives a restart, and a logout keeps unpaid
 * seats for the rider's next login.
 */
const ticketOrdersSlice = createSlice({
  name: 'ticketOrders',
  initialState: {
    /** What each quote was first confirmed for, and each order first offered. Lost at a restart. */
    firstUses: {} as Partial<Record<string, Subject>>,
    /** By what was booked. The phone may end the app while the rider is in that of their bank. */
    unpaid: {} as Partial<Record<Subject, UnpaidBooking>>,
    /** When each journey, or the passes, were paid whose tickets haven't reached the device yet. */
    awaited: {} as Partial<Record<string, number>>,
  },
  reducers: {
    firstUsed({ firstUses }, { payload }: PayloadAction<{ id: string; subject: Subject }>) {
      firstUses[payload.id] ??= payload.subject;
    },
    seatsBooked: {
      prepare: (subject: Subject, booking: UnpaidBooking) => ({
        payload: { subject, booking: { ...booking, riderId: presentRider() } },
      }),
      reducer(
        { unpaid },
        { payload: { subject, booking } }: PayloadAction<{ subject: Subject; booking: UnpaidBooking }>,
      ) {
        for (const [key, earlier] of Object.entries(unpaid))
          if (earlier && booking.bookedAt - earlier.bookedAt > SEATS_KEPT_MS) delete unpaid[key];
        // Entries keep their order, and the latest booking of a ride counts.
        delete unpaid[subject];
        unpaid[subject] = { ...booking, seatIds: [...booking.seatIds] };
      },
    },
    seatsRefused({ unpaid }, { payload: subject }: PayloadAction<Subject>) {
      delete unpaid[subject];
    },
    /**
     * The bookings of these rides are paid or can't be, so that the same choice needs a new one. All of them
     * where nobody knows what was paid.
     */
    bookingsEnded({ unpaid, firstUses }, { payload: rides }: PayloadAction<Subject | undefined>) {
      const hasEnded = (subject = '') => rides === undefined || sharesRide(subject, rides);
      for (const subject of Object.keys(unpaid)) if (hasEnded(subject)) delete unpaid[subject];
      for (const [id, subject] of Object.entries(firstUses)) if (hasEnded(subject)) firstUses[id] = USED_UP;
    },
    boughtIsAwaited: {
      prepare: (id: string, paidAt = serverNow()) => ({ payload: { id, paidAt } }),
      reducer({ awaited }, { payload: { id, paidAt } }: PayloadAction<{ id: string; paidAt: number }>) {
        awaited[id] = paidAt;
      },
    },
    boughtIsHere({ awaited }, { payload: id }: PayloadAction<string>) {
      delete awaited[id];
    },
  },
  extraReducers: builder =>
    builder.addCase(purge, state => {
      state.firstUses = {};
      for (const [subject, booking] of Object.entries(state.unpaid))
        if (!booking?.riderId) delete state.unpaid[subject];
      state.awaited = {};
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof ticketOrdersSlice> {}
}
addSlice(ticketOrdersSlice, {
  saved: { version: 1, fields: ['unpaid', 'awaited'], isSharedByTabs: true },
  keptByLogout: ['unpaid'],
});

export const { seatsBooked, seatsRefused, bookingsEnded, boughtIsAwaited, boughtIsHere } =
  ticketOrdersSlice.actions;
const { firstUsed } = ticketOrdersSlice.actions;

/** An order whose amount has changed was brought up to date, so it counts as another one. */
export const versionOf = ({ order_id, sdk_payload }: CreateOrderResp) =>
  `${order_id} ${sdk_payload.payload.amount}`;

/** What a quote or an order was first used for. It is this subject, if that is now. */
export function firstUseOf(id: string, subject: Subject): Subject {
  dispatch(firstUsed({ id, subject }));
  return store.getState().ticketOrders.firstUses[id] ?? subject;
}

/** The flows that sell tickets, and those that sell passes. */
const TICKETS = ['frfsPayment', 'journeyPayment'];
const PASSES = ['passPayment', 'busOtpFlow'];

/** Orders for tickets and passes that may be paid, or have just brought what was bought. */
export const selectOpenTicketOrders = (state: AppState) =>
  ordersOf(state, [...TICKETS, ...PASSES]).filter(({ stage }) => stage !== 'toPay');
/** Whether the bank has the payment of a ticket. */
export const selectIsTicketPaymentOpen = (state: AppState) => ordersOf(state, TICKETS).some(isWithBank);
/** The latest order for a pass whose payment may still be with the bank. */
export const selectOpenPassOrder = (state: AppState) => ordersOf(state, PASSES).findLast(mayBePaid);
/**
 * Whether a quote was confirmed for another choice, or for tickets that were bought since. Confirmed again,
 * it may give that first booking.
 */
export const selectIsQuoteUsed = (state: AppState, quoteId: string, subject: Subject) =>
  (state.ticketOrders.firstUses[quoteId] ?? subject) !== subject;
export const selectAwaited = (state: AppState) => state.ticketOrders.awaited;

/** The latest unpaid booking of a ride. */
export const selectUnpaidBooking = (state: AppState, ride: TripRide | undefined) =>
  ride?.tripId
    ? Object.values(state.ticketOrders.unpaid).findLast(
        booking =>
          booking &&
          booking.tripId === ride.tripId &&
          booking.fromStationCode === ride.fromStationCode &&
          booking.toStationCode === ride.toStationCode &&
          isOwnOrder(state, booking),
      )
    : undefined;

/** The booking of exactly this choice that is still to be paid. */
export function selectUnpaidBookingId(state: AppState, subject: Subject) {
  const booking = state.ticketOrders.unpaid[subject];
  return booking && isOwnOrder(state, booking) ? booking.bookingId : undefined;
}
