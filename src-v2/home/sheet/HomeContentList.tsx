/*
 * Lists the rider's saved places and recent searches in the scrolling part of the home sheet. Both
 * lead to goTo, which starts a search and then hands the place to usePlaceChoice. While a place is
 * being resolved further presses do nothing, and a recent place with the same title shows that it
 * is loading.
 */
import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useRecentSearches } from '@/places/memory/use-recent-searches';
import { modifyLocationArrayDistance } from '@/places/predictions/distance-text';
import { useFreshSavedLocations } from '@/places/saved/use-saved-locations';
import { CardSearch } from '@/places/search/CardSearch';
import { SavedPlaceChips } from '@/places/search/SavedPlaceChips';
import { usePlaceChoice } from '@/places/search/use-place-choice';
import { startSearch } from '../start-search';

const SHOWN_RECENTS = 5;

/** What the rider is likely to want next: each place is one press away from a ride. */
export function HomeContentList() {
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  // The list is cut to five before the distances are added, so places that aren't shown cost no
  // work. The rider's coordinates may be undefined here, when the store has no current location.
  const recents = modifyLocationArrayDistance(useRecentSearches().slice(0, SHOWN_RECENTS), rider);
  const { choose, resolving } = usePlaceChoice(0, () => {});
  useFreshSavedLocations();

  const goTo = (place: LocationObject, source: string) => {
    // Without this check a second press would start another search while the first choice is still
    // under way.
    if (resolving) return;
    // The source tells a press on a saved place from one on a recent place. The search starts
    // before the choice, and goTo doesn't wait for the choice to finish.
    startSearch({ stage: BottomSheetStage.Home, source });
    void choose(place);
  };
  return (
    <BottomSheetScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={tailwind.style('pt-4 pb-6')}
    >
      <SavedPlaceChips onChoose={place => goTo(place, 'home_favourite')} />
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
              onPress={() => goTo(place, 'home_recent')}
            />
          ))}
        </View>
      )}
    </BottomSheetScrollView>
  );
}
