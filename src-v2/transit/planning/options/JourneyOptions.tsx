/*
 * Draws a card for each journey that passes the rider's filter; pressing a card chooses the
 * journey in the store and then opens its details. The full list, the narrowed list and the filter
 * come from one call of useJourneyFilter, so they agree in every render. The full list is kept to
 * tell two empty outcomes apart: nothing found at all, or nothing left after narrowing.
 */
import { View } from 'react-native';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { tailwind } from '@/design/styling/utility-classes';
import { JourneyFilterOption } from './JourneyFilterOption';
import { openSelectedJourney, selectPublicTransportItem } from './JourneysAmongEstimates';
import { optionTexts as texts } from './option-texts';
import { PublicTransportCard } from './PublicTransportCard';
import { useJourneyFilter } from './use-journey-filter';

/** All journeys that a ride search has found, to sort, narrow and open. */
export function JourneyOptions() {
  // Excluded modes are local state of this hook call, so the screen opens with none excluded,
  // whereas the sort order is read from the search in the store.
  const { journeys, shown, filter } = useJourneyFilter();
  return (
    <Screen titleKey={texts.JourneyOptionsTitle} testID="journey-options">
      <View style={tailwind.style('grow gap-3')}>
        <JourneyFilterOption {...filter} />
        {shown.map(journey => (
          <PublicTransportCard
            key={journey.journeyId}
            journey={journey}
            handleOnPress={() => {
              // The choice comes first, so that the store already holds this journey when its
              // details open. During a booking the choice is left as it was, but the details open
              // all the same.
              selectPublicTransportItem(journey);
              openSelectedJourney();
            }}
          />
        ))}
        {journeys.length === 0 && (
          <StateView icon="train" titleKey={texts.PublicTransitNotAvailableForRoute} />
        )}
        {journeys.length > 0 && shown.length === 0 && (
          <StateView
            icon="search"
            titleKey={texts.NoJourneysWithModes}
            action={{ textKey: texts.ShowAllModes, onPress: () => filter.onExclude([]) }}
          />
        )}
      </View>
    </Screen>
  );
}
