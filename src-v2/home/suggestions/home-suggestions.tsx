import { createContext, type ReactNode, use } from 'react';
import { getLocationFromSavedLoc } from '@/places/saved/saved-place-location';
import { useSavedLocations } from '@/places/saved/use-saved-locations';
import { useSuggestions } from '@/places/suggestions/use-suggestions';

const SuggestionsContext = createContext<ReturnType<typeof useSuggestions>>({
  suggestions: [],
  source: 'recents',
  areRanked: false,
});

/**
 * Where the rider is likely to go, but for the favourites, which have a row of their own. It is one list for
 * all that lies within, or a card that comes later would repeat places of the one above it.
 */
export function SuggestionsOfHome({ children }: { children: ReactNode }) {
  const favourites = (useSavedLocations() ?? []).map(getLocationFromSavedLoc);
  return <SuggestionsContext value={useSuggestions(undefined, favourites)}>{children}</SuggestionsContext>;
}

export const useHomeSuggestions = () => use(SuggestionsContext);
