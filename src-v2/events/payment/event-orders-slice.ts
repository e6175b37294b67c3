import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, purge } from '@/app/store/store';
import { isLongAgo, keptForRider, ownOrders, withRider } from '@/payments/orders/riders-orders';

interface EventOrder {
  orderId: string;
  /** Names the place and the choice, so that the same tickets aren't paid twice. */
  wish: string;
  openedAt: number;
  riderId?: string;
  /** When a toast told the rider that the tickets are there. The screen that sold them may still be open. */
  toldAt?: number;
}

const NEWS_MS = 10 * 60_000;

/**
 * Orders for event tickets, until the rider has seen how they ended. They outlive a restart, and wait for a rider who
 * logs out.
 */
const eventOrdersSlice = createSlice({
  name: 'eventOrders',
  initialState: { open: [] as EventOrder[] },
  reducers: {
    /** Takes the place of an earlier order for the same, which nobody has paid. */
    eventOrderOpened: {
      prepare: (order: EventOrder): { payload: EventOrder } => withRider(order),
      reducer(state, { payload }: PayloadAction<EventOrder>) {
        const isSame = ({ wish, riderId }: EventOrder) =>
          wish === payload.wish && riderId === payload.riderId;
        state.open = [...state.open.filter(order => !isSame(order) && !isLongAgo(order)), payload];
      },
    },
    eventOrderTold(state, { payload: orderId }: PayloadAction<string>) {
      for (const order of state.open) if (order.orderId === orderId) order.toldAt = Date.now();
    },
    eventOrderEnded(state, { payload: orderId }: PayloadAction<string>) {
      state.open = state.open.filter(order => order.orderId !== orderId);
    },
  },
  extraReducers: builder =>
    builder.addCase(purge, state => {
      state.open = keptForRider(state.open);
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof eventOrdersSlice> {}
}
addSlice(eventOrdersSlice, {
  saved: { version: 1, fields: ['open'], isSharedByTabs: true },
  keptByLogout: ['open'],
});

export const { eventOrderOpened, eventOrderTold, eventOrderEnded } = eventOrdersSlice.actions;

const openOrders = (state: AppState) =>
  ownOrders(state, state.eventOrders.open).filter(order => !isLongAgo(order));

/**
 * The open order for the same tickets. Some time after the rider was told that these are there, choosing them
 * again means a new purchase.
 */
export const selectEventOrderId = (state: AppState, wish: string) =>
  openOrders(state).find(
    order => order.wish === wish && (order.toldAt === undefined || Date.now() - order.toldAt < NEWS_MS),
  )?.orderId;

/** Whether the rider has yet to hear how an order ended. */
export const selectIsEventOrderOpen = (state: AppState, orderId: string) =>
  openOrders(state).some(order => order.orderId === orderId && order.toldAt === undefined);
