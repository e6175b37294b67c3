import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice, purge } from '@/app/store/store';
import { isOwnOrder } from '../orders/orders-slice';

/** A charge that the bank has, and that names no order to ask about: only the dues tell how it ends. */
interface NamelessCharge {
  since: number;
  rideIds: string[];
  riderId?: string;
}

type ClearDuesStatus = 'idle' | 'processing' | 'success' | 'failed';

const duesSlice = createSlice({
  name: 'dues',
  initialState: {
    /** Shared by the banner and every sheet. */
    status: 'idle' as ClearDuesStatus,
    /** A charge was sent and its outcome isn't known. It outlives a reload, which may come in the middle of one. */
    isChargeOpen: false,
    namelessCharge: null as NamelessCharge | null,
    /** A booking was refused because of dues. */
    isPromptWanted: false,
  },
  reducers: {
    setStatus(state, { payload }: PayloadAction<ClearDuesStatus>) {
      state.status = payload;
    },
    setChargeOpen(state, { payload }: PayloadAction<boolean>) {
      state.isChargeOpen = payload;
    },
    setNamelessCharge(state, { payload }: PayloadAction<NamelessCharge | null>) {
      state.namelessCharge = payload;
    },
    setPromptWanted(state, { payload }: PayloadAction<boolean>) {
      state.isPromptWanted = payload;
    },
  },
  extraReducers: builder =>
    // Whose it is isn't known, so it can't wait for them.
    builder.addCase(purge, state => {
      if (!state.namelessCharge?.riderId) state.namelessCharge = null;
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof duesSlice> {}
}
addSlice(duesSlice, {
  saved: { version: 1, fields: ['isChargeOpen', 'namelessCharge'] },
  keptByLogout: ['namelessCharge'],
  vital: ['isChargeOpen', 'namelessCharge'],
});

export const duesActions = duesSlice.actions;
export const selectDues = (state: AppState) => state.dues;
/** The rider's own: it waits for one who has to sign in anew. */
export const selectNamelessCharge = (state: AppState) => {
  const { namelessCharge } = state.dues;
  return namelessCharge && isOwnOrder(state, namelessCharge) ? namelessCharge : null;
};
