import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '../store/store';

/** The sections that the payment SDK's view opens, each under the name by which it is asked for. */
export const initialHybridFlags: Record<string, boolean> = {
  favourites: false,
  safety: false,
  addHome: false,
  addWork: false,
  emergencyContactScreen: false,
  addFav: false,
  addContacts: false,
};

const appinfoSlice = createSlice({
  name: 'appinfo',
  initialState: { wentToHybridSection: initialHybridFlags },
  reducers: {
    /** Each visit turns the section's flag over. */
    setWentToHybridSection({ wentToHybridSection }, { payload }: PayloadAction<string>) {
      wentToHybridSection[payload] = !wentToHybridSection[payload];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof appinfoSlice> {}
}
addSlice(appinfoSlice);

export const { setWentToHybridSection } = appinfoSlice.actions;
/** @public No screen reads the flags yet. */
export const selectWentToHybridSection = (state: AppState) => state.appinfo.wentToHybridSection;
