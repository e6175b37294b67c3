import { createSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/** In the store because the banner opens the sheet too, and that lies outside the choice of ride. */
const preferencesSheetSlice = createSlice({
  name: 'preferencesSheet',
  initialState: { isOpen: false },
  reducers: {
    openPreferences: () => ({ isOpen: true }),
    closePreferences: () => ({ isOpen: false }),
  },
});

declare module '@/app/store/store' {
  interface AppState {
    preferencesSheet: { isOpen: boolean };
  }
}
addSlice(preferencesSheetSlice);

export const { openPreferences, closePreferences } = preferencesSheetSlice.actions;
export const selectArePreferencesOpen = (state: AppState) => state.preferencesSheet.isOpen;
