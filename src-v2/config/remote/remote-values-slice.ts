import { createSlice, type WithSlice } from '@reduxjs/toolkit';
import { addSlice } from '@/app/store/store';

/** Counts the changes of remote values. They live outside the store, and this tells screens to look again. */
const remoteValuesSlice = createSlice({
  name: 'remoteValues',
  initialState: { changes: 0 },
  reducers: {
    remoteValuesChanged(state) {
      state.changes++;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof remoteValuesSlice> {}
}
addSlice(remoteValuesSlice, { keptByLogout: 'all' });

export const { remoteValuesChanged } = remoteValuesSlice.actions;
