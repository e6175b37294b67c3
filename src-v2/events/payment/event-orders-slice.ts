import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, purge } from '@/app/store/store';
import { isLongAgo, keptForRider, ownOrders, withRider } from '@/payments/orders/riders-orders';

interface EventOrder {
  orderId: string;
  /** Names the place and the choice, so that the same tickets aren't paid twice. */
  wish: string;
  openedAt: number;
  riderId?: string;
}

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

export const { eventOrderOpened, eventOrderEnded } = eventOrdersSlice.actions;

export const selectEventOrderId = (state: AppState, wish: string) =>
  ownOrders(state, state.eventOrders.open).find(order => order.wish === wish)?.orderId;
