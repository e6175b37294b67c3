/*
 * Connects the favourites row to the home screen. It picks the row's look and decides what a press
 * does, while FavouritesComponentFlow loads and draws the pills. The place that goTo is looking up
 * is passed back down, so that its pill can show a spinner.
 */
import { SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import type { FavouriteKind } from '@/places/saved/favourite-tag-rules';
import { getLocationFromSavedLoc } from '@/places/saved/saved-place-location';
import { recentSearchesVariantOf } from '@/places/suggestions/recent-searches-variant';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { FavouritesComponentFlow } from './FavouritesComponentFlow';
import type { FavouriteRow, SavedLocType } from './favourite-rows';

/**
 * ADD_FAV has no entry on purpose of the Partial type: its lookup gives undefined, and the screen
 * opens without an intended tag.
 */
const kindToAdd: Partial<Record<SavedLocType, FavouriteKind>> = { ADD_HOME: 'Home', ADD_WORK: 'Work' };

/** The favourites on the home screen: a press goes there, or saves what is missing. */
export function Favourites({ isMultimodal = false }) {
  const variants = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenVariants);
  const { goTo, resolving } = useGoToPlace();

  const press = ({ place, savedLocType }: FavouriteRow) => {
    if (!place) return navigate('addFavourite', { intendedTag: kindToAdd[savedLocType] });
    goTo(getLocationFromSavedLoc(place), 'home_favourite', SearchEntrySource.SavedLocation);
  };
  // A variant other than ferrox falls back to classic, and a multimodal home screen overrides
  // both.
  const ownLook = recentSearchesVariantOf(variants) === 'ferrox' ? 'ferrox' : 'classic';
  return (
    <FavouritesComponentFlow
      look={isMultimodal ? 'multimodal' : ownLook}
      resolving={resolving}
      onFavouriteItemPress={press}
    />
  );
}
