import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

type ClearDuesStatus = 'idle' | 'processing' | 'success' | 'failed';

const duesSlice = createSlice({
  name: 'dues',
  initialState: {
    /** Shared by the banner and every sheet. */
    status: 'idle' as ClearDuesStatus,
    /** A booking was refused because of dues. */
    isPromptWanted: false,
  },
  reducers: {
    setStatus(state, { payload }: PayloadAction<ClearDuesStatus>) {
      state.status = payload;
    },
    setPromptWanted(state, { payload }: PayloadAction<boolean>) {
      state.isPromptWanted = payload;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof duesSlice> {}
}
addSlice(duesSlice);

export const duesActions = duesSlice.actions;
export const selectDues = (state: AppState) => state.dues;
