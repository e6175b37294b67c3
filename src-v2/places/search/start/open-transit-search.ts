import { navigate } from '@/app/routes/navigate';
import { BottomSheetStage, SearchType } from '@/app/session/session-enums';
import type { AppState } from '@/app/store/store';
import { selectAppReadableName } from '@/config/selectors';
import { startSearch } from './start-search';

/** In the transit edition, "Where are you going?" means by bus, metro and train. */
export const selectSearchesTransit = (state: AppState) => selectAppReadableName(state) === 'Teravin';

/** Opens the search for stops, routes and places. */
export const openTransitSearch = (source: string) =>
  startSearch({ stage: BottomSheetStage.UniversalSearch, source, searchType: SearchType.PUBLIC_TRANSPORT });

/** The same from another tab: the search lies over home. */
export function openTransitSearchOnHome(source: string) {
  navigate('homeTab_homeScreen');
  // Of two screens opened in one tick, only the second may show.
  setTimeout(() => openTransitSearch(source));
}
