/*
 * Lists the journeys of the current search as cards and hides those that use a mode the rider has
 * excluded. The journeys come from the store, the excluded modes from state of this screen, and
 * the list is worked out anew on each render. Without journeys it says that there are none for the
 * route; when the filter hides them all, it offers to lift the filter.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { tailwind } from '@/design/styling/utility-classes';
import { selectJourneys } from '@/ride/search/record/search-selectors';
import type { SwitchableMode } from '../preferences/TransitOption';
import { JourneyFilterOption } from './JourneyFilterOption';
import { openSelectedJourney, selectPublicTransportItem } from './JourneysAmongEstimates';
import { optionTexts as texts } from './option-texts';
import { PublicTransportCard } from './PublicTransportCard';

/** All journeys that a ride search has found, to sort, narrow and open. */
export function JourneyOptions() {
  const journeys = useAppSelector(selectJourneys) ?? [];
  const [excluded, setExcluded] = useState<readonly SwitchableMode[]>([]);
  // One excluded mode is enough to hide a journey: with metro excluded, one by bus and metro goes,
  // one by bus alone stays.
  const shown = journeys.filter(({ modes }) => !excluded.some(mode => modes.includes(mode)));
  return (
    <Screen titleKey={texts.JourneyOptionsTitle} testID="journey-options">
      <View style={tailwind.style('grow gap-3')}>
        <JourneyFilterOption excluded={excluded} onExclude={setExcluded} />
        {shown.map(journey => (
          <PublicTransportCard
            key={journey.journeyId}
            journey={journey}
            handleOnPress={() => {
              // The choice is made first, because the opening call takes no journey and goes by
              // what is selected.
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
            action={{ textKey: texts.ShowAllModes, onPress: () => setExcluded([]) }}
          />
        )}
      </View>
    </Screen>
  );
}
