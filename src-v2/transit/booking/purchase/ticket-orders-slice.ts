import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { forgetOrder } from '@/payments/orders/open-orders-slice';

export interface TicketOrder {
  orderId: string;
  /** Names what is bought, so that the same trip isn't paid twice. */
  tripKey: string;
  amount: number;
  /** Set for a pass. */
  domainType?: string;
  openedAt: number;
}

/** Ticket orders that were on the payment page, until the rider has seen how they ended. They outlive a restart. */
const ticketOrdersSlice = createSlice({
  name: 'ticketOrders',
  initialState: { open: [] as TicketOrder[] },
  reducers: {
    ticketOrderOpened(state, { payload }: PayloadAction<TicketOrder>) {
      state.open = [...state.open.filter(({ orderId }) => orderId !== payload.orderId), payload];
    },
  },
  extraReducers: builder =>
    builder.addCase(forgetOrder, (state, { payload }) => {
      state.open = state.open.filter(({ orderId }) => orderId !== payload);
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof ticketOrdersSlice> {}
}
addSlice(ticketOrdersSlice, { saved: { version: 1, fields: ['open'] }, vital: ['open'] });

export const { ticketOrderOpened } = ticketOrdersSlice.actions;

export const selectOpenTicketOrders = (state: AppState) => state.ticketOrders.open;

const KEPT_MS = 24 * 60 * 60_000;

/** No bank takes that long: the order has failed, or its ticket is an old one by now. */
export const isLongAgo = ({ openedAt }: TicketOrder) => Date.now() - openedAt > KEPT_MS;
