import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/** Stands for a card that was just added, until it is listed: no other one is charged in its place. */
export const UNLISTED = 'unlisted';

type ClearDuesStatus = 'idle' | 'processing' | 'success' | 'failed';

const duesSlice = createSlice({
  name: 'dues',
  initialState: {
    /** Shared by the banner and every sheet. */
    status: 'idle' as ClearDuesStatus,
    /** A booking was refused because of dues. */
    isPromptWanted: false,
    /** The card that the rider has added to pay with, also if they have closed the sheet since. */
    addedCardId: null as string | null,
  },
  reducers: {
    setStatus(state, { payload }: PayloadAction<ClearDuesStatus>) {
      state.status = payload;
    },
    setAddedCard(state, { payload }: PayloadAction<string | null>) {
      state.addedCardId = payload;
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
