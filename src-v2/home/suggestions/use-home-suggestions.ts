import { getLocationFromSavedLoc } from '@/places/saved/saved-place-location';
import { useSavedLocations } from '@/places/saved/use-saved-locations';
import { useSuggestions } from '@/places/suggestions/use-suggestions';

/** Where the rider is likely to go, but for the favourites, which have a row of their own. */
export function useHomeSuggestions() {
  const favourites = (useSavedLocations() ?? []).map(getLocationFromSavedLoc);
  return useSuggestions(undefined, favourites);
}
