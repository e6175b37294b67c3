/*
 * Offers a rider who is already on a journey other ways to reach the same destination. A search
 * runs once when the sheet opens, and its result is kept in local state together with the ends it
 * was made for. The journeys then pass through the bus type preference, the excluded modes and the
 * chosen sort order before they are drawn and tagged. Only a press on one of them writes to the
 * store and moves on to the journey's details, so closing the sheet leaves the rider's own search
 * as it was.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import type { LatLong, LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { Shimmer } from '@/design/loading/Shimmer';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { dummyLocationAddress } from '@/places/addresses/location-transforms';
import { sortJourneys } from '@/ride/search/record/journey-order';
import type { JourneyFilterOptions } from '@/ride/search/record/search-record';
import { searchActions } from '@/ride/search/record/search-slice';
import {
  initiateJourneySearch,
  keepAsSearchedPlaces,
  storeJourneySearch,
} from '../../journey/journey-search';
import type { JourneyHandlerContext } from '../../live/engine/handlers/handler-context';
import { destinationName } from '../../live/engine/props/live-words';
import { JourneyFilterOption } from '../../planning/options/JourneyFilterOption';
import { SourceDestinationCard } from '../../planning/view/SourceDestinationCard';
import { selectBusTypes, withChosenBuses } from '../../preferences/bus-types';
import type { SwitchableMode } from '../../preferences/TransitOption';
import { currentLocationAsSource } from '../../search/stop-locations';
import { PopUpModalConfig } from '../sheets/PopUpModalConfig';
import { PublicTransitItem } from './PublicTransitItem';
import { popupTexts as texts } from './popup-texts';

/**
 * Compares a journey with the list on screen, so a filter can move a tag to another journey. Ties
 * share a tag, and the checks run in order: of two journeys that take 30 and 45 minutes and cost
 * 20 and 10, the first is EARLIEST and the second AFFORDABLE. A journey that is both quickest and
 * cheapest gets EARLIEST alone. A missing duration counts as 0.
 */
function tagOf(journey: JourneyData, all: readonly JourneyData[]) {
  if (all.every(other => (other.duration ?? 0) >= (journey.duration ?? 0))) return 'EARLIEST';
  if (all.every(other => other.totalMinFare >= journey.totalMinFare)) return 'AFFORDABLE';
  return journey.modes.includes('Taxi') ? 'HYBRID' : undefined;
}

/** A search needs an address for each of its ends; the name stands in for it. */
function searchedPlace({ lat, lon }: LatLong, name?: string): LocationObject {
  const place = currentLocationAsSource(lat, lon);
  // A given name wins over the title that the coordinates yield; the empty string keeps the title
  // a string when neither exists.
  const title = name ?? place.title ?? '';
  return { ...place, title, addressComponents: dummyLocationAddress(title) };
}

/**
 * Takes the destination from the last leg, not the current one, and falls back to the current leg
 * when the list of legs is empty. The source is the rider's location on the current leg, so the
 * result changes as the rider moves.
 */
function endsFromHere({ allLegs, currentLeg }: JourneyHandlerContext) {
  const last = allLegs.at(-1) ?? currentLeg;
  const [here, there] = [currentLeg.riderLocation, last.staticInfo.destination.latLong];
  return { source: searchedPlace(here), destination: searchedPlace(there, destinationName(last)) };
}

/**
 * Returns the ends beside the search, because the rider may have moved by the time the answer
 * comes and the later steps need the ends that were really searched.
 */
async function searchFromHere(context: JourneyHandlerContext) {
  const ends = endsFromHere(context);
  return { ends, search: await initiateJourneySearch({}, ends) };
}

/**
 * Other ways from where the rider is to the journey's destination. The rider's
 * search stays until one is chosen.
 */
export function OptionsModal({
  context,
  onChoose,
  onClosePress,
}: {
  context: JourneyHandlerContext;
  /** Told before the journeys become the rider's search, with that search's id. */
  onChoose(searchId: string): void;
  onClosePress(): void;
}) {
  const t = useTranslate();
  const theme = useTheme();
  const busTypes = useAppSelector(selectBusTypes);
  // Stays undefined until a search succeeds, which is what keeps the filters hidden and the
  // skeleton showing.
  const [found, setFound] = useState<Awaited<ReturnType<typeof searchFromHere>>>();
  const [error, setError] = useState<unknown>();
  const hasFailed = error !== undefined;
  const [excluded, setExcluded] = useState<readonly SwitchableMode[]>([]);
  const [sortedBy, setSortedBy] = useState<JourneyFilterOptions>();
  // Serves both the first load and the retry. Clearing the error first makes the query count as
  // fetching again, so the skeleton replaces the failure while the new attempt runs.
  const search = () => {
    setError(undefined);
    searchFromHere(context).then(setFound, setError);
  };
  const searchAtOnce = useEffectEvent(search);
  // The empty dependency list means one search for each time the sheet is mounted. Without it,
  // each new context with a fresh rider location could start another.
  useEffect(() => searchAtOnce(), []);

  // Before the answer the card follows the live location; afterwards it stays with the ends that
  // the listed journeys belong to.
  const { source, destination } = found?.ends ?? endsFromHere(context);
  // Excluding a mode drops each journey that uses it on even one leg, not just those made up of it
  // entirely.
  const wanted =
    found &&
    withChosenBuses(found.search.journeys, busTypes).filter(
      ({ modes }) => !excluded.some(mode => modes.includes(mode)),
    );
  // Until the rider picks an order, the journeys keep the one in which the filters left them.
  const data = wanted && sortedBy ? sortJourneys(wanted, sortedBy) : wanted;
  // Hands the chosen journey over in a fixed order: the caller is told and the sheet closed, then
  // the places and the search are stored, and only then is the journey selected under that
  // search's id and its details opened.
  const choose = (journey: JourneyData) => {
    if (!found) return;
    const { searchId } = found.search;
    onChoose(searchId);
    onClosePress();
    keepAsSearchedPlaces(found.ends);
    storeJourneySearch(found.search);
    // Not by way of the rider's search, which may be the one for a driver.
    dispatch(searchActions.setSelectedJourney({ id: searchId, payload: journey }));
    // Passes the id of the journey under way, so that the details know which one the new choice
    // would replace.
    goToJourneyDetails({ searchId, ends: found.ends, insteadOf: context.journeyId });
  };
  return (
    <PopUpModalConfig testID="popup-options" title={t(texts.OtherOptions)} onClosePress={onClosePress}>
      <View style={theme.style('flex-row')}>
        <SourceDestinationCard source={source.title} destination={destination.title} />
      </View>
      {data && (
        <JourneyFilterOption
          excluded={excluded}
          onExclude={setExcluded}
          sortedBy={sortedBy}
          onSort={setSortedBy}
        />
      )}
      <View style={theme.style('min-h-60 gap-2')}>
        <LoadedContent
          query={{ data, isError: hasFailed, error, isFetching: !found && !hasFailed, refetch: search }}
          skeleton={['first', 'second'].map(place => (
            <Shimmer key={place} width="100%" height={104} borderRadius={16} />
          ))}
          empty={{ icon: 'search', titleKey: texts.NoOtherWays }}
        >
          {shown =>
            shown.map(journey => (
              <PublicTransitItem
                key={journey.journeyId}
                journey={journey}
                tag={tagOf(journey, shown)}
                onPress={() => choose(journey)}
              />
            ))
          }
        </LoadedContent>
      </View>
    </PopUpModalConfig>
  );
}
