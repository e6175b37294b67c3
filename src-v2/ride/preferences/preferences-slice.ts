import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isObject } from '@/api/codec/decoder';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { getJsonItem, getStringItem, setJsonItem, setStringItem } from '@/app/storage/storage';
import { type AppState, addSlice, dispatch } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import {
  DEFAULT_RIDE_PREFERENCES,
  type RidePreferenceConfig,
  type RidePreferences,
  resolveInitialRidePreferences,
} from './preference-rules';

interface PreferencesState {
  /** Null until the rider has chosen: the edition's defaults count then. */
  prefs: RidePreferences | null;
  /** Chosen for one ride only. They count in place of the others until the next search begins. */
  prefsOfRide: RidePreferences | null;
  /** Whether changes are kept for future rides. */
  remember: boolean;
}

const getSavedPreferences = () =>
  getJsonItem<unknown>('RIDE_PREFERENCES', null) === null
    ? null
    : getJsonItem('RIDE_PREFERENCES', DEFAULT_RIDE_PREFERENCES);

const getSavedRememberFlag = () => getStringItem('RIDE_PREFERENCES_REMEMBER') === 'true';
const saveRememberFlag = (flag: boolean) => setStringItem('RIDE_PREFERENCES_REMEMBER', String(flag));

const preferencesSlice = createSlice({
  name: 'ridePreferences',
  initialState: (): PreferencesState => ({
    prefs: getSavedPreferences(),
    prefsOfRide: null,
    remember: getSavedRememberFlag(),
  }),
  reducers: {
    setRidePreferences: (
      { prefs },
      { payload }: PayloadAction<{ chosen: RidePreferences; remember: boolean }>,
    ): PreferencesState => {
      const { chosen, remember } = payload;
      return remember
        ? { prefs: chosen, prefsOfRide: null, remember }
        : { prefs, prefsOfRide: chosen, remember };
    },
  },
  extraReducers: builder =>
    builder.addCase(sessionActions.searchStarted, state => {
      state.prefsOfRide = null;
    }),
});

declare module '@/app/store/store' {
  interface AppState {
    ridePreferences: PreferencesState;
  }
}
addSlice(preferencesSlice, {
  saved: {
    version: 1,
    fields: ['prefsOfRide'],
    checks: { prefsOfRide: saved => saved === null || isObject(saved) },
  },
  keptByLogout: ['prefs', 'remember'],
});

/** The choice counts for this ride. Remembered, it counts for all to come. */
export function commitPreferences(prefs: RidePreferences, remember: boolean) {
  dispatch(preferencesSlice.actions.setRidePreferences({ chosen: prefs, remember }));
  saveRememberFlag(remember);
  if (remember) setJsonItem('RIDE_PREFERENCES', prefs);
}

export const selectHasBusinessProfile = (state: AppState) =>
  selectAppConfig(state).flowConfig.businessProfileConfig.enableBusinessProfile &&
  !!selectUserProfile(state)?.businessProfileVerified;

const ALWAYS_OFF = { enabled: false, defaultValue: false };

/** The edition's limits, and those of the rider: business trips need a verified business profile. */
export const selectPreferenceConfig = createSelector(
  [
    (state: AppState) => selectAppConfig(state).flowConfig.ridePreferences,
    (state: AppState) => selectNewFeatureFlags(state).enablePetRide,
    selectHasBusinessProfile,
  ],
  (config, arePetsTaken, hasBusinessProfile): RidePreferenceConfig => ({
    ...config,
    ...(!arePetsTaken && { pet: ALWAYS_OFF }),
    ...(!hasBusinessProfile && { business: ALWAYS_OFF }),
  }),
);

/** The rider's choice for all rides. */
export const selectStandingPreferences = createSelector(
  [({ ridePreferences }: AppState) => ridePreferences.prefs, selectPreferenceConfig],
  resolveInitialRidePreferences,
);

/** The preferences with which each new search starts. */
export const selectRidePreferences = createSelector(
  [
    ({ ridePreferences }: AppState) => ridePreferences.prefsOfRide ?? ridePreferences.prefs,
    selectPreferenceConfig,
  ],
  resolveInitialRidePreferences,
);

export const selectRememberRidePreferences = (state: AppState) => state.ridePreferences.remember;
