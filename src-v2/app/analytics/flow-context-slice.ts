import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '../store/store';

/** The entry point through which the rider came into the current flow ("nearbyBus"); it marks every event. */
const flowContextSlice = createSlice({
  name: 'flowContext',
  initialState: { activeFlowContext: null as string | null },
  reducers: {
    setActiveFlowContext(state, { payload }: PayloadAction<string>) {
      state.activeFlowContext = payload;
    },
    clearActiveFlowContext(state) {
      state.activeFlowContext = null;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof flowContextSlice> {}
}
addSlice(flowContextSlice);

export const { setActiveFlowContext } = flowContextSlice.actions;
/** @public Flows replace one another today. */
export const { clearActiveFlowContext } = flowContextSlice.actions;
export const selectActiveFlowContext = (state: AppState) => state.flowContext.activeFlowContext;
