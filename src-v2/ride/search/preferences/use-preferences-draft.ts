import { useState } from 'react';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { selectRider, selectSearchId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import {
  normalizeRidePreferences,
  RIDE_PREFERENCE_KEY_BY_ID,
  type RidePreferenceId,
  type RidePreferences,
  toggleRidePreference,
  toSearchSeedPreferences,
} from '../../preferences/preference-rules';
import { preferenceRows } from '../../preferences/preference-table';
import {
  commitPreferences,
  selectPreferenceConfig,
  selectRememberRidePreferences,
  selectRidePreferences,
} from '../../preferences/preferences-slice';
import { selectIsBeingBooked } from '../record/search-selectors';
import { searchActions } from '../record/search-slice';
import { selectIsScheduled } from '../time/use-schedule-ride';
import { selectActivePreferences } from './active-preferences';
import { closePreferences } from './preferences-sheet-slice';

/** Gives the search on screen the rider's new preferences. Only transit needs a new search. */
function handleFilterUpdate(prefs: RidePreferences) {
  const state = store.getState();
  // A search that is being repeated takes over the preferences of the one before.
  const id = selectSearchId(state) ?? selectRider(state).searchIdBeforeRequest;
  // The ride is just being booked with the earlier preferences.
  if (selectIsBeingBooked(state)) return;
  if (id) {
    const { tripTypeSelection } = toSearchSeedPreferences(prefs);
    dispatch(searchActions.setTripTypeSelection({ id, payload: tripTypeSelection }));
    dispatch(sessionActions.setIsPetRide(prefs.isPetRide));
    dispatch(searchActions.setIsAutoAssign({ id, payload: prefs.isAutoAssign }));
    if (!prefs.isTransitEnabled) dispatch(searchActions.setSelectedJourney({ id, payload: null }));
  }
  if (prefs.isTransitEnabled === state.session.isTransitEnabled) return;
  dispatch(sessionActions.setIsTransitEnabled(prefs.isTransitEnabled));
  if (prefs.isTransitEnabled) dispatch(sessionActions.setRetrySearch(true));
}

const close = () => void dispatch(closePreferences());

const FOR_NOW_ONLY = { enabled: false, defaultValue: false };

/** The working copy of an open preferences sheet. Nothing counts before `update`. */
export function usePreferencesDraft() {
  const usualConfig = useAppSelector(selectPreferenceConfig);
  const standing = useAppSelector(selectRidePreferences);
  // A search with public transport finds rides for now only, so a ride for later can't have it.
  const isForLater = useAppSelector(selectIsScheduled);
  const config = isForLater ? { ...usualConfig, transit: FOR_NOW_ONLY } : usualConfig;
  const active = useAppSelector(selectActivePreferences);
  const [prefs, setPrefs] = useState(() => normalizeRidePreferences(active, config));
  const [remember, setRemember] = useState(useAppSelector(selectRememberRidePreferences));
  return {
    rows: preferenceRows(prefs, config),
    toggle: (id: RidePreferenceId) =>
      setPrefs(toggleRidePreference(prefs, RIDE_PREFERENCE_KEY_BY_ID[id], config)),
    remember,
    toggleRemember: () => setRemember(!remember),
    close,
    update() {
      logPrefixEvent('TRIP_TYPE_SELECTOR_MODAL_UPDATE_BUTTON', 'clicked', {
        tripType: toSearchSeedPreferences(prefs).tripTypeSelection,
        pet_ride: prefs.isPetRide,
      });
      const { isTransitEnabled } = isForLater ? standing : prefs;
      commitPreferences(normalizeRidePreferences({ ...prefs, isTransitEnabled }, usualConfig), remember);
      handleFilterUpdate(prefs);
      close();
    },
  };
}
