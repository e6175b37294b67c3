import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { readSavedState } from '@/app/store/saved-state';
import { type AppState, addSlice, purge, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isLongAgo, isOwnOrder, mayBePaid, presentRider } from '../orders/orders-slice';

/** A charge of dues whose outcome isn't known. */
export interface OpenCharge {
  /** By the server's clock. */
  since: number;
  /** What it pays. */
  rideIds: string[];
  cardId?: string;
  /** It waits for a rider who has to sign in anew. */
  riderId?: string;
  /** The bank has it. Before that, the same call asks for it again and charges nothing twice. */
  isWithBank: boolean;
  /** Tells how it ends. Without one, only the dues do. */
  orderId?: string;
}

/** An earlier release kept those that name an order among the orders. */
function ofEarlierRelease(): OpenCharge | null {
  if (readSavedState('duesCharge')) return null;
  const charge = readSavedState('dues')?.namelessCharge as OpenCharge | null | undefined;
  if (charge) return { ...charge, isWithBank: true };
  const order = store
    .getState()
    .orders.list.findLast(each => each.source === 'dues' && mayBePaid(each) && !isLongAgo(each));
  if (!order) return null;
  const { orderId, openedAt: since, riderId } = order;
  return { since, rideIds: [], riderId, isWithBank: true, orderId };
}

const slice = createSlice({
  name: 'duesCharge',
  initialState: { open: ofEarlierRelease() as OpenCharge | null },
  reducers: {
    chargeSent: {
      prepare: (rideIds: string[], cardId?: string) => ({
        payload: { since: serverNow(), rideIds, cardId, riderId: presentRider() },
      }),
      reducer(state, { payload }: PayloadAction<Omit<OpenCharge, 'isWithBank'>>) {
        state.open = { ...payload, isWithBank: false };
      },
    },
    chargeTaken(state, { payload: orderId }: PayloadAction<string | undefined>) {
      if (state.open) state.open = { ...state.open, isWithBank: true, orderId };
    },
    chargeEnded(state) {
      state.open = null;
    },
  },
  extraReducers: builder =>
    // Whose it is isn't known, so it can't wait for them.
    builder.addCase(purge, state => {
      if (!state.open?.riderId) state.open = null;
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
addSlice(slice, {
  saved: { version: 1, isSharedByTabs: true },
  keptByLogout: ['open'],
  vital: ['open'],
});

export const { chargeSent, chargeTaken, chargeEnded } = slice.actions;

export const selectOpenCharge = (state: AppState) => {
  const { open } = state.duesCharge;
  return open && isOwnOrder(state, open) ? open : undefined;
};
