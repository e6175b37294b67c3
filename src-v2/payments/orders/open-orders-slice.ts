import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, purge } from '@/app/store/store';
import { isOwnOrder, withRider } from './riders-orders';

interface OpenOrder {
  source: string;
  orderId: string;
  riderId?: string;
}

/**
 * Orders that may have been paid and whose outcome their flow hasn't dealt with yet. They outlive a reload, and a
 * logout keeps them for the rider's next login.
 */
const openOrdersSlice = createSlice({
  name: 'openOrders',
  initialState: {
    bySource: {} as Partial<Record<string, string>>,
    /** Whose they are, by order. */
    riders: {} as Partial<Record<string, string>>,
  },
  reducers: {
    orderOpened: {
      prepare: (order: OpenOrder): { payload: OpenOrder } => withRider(order),
      reducer({ bySource, riders }, { payload }: PayloadAction<OpenOrder>) {
        const { source, orderId, riderId } = payload;
        const earlierId = bySource[source];
        if (earlierId) delete riders[earlierId];
        bySource[source] = orderId;
        if (riderId) riders[orderId] = riderId;
      },
    },
    /** The flow has shown the rider how the order ended. */
    forgetOrder({ bySource, riders }, { payload: orderId }: PayloadAction<string>) {
      for (const source of Object.keys(bySource)) if (bySource[source] === orderId) delete bySource[source];
      delete riders[orderId];
    },
  },
  extraReducers: builder =>
    builder.addCase(purge, ({ bySource, riders }) => {
      for (const [source, orderId] of Object.entries(bySource))
        if (!orderId || !riders[orderId]) delete bySource[source];
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof openOrdersSlice> {}
}
addSlice(openOrdersSlice, {
  saved: { version: 1, fields: ['bySource', 'riders'], isSharedByTabs: true },
  keptByLogout: ['bySource', 'riders'],
  vital: ['bySource', 'riders'],
});

export const { orderOpened, forgetOrder } = openOrdersSlice.actions;

/** A flow that finds an order here asks for its status instead of ordering anew. */
export function selectOpenOrderId(state: AppState, source: string) {
  const { bySource, riders } = state.openOrders;
  const orderId = bySource[source];
  return orderId && isOwnOrder(state, { riderId: riders[orderId] }) ? orderId : undefined;
}

/** Whether a payment may still be with the bank. */
export const selectIsPaymentOpen = (state: AppState) =>
  Object.keys(state.openOrders.bySource).some(source => selectOpenOrderId(state, source));
