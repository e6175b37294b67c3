import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { walkApplied } from '../record/ride-search-actions';
import { selectAreWalkOptionsOpen } from './walk-selectors';

/** What the map and its switch need to know of the sheets. None of it outlives a restart. */
interface WalkView {
  /** The sheet of walks, as it was last measured. */
  optionsCover?: { height: number };
  /** When the focus switch was asked to draw attention to itself. */
  nudgeAt?: number;
}

const walkViewSlice = createSlice({
  name: 'walkView',
  initialState: {} as WalkView,
  reducers: {
    setOptionsCover(view, { payload }: PayloadAction<{ height: number }>) {
      view.optionsCover = payload;
    },
  },
  extraReducers: builder =>
    builder.addCase(walkApplied, (view, { payload }) => {
      view.nudgeAt = payload.takenAt;
    }),
});

declare module '@/app/store/store' {
  interface AppState {
    walkView: WalkView;
  }
}
addSlice(walkViewSlice);

export const { setOptionsCover } = walkViewSlice.actions;

export const selectOptionsCover = (state: AppState) =>
  selectAreWalkOptionsOpen(state) ? state.walkView.optionsCover : undefined;
export const selectNudgeAt = (state: AppState) => state.walkView.nudgeAt;
