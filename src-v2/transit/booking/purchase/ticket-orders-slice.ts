import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { forgetOrder } from '@/payments/orders/open-orders-slice';
import type { OrderPayment } from '@/payments/orders/order-status';

interface TicketOrder {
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

/** The rider never got as far as the bank with it. */
export const isUntouched = ({ status, paymentFulfillmentStatus }: OrderPayment) =>
  status === 'NEW' && paymentFulfillmentStatus === 'FulfillmentPending';
