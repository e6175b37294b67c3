import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, purge } from '@/app/store/store';
import { isOwnOrder, ordersOf, presentRider } from '@/payments/orders/orders-slice';

/** A ride on one trip of a bus. The same seat may be booked between other stops, which is another ride. */
interface TripRide {
  tripId?: string;
  fromStationCode: string;
  toStationCode: string;
}

const keyOf = ({ tripId, fromStationCode, toStationCode }: TripRide) =>
  [tripId, fromStationCode, toStationCode].join();

/** A booking for which the backend keeps seats until it is paid or a few minutes have passed. */
interface UnpaidBooking extends TripRide {
  bookingId: string;
  /** None on buses where everyone sits where they like. */
  seatIds: readonly string[];
  ticketCount: number;
  /** What exactly was booked, and at what price. */
  wish: string;
  amount: number;
  bookedAt: number;
  riderId?: string;
}

/** What a payment is to buy: its price, and the passengers, seats and rides. */
export interface OrderWish {
  amount: number;
  content: string;
}

/** Longer than any seat is kept for a booking that isn't paid. */
const SEATS_KEPT_MS = 60 * 60_000;

/**
 * What is known of purchases besides their orders. It outlives a restart, and a logout keeps unpaid seats for the rider's
 * next login.
 */
const ticketOrdersSlice = createSlice({
  name: 'ticketOrders',
  initialState: {
    /** What each order was first offered for. Lost at a restart. */
    wishes: {} as Partial<Record<string, OrderWish>>,
    /** The latest unpaid booking of each ride. The phone may end the app while the rider is in that of their bank. */
    unpaid: {} as Partial<Record<string, UnpaidBooking>>,
    /** When each journey, or the passes, were paid whose tickets haven't reached the device yet. */
    awaited: {} as Partial<Record<string, number>>,
  },
  reducers: {
    orderOffered(
      { wishes },
      { payload: { order, wish } }: PayloadAction<{ order: string; wish: OrderWish }>,
    ) {
      wishes[order] ??= wish;
    },
    seatsBooked: {
      prepare: (booking: UnpaidBooking): { payload: UnpaidBooking } => ({
        payload: { ...booking, riderId: presentRider() },
      }),
      reducer({ unpaid }, { payload }: PayloadAction<UnpaidBooking>) {
        for (const [ride, booking] of Object.entries(unpaid))
          if (booking && payload.bookedAt - booking.bookedAt > SEATS_KEPT_MS) delete unpaid[ride];
        unpaid[keyOf(payload)] = { ...payload, seatIds: [...payload.seatIds] };
      },
    },
    /** Those of the given trips, or all where nobody knows what was paid. */
    unpaidBookingsEnded({ unpaid }, { payload: tripIds }: PayloadAction<readonly string[] | undefined>) {
      for (const [ride, booking] of Object.entries(unpaid))
        if (!tripIds || tripIds.includes(booking?.tripId ?? '')) delete unpaid[ride];
    },
    boughtIsAwaited: {
      prepare: (id: string) => ({ payload: { id, now: Date.now() } }),
      reducer({ awaited }, { payload: { id, now } }: PayloadAction<{ id: string; now: number }>) {
        awaited[id] = now;
      },
    },
    boughtIsHere({ awaited }, { payload: id }: PayloadAction<string>) {
      delete awaited[id];
    },
  },
  extraReducers: builder =>
    builder.addCase(purge, state => {
      state.wishes = {};
      for (const [ride, booking] of Object.entries(state.unpaid))
        if (!booking?.riderId) delete state.unpaid[ride];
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

export const { orderOffered, seatsBooked, unpaidBookingsEnded, boughtIsAwaited, boughtIsHere } =
  ticketOrdersSlice.actions;

/** The flows that sell tickets and passes. */
const SOURCES = ['frfsPayment', 'journeyPayment', 'passPayment', 'busOtpFlow'];

/** Orders for tickets and passes that may be paid, or have just brought what was bought. */
export const selectOpenTicketOrders = (state: AppState) =>
  ordersOf(state, SOURCES).filter(({ stage }) => stage !== 'toPay');
export const selectOrderWish = (state: AppState, order: string) => state.ticketOrders.wishes[order];
export const selectAwaited = (state: AppState) => state.ticketOrders.awaited;
export function selectUnpaidBooking(state: AppState, ride: TripRide | undefined) {
  const booking = ride?.tripId ? state.ticketOrders.unpaid[keyOf(ride)] : undefined;
  return booking && isOwnOrder(state, booking) ? booking : undefined;
}
