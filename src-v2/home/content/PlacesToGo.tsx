import { View } from 'react-native';
import { markSearchEntry, SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useRecentSearchesSnapshot } from '@/places/memory/recent-searches';
import { modifyLocationArrayDistance } from '@/places/predictions/distance-text';
import { useFreshSavedLocations } from '@/places/saved/use-saved-locations';
import { CardSearch } from '@/places/search/results/CardSearch';
import { SavedPlaceChips } from '@/places/search/results/SavedPlaceChips';
import { usePlaceChoice } from '@/places/search/steps/use-place-choice';
import { startSearch } from '../start-search';

const SHOWN_RECENTS = 5;

/** The rider's favourites and recent places: each is one press away from a ride. */
export function PlacesToGo() {
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  const recents = modifyLocationArrayDistance(
    (useRecentSearchesSnapshot() ?? []).slice(0, SHOWN_RECENTS),
    rider,
  );
  const { choose, resolving } = usePlaceChoice(0, () => {});
  useFreshSavedLocations();

  const goTo = (place: LocationObject, source: string, entry: SearchEntrySource) => {
    if (resolving) return;
    startSearch({ stage: BottomSheetStage.Home, source });
    markSearchEntry(entry, source);
    void choose(place);
  };
  return (
    <>
      <SavedPlaceChips
        resolving={resolving}
        onChoose={place => goTo(place, 'home_favourite', SearchEntrySource.SavedLocation)}
      />
      {recents.length > 0 && (
        <View style={tailwind.style('pt-4')}>
          <Text
            textKey="RecentPlaces"
            type="subhead-700"
            accessibilityRole="header"
            style={tailwind.style('px-5 pb-1')}
          />
          {recents.map((place, index) => (
            <CardSearch
              key={`${place.placeId}-${place.title}`}
              testID={`home-recent-${index}`}
              place={place}
              isLoading={place.title === resolving?.title}
              onPress={() => goTo(place, 'home_recent', SearchEntrySource.RecentTrip)}
            />
          ))}
        </View>
      )}
    </>
  );
}
