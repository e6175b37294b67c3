import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

interface EventOrder {
  orderId: string;
  /** Names the place and the choice, so that the same tickets aren't paid twice. */
  wish: string;
  openedAt: number;
}

/** No bank takes that long. */
const KEPT_MS = 24 * 60 * 60_000;

/** Orders for event tickets, until the rider has seen how they ended. They outlive a restart. */
const eventOrdersSlice = createSlice({
  name: 'eventOrders',
  initialState: { open: [] as EventOrder[] },
  reducers: {
    /** Takes the place of an earlier order for the same, which nobody has paid. */
    eventOrderOpened(state, { payload }: PayloadAction<EventOrder>) {
      const isKept = ({ wish, openedAt }: EventOrder) =>
        wish !== payload.wish && payload.openedAt - openedAt < KEPT_MS;
      state.open = [...state.open.filter(isKept), payload];
    },
    eventOrderEnded(state, { payload: orderId }: PayloadAction<string>) {
      state.open = state.open.filter(order => order.orderId !== orderId);
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof eventOrdersSlice> {}
}
addSlice(eventOrdersSlice, { saved: { version: 1, fields: ['open'] }, vital: ['open'] });

export const { eventOrderOpened, eventOrderEnded } = eventOrdersSlice.actions;

export const selectEventOrderId = ({ eventOrders }: AppState, wish: string) =>
  eventOrders.open.find(order => order.wish === wish)?.orderId;
