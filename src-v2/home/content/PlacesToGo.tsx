/*
 * Shows the rider's saved places as chips and, below them, a list of suggested or recent places
 * with a link to the full list of trips. Both kinds of press end in the same goTo, which receives
 * the place along with two labels telling where the choice was made. The place being resolved
 * comes back from the same hook and marks the matching chip or row as loading. Without suggestions
 * the whole lower block is left out, its title and link included.
 */
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import { navigate } from '@/app/routes/navigate';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { modifyLocationArrayDistance } from '@/places/predictions/distance-text';
import { useFreshSavedLocations } from '@/places/saved/use-saved-locations';
import { CardSearch } from '@/places/search/results/CardSearch';
import { SavedPlaceChips } from '@/places/search/results/SavedPlaceChips';
import { suggestionTexts } from '@/places/suggestions/suggestion-texts';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { useSuggestions } from '@/places/suggestions/use-suggestions';

/** The rider's favourites and likely destinations: each is one press away from a ride. */
export function PlacesToGo() {
  // Undefined while no current position is held; the distance helper below is then called without
  // one.
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  // The areRanked flag describes the list as a whole: it switches the title between "suggested"
  // and "recent" and decides whether a press is logged as a suggestion.
  const { places, areRanked } = useSuggestions();
  const { goTo, resolving } = useGoToPlace();
  // Called for its effect alone; the chips below do not receive anything from it.
  useFreshSavedLocations();

  // Used by the rows only. The chips call goTo directly with their own labels, so a saved place
  // never logs the suggestion event.
  const choose = (place: LocationObject) => {
    if (areRanked) logEvent('VR_SUGGESTION_SELECTED', { destination: place.title ?? '' }, ['VelkaRombu']);
    goTo(place, 'home_recent', SearchEntrySource.RecentTrip);
  };
  // Each row's key joins place id, title and latitude, so two entries that share an id but differ
  // in title or latitude remain separate rows. The test id uses the position in the list instead
  // and moves with the order.
  return (
    <>
      <SavedPlaceChips
        resolving={resolving}
        onChoose={place => goTo(place, 'home_favourite', SearchEntrySource.SavedLocation)}
      />
      {places.length > 0 && (
        <View style={tailwind.style('pt-4')}>
          <View style={tailwind.style('flex-row items-center justify-between gap-3 px-5 pb-1')}>
            <Text
              textKey={areRanked ? suggestionTexts.SuggestedForYou : 'RecentPlaces'}
              type="subhead-700"
              accessibilityRole="header"
            />
            <Pressable
              testID="home-view-more"
              eventName="home-view-more"
              accessibilityRole="button"
              hitSlop={12}
              onPress={() => navigate('recentTrips')}
            >
              <Text textKey={suggestionTexts.ViewMore} type="callout-2" tone="info" />
            </Pressable>
          </View>
          {modifyLocationArrayDistance(places, rider).map((place, index) => (
            <CardSearch
              key={`${place.placeId}-${place.title}-${place.lat}`}
              testID={`home-recent-${index}`}
              place={place}
              isLoading={isSamePlace(place, resolving)}
              onPress={() => choose(place)}
            />
          ))}
        </View>
      )}
    </>
  );
}
