/*
 * Runs the transit search of the home sheet. It holds the typed text and the chosen filters, has
 * useUniversalSearch turn them into results, and leaves the drawing to UniversalSearchUI. A
 * pressed result goes through press, which lets one run at a time and marks its row as busy, and
 * from there to choose, which remembers the result and acts on it. The text and filters live only
 * as long as UniversalSearch stays mounted.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { shouldUseUlvoNewHome } from '@/config/ulvo-new-home';
import { hapticEffect } from '@/design/press/haptics';
import { askForPickup } from '@/places/search/steps/ask-for-pickup';
import { checkCityAndGoOn } from '@/places/search/steps/next-stage';
import type { SearchResultItem } from '../../network/search/result-items';
import { NO_FILTERS, toggled } from '../../network/search/search-filters';
import { createHandleTransitItemPress } from '../press-result';
import { identityOf } from '../search-results';
import { exitTransitSearch, useTransitSearchType } from '../search-session';
import { useResultPress } from '../use-result-press';
import { useUniversalSearch } from '../use-universal-search';
import { UniversalSearchUI } from './UniversalSearchUI';

/** This search has no field for the start, so the place search asks for it. */
const onConfirmPickup = () => askForPickup(isWanted => checkCityAndGoOn('source', '', isWanted));

function UniversalSearch() {
  // Called for its effect as well: it sets the search type and the active input in the session on
  // focus.
  const isInFront = useTransitSearchType();
  const [searchText, setSearchText] = useState('');
  const [filters, setFilters] = useState(NO_FILTERS);
  const search = useUniversalSearch({ searchText, filters, recentsOrder: 'frequency' });
  const { busyId, press, isStillWanted } = useResultPress();

  async function choose(item: SearchResultItem) {
    hapticEffect('selection');
    Keyboard.dismiss();
    // Places, which have the type 'open', aren't added to the recent transit searches here. Others
    // are added before the press is handled, so they are kept even if handling them fails.
    if (item.searchType !== 'open') search.addRecentSearch(item);
    const { data, currentLocationCoords: origin } = search;
    // Awaited so that the task given to press lasts until the handler is done, and the row stays
    // busy that long.
    await createHandleTransitItemPress({ data, filters, origin, isStillWanted, onConfirmPickup })(item);
  }

  return (
    <UniversalSearchUI
      searchText={searchText}
      filters={filters}
      transitResults={search.combinedSearchResults}
      recentSearches={search.idleSearchResults}
      status={search.status}
      busyId={busyId}
      isInFront={isInFront}
      onSearchTextChange={setSearchText}
      onToggleFilter={filter => setFilters(toggled(filters, filter))}
      onTransitItemPress={item => press(identityOf(item), () => choose(item))}
      onExit={exitTransitSearch}
    />
  );
}

/** One box in the home sheet for places, stops, stations and bus routes. */
export function UniversalSearchFlow() {
  // Without a separate search screen, the search stays mounted even when out of focus.
  const hasOwnScreen = shouldUseUlvoNewHome(useAppSelector(state => state.session.appName));
  const isFocused = useIsFocused();
  // The plan-ride search runs at the same stage, on a screen above; a field
  // down here would take its keyboard.
  return hasOwnScreen && !isFocused ? null : <UniversalSearch />;
}
