/*
 * Keeps a verified code and the device time of its verification as one pair, set and cleared
 * together. Loading this module adds the slice to the app's store. The selector accepts a state
 * without the slice and then gives null, the same as when nothing has been verified.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

const nothingVerified = { verifiedOtp: null as string | null, lastUpdated: null as number | null };

/** The bus code that was last verified to activate a pass. No screen reads it today. */
const passActivationSlice = createSlice({
  name: 'passActivation',
  initialState: nothingVerified,
  reducers: {
    setVerifiedOtp: {
      // The clock is read here because a reducer has to stay pure.
      prepare: (verifiedOtp: string) => ({ payload: { verifiedOtp, lastUpdated: Date.now() } }),
      reducer: (_, { payload }: PayloadAction<typeof nothingVerified>) => payload,
    },
    clearVerifiedOtp: () => nothingVerified,
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof passActivationSlice> {}
}
addSlice(passActivationSlice);

export const { setVerifiedOtp, clearVerifiedOtp } = passActivationSlice.actions;

export const selectVerifiedOtp = (state: Partial<AppState>) => state.passActivation?.verifiedOtp ?? null;
