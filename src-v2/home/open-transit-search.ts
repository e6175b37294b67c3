import { navigate } from '@/app/routes/navigate';
import { BottomSheetStage, SearchType } from '@/app/session/session-enums';
import { type AppState, store } from '@/app/store/store';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { isSearchRunning } from './running-search';
import { startSearch } from './start-search';

/** In the transit edition, "Where are you going?" means by bus, metro and train. */
export const selectSearchesTransit = (state: AppState) => selectAppReadableName(state) === 'Teravin';

/** Opens the search for stops, routes and places: as a screen of its own with the new home, else in the home sheet. */
export function openTransitSearch(source: string) {
  if (isSearchRunning()) return;
  if (selectAppConfig(store.getState()).flowConfig.enableNewHomeScreenForUlvo)
    navigate('universalSearchScreen');
  startSearch({ stage: BottomSheetStage.UniversalSearch, source, searchType: SearchType.PUBLIC_TRANSPORT });
}
