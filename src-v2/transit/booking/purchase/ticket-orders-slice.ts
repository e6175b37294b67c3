import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, purge } from '@/app/store/store';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import { isOwnOrder, keptForRider, ownOrders, withRider } from '@/payments/orders/riders-orders';

export interface TicketOrder {
  orderId: string;
  /** Names what is bought, so that the same trip isn't paid twice. */
  tripKey: string;
  amount: number;
  /** Set for a pass. */
  domainType?: string;
  openedAt: number;
  riderId?: string;
  /**
   * When a toast told the rider that the ticket is there. The order is kept a
   * while longer, because the screen that sold the ticket may still be open.
   */
  collectedAt?: number;
}

const NEWS_MS = 10 * 60_000;

/** Ten minutes after the toast, another press on "pay" is taken to mean another ticket. */
export const isOldNews = ({ collectedAt }: TicketOrder) =>
  collectedAt !== undefined && Date.now() - collectedAt > NEWS_MS;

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

/** Longer than any seat is kept for a booking that isn't paid. */
const SEATS_KEPT_MS = 60 * 60_000;

/**
 * Ticket orders that were on the payment page, until the rider has seen how they
 * ended. They outlive a restart, and a logout keeps them for the rider's next login.
 */
const ticketOrdersSlice = createSlice({
  name: 'ticketOrders',
  initialState: {
    open: [] as TicketOrder[],
    /** The passengers and seats, or the price, that each order was first offered for. Lost at a restart. */
    wishes: {} as Partial<Record<string, string>>,
    /** The latest unpaid booking of each ride. The phone may end the app while the rider is in that of their bank. */
    unpaid: {} as Partial<Record<string, UnpaidBooking>>,
    /** When each journey, or the passes, were paid whose tickets haven't reached the device yet. */
    awaited: {} as Partial<Record<string, number>>,
  },
  reducers: {
    ticketOrderOpened: {
      prepare: (order: TicketOrder): { payload: TicketOrder } => withRider(order),
      reducer(state, { payload }: PayloadAction<TicketOrder>) {
        state.open = [...state.open.filter(({ orderId }) => orderId !== payload.orderId), payload];
      },
    },
    orderOffered({ wishes }, { payload: { order, wish } }: PayloadAction<{ order: string; wish: string }>) {
      wishes[order] ??= wish;
    },
    seatsBooked: {
      prepare: (booking: UnpaidBooking): { payload: UnpaidBooking } => withRider(booking),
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
    builder
      .addCase(forgetOrder, (state, { payload }) => {
        state.open = state.open.filter(({ orderId }) => orderId !== payload);
      })
      .addCase(purge, state => {
        state.open = keptForRider(state.open);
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
  saved: { version: 1, fields: ['open', 'unpaid', 'awaited'], isSharedByTabs: true },
  keptByLogout: ['open', 'unpaid'],
});

export const {
  ticketOrderOpened,
  orderOffered,
  seatsBooked,
  unpaidBookingsEnded,
  boughtIsAwaited,
  boughtIsHere,
} = ticketOrdersSlice.actions;

export const selectOpenTicketOrders = (state: AppState) => ownOrders(state, state.ticketOrders.open);
export const selectOrderWish = (state: AppState, order: string) => state.ticketOrders.wishes[order];
export const selectAwaited = (state: AppState) => state.ticketOrders.awaited;
export function selectUnpaidBooking(state: AppState, ride: TripRide | undefined) {
  const booking = ride?.tripId ? state.ticketOrders.unpaid[keyOf(ride)] : undefined;
  return booking && isOwnOrder(state, booking) ? booking : undefined;
}
