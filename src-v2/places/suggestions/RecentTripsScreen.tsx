/*
 * Shows two lists in one screen: the suggestions, then the recent searches and trip destinations
 * that they don't already cover. Both go through the same `section` helper, and a press on a row
 * in either starts a ride there through `goTo`. With nothing in either list, an empty state takes
 * their place.
 */
import { View } from 'react-native';
import { SearchEntrySource } from '@/app/analytics/telemetry/search/search-journey';
import { goBack } from '@/app/routes/navigate';
import { useStillHere } from '@/app/routes/use-still-here';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { joined } from '../addresses/location-transforms';
import { selectTripDestinations } from '../memory/memory-selectors';
import { useRecentSearchesSnapshot } from '../memory/recent-searches';
import { CardSearch } from '../search/results/CardSearch';
import { placeRowLines } from '../search/results/place-row-lines';
import { suggestionTexts as texts } from './suggestion-texts';
import { useGoToPlace } from './use-go-to-place';
import { useSuggestions, VIEW_MORE_SUGGESTION_SLOTS } from './use-suggestions';

/** The longer list of places that the rider goes to. A row starts a ride there. */
export function RecentTripsScreen() {
  const theme = useTheme();
  const t = useTranslate();
  const { suggestions, areRanked } = useSuggestions(VIEW_MORE_SUGGESTION_SLOTS);
  const places = suggestions.map(({ destination }) => destination);
  // Searches stand before trip destinations, so where both hold the same place, the filter below
  // keeps the searched one. A snapshot that isn't there counts as empty.
  const recent = [...(useRecentSearchesSnapshot() ?? []), ...useAppSelector(selectTripDestinations)];
  // A place stays only if neither a suggestion nor an earlier recent entry is the same. For
  // recents A, B, A with B suggested, just the first A is left.
  const others = recent.filter(
    (place, index) => ![...places, ...recent.slice(0, index)].some(other => isSamePlace(other, place)),
  );
  const isStillHere = useStillHere();
  // Asked when the callback runs, not at the press, so goBack is skipped once the rider is
  // elsewhere.
  const { goTo, resolving } = useGoToPlace(() => isStillHere() && goBack());

  const nameOfRow = (place: LocationObject) => {
    const { heading, subheading } = placeRowLines(place);
    return t(texts.DestinationNamed, [joined(heading, subheading)]);
  };
  // An empty list renders nothing, not even its heading. `firstIndex` carries the numbering on
  // from one section to the next: after 3 suggestions the other places start at
  // `recent_trip_row_3`, so test IDs and event indexes don't repeat. The key adds title and
  // latitude because `placeId` is optional.
  const section = (titleKey: AnyTextKey, listed: LocationObject[], firstIndex: number) =>
    listed.length > 0 && (
      <View style={theme.style('pb-3')}>
        <Text
          textKey={titleKey}
          type="body-1"
          tone="muted"
          accessibilityRole="header"
          style={theme.style('px-5 pt-2 pb-1')}
        />
        {listed.map((place, i) => (
          <CardSearch
            key={`${place.placeId}-${place.title}-${place.lat}`}
            testID={`recent_trip_row_${firstIndex + i}`}
            eventName="recent_trip_row"
            eventProps={{ index: firstIndex + i }}
            accessibilityLabel={nameOfRow(place)}
            place={place}
            isLoading={isSamePlace(place, resolving)}
            onPress={() => goTo(place, 'recent_trips', SearchEntrySource.RecentTrip)}
          />
        ))}
      </View>
    );

  return (
    <Screen titleKey={texts.RecentTrips} isPadded={false} testID="recent-trips">
      {section(areRanked ? texts.SuggestedForYou : 'RecentPlaces', places, 0)}
      {section(texts.OtherRecentPlaces, others, places.length)}
      {places.length + others.length === 0 && (
        <StateView
          icon="clock"
          titleKey={texts.NoRecentTrips}
          descriptionKey={texts.NoRecentTripsDescription}
        />
      )}
    </Screen>
  );
}
