/*
 * Turns the saved places and the city's hour into one ride card, with the frequent places beneath
 * it. `quickRideOf` picks the ride, and whether it comes with a place decides what a press does.
 * Until the saved places are there, neither card is drawn.
 */
import { View } from 'react-native';
import { SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import { navigate } from '@/app/routes/navigate';
import { hourInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { getLocationFromSavedLoc } from '@/places/saved/saved-place-location';
import { useSavedLocations } from '@/places/saved/use-saved-locations';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { FrequentPlacesCard } from './FrequentPlacesCard';
import { quickRideOf } from './quick-ride';
import { SingleClickRideCard } from './SingleClickRideCard';

/** The rider's own places in the Ferrox design: one ride that is likely now, and the places visited often. */
export function QuickRide() {
  const saved = useSavedLocations();
  const themeColors = useThemeColors();
  const { goTo } = useGoToPlace();
  // Follows the clock, so a screen left open changes from the ride to work to the ride home at
  // noon.
  const hour = useEachSecond(() => hourInCity(serverNow()));
  if (!saved) return null;
  const { place, ...rideData } = quickRideOf(saved, hour);
  // Without a place the mode is 'addHome' or 'addWork', so one comparison is enough to find the
  // tag.
  const press = () =>
    place
      ? goTo(getLocationFromSavedLoc(place), 'home_single_click_ride', SearchEntrySource.OneClickRide)
      : navigate('addFavourite', { intendedTag: rideData.mode === 'addHome' ? 'Home' : 'Work' });
  return (
    <View style={{ paddingTop: 16, gap: 16 }}>
      <SingleClickRideCard rideData={rideData} themeColors={themeColors} onPress={press} />
      <FrequentPlacesCard />
    </View>
  );
}
