/*
 * Keeps one text for each of three kinds of vehicle, empty until an action has stored its
 * `variant` there. The reducers differ only in the field that `mark` gives them. A later action
 * overwrites the earlier text, so a caller that acts once per kind must read `getClientVariant`
 * before it dispatches.
 */
import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '../store/store';

/** The edition in which the rider's first cab, auto and bike ride were noted: each is reported once. */
const unseen = { cab_firstride: '', auto_firstride: '', bike_firstride: '' };
type Seen = typeof unseen;

const mark = (field: keyof Seen) => (state: Seen, action: PayloadAction<{ variant: string }>) => {
  state[field] = action.payload.variant;
};

const clientVariantSlice = createSlice({
  name: 'clientVariant',
  initialState: unseen,
  reducers: {
    setCab: mark('cab_firstride'),
    setAuto: mark('auto_firstride'),
    setBike: mark('bike_firstride'),
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof clientVariantSlice> {}
}
addSlice(clientVariantSlice, { saved: { version: 1 }, vital: 'all' });

export const { setCab, setAuto, setBike } = clientVariantSlice.actions;
export const getClientVariant = (state: AppState) => state.clientVariant;
