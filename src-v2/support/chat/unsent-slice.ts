import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';

/**
 * What the rider has typed to support and not sent, by subject: the app may lead
 * them away in the middle of it.
 */
const slice = createSlice({
  name: 'unsentToSupport',
  initialState: { texts: {} as Record<string, string> },
  reducers: {
    noteUnsent({ texts }, { payload }: PayloadAction<{ subject: string; text: string }>) {
      if (payload.text) texts[payload.subject] = payload.text;
      else delete texts[payload.subject];
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof slice> {}
}
addSlice(slice, { saved: { version: 1, fields: ['texts'] } });

export const { noteUnsent } = slice.actions;
export const selectUnsent = (state: AppState, subject: string) =>
  slice.selectSlice(state).texts[subject] ?? '';
