/*
 * Lays out the search for both ends of a shuttle ride, with its state and handlers taken from
 * useShuttleDestinationSearch. The two fields come first, then a notice if a choice failed or a
 * prompt for a start, then the results. If the stops are unavailable, a failure view with a retry
 * takes the place of the whole results area, the map button included. Saved places and the heading
 * appear only while nothing is typed.
 */
import { View } from 'react-native';
import type { ScreenProps } from '@/app/routes/screen-params';
import { LineIcon } from '@/design/icons/LineIcon';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { LocationSearchOptions } from '@/places/predictions/use-location-predictions';
import { FloatingMapButton } from '@/places/search/FloatingMapButton';
import { LocationList } from '@/places/search/results/LocationList';
import { SavedPlaceChips } from '@/places/search/results/SavedPlaceChips';
import { StartWanted } from '@/places/search/start/StartWanted';
import { shuttleTexts as texts } from '../shuttle-texts';
import { ShuttleSearchFields } from './ShuttleSearchFields';
import { useShuttleDestinationSearch } from './use-shuttle-destination-search';

/** Where a shuttle ride begins and ends. */
export function ShuttleDestinationSearch(props: ScreenProps<'shuttleDestinationSearch'>) {
  const theme = useTheme();
  // Chips and list rows both end in handleCardPress, which looks the place up, commits it and
  // navigates. It catches a failed lookup itself and turns it into the notice, which is why the
  // calls below can discard its promise.
  const search = useShuttleDestinationSearch(props);
  // The heading needs both the status LOCATIONS_FOUND and at least one place. A destination list
  // with recents in it has the status RECENTS and so gets no heading here.
  const { booking, activeField, notice, places, status, query, shuttleStops } = search;
  // Until the phone knows where the rider is, any stops are listed.
  const heading = places.some(({ nearest }) => nearest)
    ? texts.ShuttleStopsNearYou
    : texts.ShuttleStopsToGoTo;
  // The screen itself neither scrolls nor pads: the results take the height that is left, and the
  // parts above them set their own margins. StartWanted is held back while a notice shows, so the
  // rider never sees both hints at once.
  return (
    <Screen titleKey={texts.BookAShuttle} scrolls={false} isPadded={false} testID="shuttle-search">
      <ShuttleSearchFields
        booking={booking}
        activeField={activeField}
        sourceDistanceLabel={search.sourceDistanceLabel}
        onQueryChange={search.handleQueryChange}
        onSourcePress={search.handleSourcePress}
        onDestinationPress={search.handleDestinationPress}
      />
      {notice && (
        <View accessibilityLiveRegion="polite" style={theme.style('flex-row items-center gap-2 mx-5 mt-3')}>
          <LineIcon name="alert" size={18} color={theme.danger} />
          <Text textKey={notice} type="body-1" tone="danger" style={theme.style('flex-1')} />
        </View>
      )}
      {activeField === 'source' && !booking.source && !query && !notice && <StartWanted />}
      {shuttleStops.unavailable ? (
        <StateView
          testID="shuttle-stops-missing"
          icon="wifi"
          isFailure
          titleKey={texts.ShuttleStopsNotLoaded}
          descriptionKey="CheckConnection"
          action={{ textKey: 'Retry', onPress: shuttleStops.retry }}
        />
      ) : (
        <View style={theme.style('flex-1 gap-2 pt-3')}>
          {!query && (
            <SavedPlaceChips
              resolving={search.resolving}
              onChoose={place => void search.handleCardPress(place)}
            />
          )}
          <View style={theme.style('flex-1')}>
            {!query && status === LocationSearchOptions.LOCATIONS_FOUND && places.length > 0 && (
              <Text
                textKey={heading}
                type="body-1"
                accessibilityRole="header"
                tone="muted"
                style={theme.style('px-5 pt-1 pb-1')}
              />
            )}
            <LocationList
              places={places}
              status={status}
              link={search.link}
              searchTerm={query}
              resolving={search.resolving}
              onChoose={place => void search.handleCardPress(place)}
              onRetry={search.retry}
            />
            <FloatingMapButton handleOnPress={search.openMapPicker} />
          </View>
        </View>
      )}
    </Screen>
  );
}
