/*
 * Marks the session as a public transport search each time the calling screen gains focus, and
 * ends that search again: the exit logs an event, drops the keyboard and then leaves the place
 * search.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { SearchInput, SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';

/** Makes the search one for public transport whenever the screen is focused. Returns whether it is. */
export function useTransitSearchType() {
  const isFocused = useIsFocused();
  useEffect(() => {
    // Losing focus dispatches nothing, so the session keeps this type and input until something
    // else sets them.
    if (!isFocused) return;
    dispatch(sessionActions.setSearchType(SearchType.PUBLIC_TRANSPORT));
    dispatch(sessionActions.setActiveInput(SearchInput.Destination));
  }, [isFocused]);
  return isFocused;
}

export function exitTransitSearch() {
  logEvent('VR_UNIVERSAL_SEARCH_EXIT');
  Keyboard.dismiss();
  leaveSearch('universal_search_exit');
}
