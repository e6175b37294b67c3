import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { RIDE_PREFERENCE_KEY_BY_ID, type RidePreferenceId, toggleRidePreference } from './preference-rules';
import { preferenceRows } from './preference-table';
import { commitPreferences, selectPreferenceConfig, selectStandingPreferences } from './preferences-slice';

/** The standing preferences as rows. A change counts at once and is kept on the device. */
export function useRidePreferences() {
  const prefs = useAppSelector(selectStandingPreferences);
  const config = useAppSelector(selectPreferenceConfig);
  const toggle = (id: RidePreferenceId) => {
    const changed = toggleRidePreference(prefs, RIDE_PREFERENCE_KEY_BY_ID[id], config);
    commitPreferences(changed, true);
    // Turning transit off also clears the session's flag, or the search on screen would keep asking for
    // transit. Turning it on counts from the next search.
    if (!changed.isTransitEnabled) dispatch(sessionActions.setIsTransitEnabled(false));
  };
  return { rows: preferenceRows(prefs, config), toggle };
}
