import { createSlice, type WithSlice } from '@reduxjs/toolkit';
import { type AppState, addSlice } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

/** Whether the home map follows the buses around the rider, where the edition shows them. */
const liveBusesSlice = createSlice({
  name: 'liveBuses',
  initialState: { isTracking: true },
  reducers: {
    liveBusTrackingToggled(state) {
      state.isTracking = !state.isTracking;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof liveBusesSlice> {}
}
addSlice(liveBusesSlice);

export const { liveBusTrackingToggled } = liveBusesSlice.actions;
export const selectIsLiveBusTracking = ({ liveBuses }: AppState) => liveBuses.isTracking;
export const selectShowsLiveBuses = (state: AppState) => selectAppConfig(state).appType === 'multimodal';

/** The home map's own zoom where it shows buses: a ride's surroundings are smaller. */
export const selectBusesZoom = (state: AppState) =>
  selectShowsLiveBuses(state) ? selectAppConfig(state).flowConfig.nearByBusConfig.defaultZoom : undefined;
