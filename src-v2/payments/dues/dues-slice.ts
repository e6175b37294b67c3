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
    /**
     * Set once the rider has added a card to pay with: the ids of those beside it. None of
     * them pays unless it is picked.
     */
    earlierCardIds: null as string[] | null,
  },
  reducers: {
    setStatus(state, { payload }: PayloadAction<ClearDuesStatus>) {
      state.status = payload;
    },
    setEarlierCards(state, { payload }: PayloadAction<string[] | null>) {
      state.earlierCardIds = payload;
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
