import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { selectRunningBookingId } from '@/booking/running-ride';
import { WINDOW_HEIGHT } from '@/design/layout/screen-metrics';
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

const isSmallPhone = WINDOW_HEIGHT < 640;

/** None on a small phone during a ride: below a card, the ride's pill would cover "Where are you going?". */
export const selectHomeCard = (state: AppState) =>
  isSmallPhone && selectRunningBookingId(state) ? null : state.homeCard.shown;
