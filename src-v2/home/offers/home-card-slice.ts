import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import type { HomePromoCard } from './promo-card';

/** The card around "Where are you going?". What chooses it loads after the home screen, which only reads it here. */
const homeCardSlice = createSlice({
  name: 'homeCard',
  initialState: { shown: null as HomePromoCard | null },
  reducers: {
    homeCardChosen(state, { payload }: PayloadAction<HomePromoCard | null>) {
      state.shown = payload;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof homeCardSlice> {}
}
addSlice(homeCardSlice);

export const { homeCardChosen } = homeCardSlice.actions;
export const selectHomeCard = ({ homeCard }: AppState) => homeCard.shown;
