/*
 * Covers the screen with a map on which one exact point is chosen, and hands that point to the
 * caller. The place under the pin comes from the map, and a search result can move the pin
 * elsewhere. Both ways end in the same place value, which the lower card shows and the button
 * confirms. Nothing is stored here: the caller decides what to do with the place and when to close
 * the map.
 */
import { use } from 'react';
import { ScrollView, View } from 'react-native';
import type { LatLong, LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { Header } from '@/design/header/Header';
import { InputField } from '@/design/inputs/InputField';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { selectCurrentRegion } from '@/maps/map-slice';
import { useMapPin } from '@/places/pin/use-map-pin';
import { locationByPlaceId, useAutocomplete } from '@/places/predictions/use-autocomplete';
import { LocationSearchOptions } from '@/places/predictions/use-location-predictions';
import { CardSearch } from '@/places/search/results/CardSearch';

interface MapLocationSelectorProps {
  initialLocation: LatLong;
  /**
   * Gets the place as it is, without the defaults used for display, so title and formattedAddress
   * may be absent.
   */
  onLocationSelect: (place: LocationObject) => void;
  onClose: () => void;
}

/** The place under the pin; a point whose address can't be had can be chosen as well. */
function useChosenPlace(initialLocation: LatLong) {
  // The map reference comes from the context of MapProvider, so this hook has to run in a
  // component below that provider.
  const { mapRef } = use(MapContext);
  const { place, goTo } = useMapPin('destination', initialLocation);
  const { latitude, longitude } = useAppSelector(state =>
    selectCurrentRegion(state, mapRef.current?.mapId),
  ).region;
  // Stands in while no place is known for the pin. Three spellings meet here: the map region has
  // latitude and longitude, LatLong has lat and lon, and LocationObject has lat and lng. Until the
  // region has coordinates, the initial ones are used.
  const point: LocationObject = {
    lat: latitude || initialLocation.lat,
    lng: longitude || initialLocation.lon,
    tag: 'AUTOCOMPLETE',
  };
  return { place: place ?? point, goTo };
}

/**
 * Kept apart from MapLocationSelector because its hooks need the map context, which exists only
 * inside the provider.
 */
function SelectorLayers({ initialLocation, onLocationSelect, onClose }: MapLocationSelectorProps) {
  const { place, goTo } = useChosenPlace(initialLocation);
  const { searchData, searchText, setSearchText, locationSearchStatus } = useAutocomplete();
  const { bottom } = useSafeAreaInsets();
  // These defaults serve the card only. A bare point has neither title nor subtitle, so it reads
  // "A point on the map" with its coordinates below: lat 12.9 and lng 77.6 show as "12.90000,
  // 77.60000".
  const { title = 'A point on the map', subtitle, lat = 0, lng = 0 } = place;

  return (
    <View pointerEvents="box-none" style={tailwind.style('flex-1 justify-between')}>
      <View style={[tailwind.style('bg-white rounded-b-3xl overflow-hidden pb-3'), { maxHeight: '50%' }]}>
        <Header title="Where is the phone?" onBackPress={onClose} />
        <InputField
          testID="mock-place-search"
          type="secondary"
          placeholder="Search"
          value={searchText}
          onChangeText={setSearchText}
          containerStyle={tailwind.style('mx-4')}
        />
        {searchText !== '' && (
          <ScrollView keyboardShouldPersistTaps="handled">
            {locationSearchStatus === LocationSearchOptions.LOCATIONS_NOT_FOUND && (
              <Text textKey="NoPlacesFound" style={tailwind.style('p-4 text-center')} />
            )}
            {searchData.map((found, i) => (
              <CardSearch
                key={found.placeId}
                testID={`search-result-${i}`}
                place={found}
                searchTerm={searchText}
                onPress={() => {
                  // An empty search text hides the result list, so the map is visible again before
                  // the place has been looked up.
                  setSearchText('');
                  // If the lookup yields no location, the pin stays where it is.
                  void locationByPlaceId(found).then(location => location && goTo(location));
                }}
              />
            ))}
          </ScrollView>
        )}
      </View>
      <View style={[tailwind.style('bg-white rounded-t-3xl p-5 gap-4'), { paddingBottom: bottom + 16 }]}>
        <View>
          <Text textWithoutTranslation={title} type="subhead-1" numberOfLines={1} />
          <Text
            textWithoutTranslation={subtitle ?? `${lat.toFixed(5)}, ${lng.toFixed(5)}`}
            type="body-subtext"
            numberOfLines={1}
          />
        </View>
        <Button
          testID="mock-place-confirm"
          text="Put the phone here"
          onPress={() => onLocationSelect(place)}
        />
      </View>
    </View>
  );
}

/** Picks the exact point at which the app takes the phone to be. */
export const MapLocationSelector = (props: MapLocationSelectorProps) => (
  <View style={tailwind.style('absolute inset-0 bg-white')}>
    <MapProvider
      mapId="MockCityMap"
      initialCoordinate={{ latitude: props.initialLocation.lat, longitude: props.initialLocation.lon }}
    >
      <SelectorLayers {...props} />
    </MapProvider>
  </View>
);
