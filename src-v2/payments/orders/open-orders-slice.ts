import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/** Orders that may have been paid and whose outcome their flow hasn't dealt with yet. They outlive a reload. */
const openOrdersSlice = createSlice({
  name: 'openOrders',
  initialState: { bySource: {} as Partial<Record<string, string>> },
  reducers: {
    orderOpened({ bySource }, { payload }: PayloadAction<{ source: string; orderId: string }>) {
      bySource[payload.source] = payload.orderId;
    },
    /** The flow has shown the rider how the order ended. */
    forgetOrder({ bySource }, { payload: orderId }: PayloadAction<string>) {
      for (const source of Object.keys(bySource)) if (bySource[source] === orderId) delete bySource[source];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof openOrdersSlice> {}
}
addSlice(openOrdersSlice, {
  saved: { version: 1, fields: ['bySource'], isSharedByTabs: true },
  vital: ['bySource'],
});

export const { orderOpened, forgetOrder } = openOrdersSlice.actions;

/** A flow that finds an order here asks for its status instead of ordering anew. */
export const selectOpenOrderId = (state: AppState, source: string) => state.openOrders.bySource[source];

/** Whether a payment may still be with the bank. */
export const selectIsPaymentOpen = (state: AppState) => Object.keys(state.openOrders.bySource).length > 0;
