/*
 * Shows the places that home suggests and turns a press on one into a ride. The layout chosen by
 * configuration gets only the destinations and hands the pressed one back; `choose` then finds the
 * suggestion it came from and passes its start on to `goTo`. In return, `resolving` flows from
 * `goTo`'s hook to the layout, which can mark the place being prepared.
 */
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import { navigate } from '@/app/routes/navigate';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { createVariantComponent } from '@/config/create-variant-component';
import {
  type RecentSearchesVariant,
  recentSearchesVariantOf,
} from '@/places/suggestions/recent-searches-variant';
import { suggestionTexts } from '@/places/suggestions/suggestion-texts';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import type { SuggestionSource } from '@/places/suggestions/use-suggestions';
import { useHomeSuggestions } from './home-suggestions';
import { SuggestedLocationsClassic } from './SuggestedLocationsClassic';
import type { SuggestionListProps } from './suggestion-list';
import {
  LocationMemorySuggestions,
  SuggestedLocationsFerrox,
  SuggestedLocationsSivrel,
} from './suggestion-rows';
import { useSuggestedLists } from './use-suggested-lists';

const SuggestedLocations = createVariantComponent<SuggestionListProps, RecentSearchesVariant>({
  name: 'home.suggestedLocations',
  variants: {
    classic: SuggestedLocationsClassic,
    ferrox: SuggestedLocationsFerrox,
    sivrel: SuggestedLocationsSivrel,
    sivrelLocationMemory: LocationMemorySuggestions,
  },
  select: ({ uiConfig }) => recentSearchesVariantOf(uiConfig.homeScreenVariants),
  fallback: 'classic',
});

/**
 * The `Record` type demands an entry for each source, so a new source doesn't compile until it is
 * mapped. Trips and recents are counted alike.
 */
const entrySources: Record<SuggestionSource, SearchEntrySource> = {
  locationMemory: SearchEntrySource.LocationMemoryOneClickSuggestion,
  trips: SearchEntrySource.RecentTrip,
  recents: SearchEntrySource.RecentTrip,
  suggestions: SearchEntrySource.Suggestion,
};

/** Where the rider is likely to go now. One press prepares the ride. */
export function HomeSuggestions() {
  const { suggestions, source, areRanked } = useHomeSuggestions();
  const { goTo, resolving } = useGoToPlace();
  // Called for its effect alone. Like the hooks above, it has to stand before the early return,
  // since React needs the same hooks in every render.
  useSuggestedLists();
  if (suggestions.length === 0) return null;

  const choose = (place: LocationObject) => {
    logEvent('VR_SUGGESTION_SELECTED', { destination: place.title ?? '' }, ['VelkaRombu']);
    // The layout knows destinations only, so the start is looked up again by place. It is
    // undefined if nothing matches, and the first match wins if several do.
    const start = suggestions.find(({ destination }) => isSamePlace(destination, place))?.start;
    // The source goes along twice: as it is, and translated into the entry source for analytics.
    goTo(place, source, entrySources[source], start);
  };
  return (
    <View style={{ marginTop: -8 }}>
      <SuggestedLocations
        titleKey={areRanked ? suggestionTexts.SuggestedForYou : 'RecentPlaces'}
        locations={suggestions.map(({ destination }) => destination)}
        resolving={resolving}
        onItemPress={choose}
        onViewAll={() => navigate('recentTrips')}
        onAddFavouritePress={() => navigate('addFavourite')}
      />
    </View>
  );
}
