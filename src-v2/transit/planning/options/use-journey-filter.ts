import { useState } from 'react';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import type { JourneyFilterOptions } from '@/ride/search/record/search-record';
import {
  selectIsBeingBooked,
  selectJourneys,
  selectSearch,
  selectSelectedJourney,
} from '@/ride/search/record/search-selectors';
import { searchActions } from '@/ride/search/record/search-slice';
import { selectBusTypes, withChosenBuses } from '../../preferences/bus-types';
import type { SwitchableMode } from '../../preferences/TransitOption';

type Narrow = (journeys: readonly JourneyData[]) => readonly JourneyData[];

/** Sorts the journeys, and chooses the first of those that the rider sees. */
function sort(order: JourneyFilterOptions, narrow: Narrow) {
  const state = store.getState();
  const id = selectSearchId(state);
  if (selectIsBeingBooked(state)) return;
  const chosen = selectSelectedJourney(state);
  dispatch(searchActions.setSelectedJourneyFilter({ id, payload: order }));
  const [first] = narrow(selectJourneys(store.getState()) ?? []);
  // With a journey chosen, no ride may stay chosen beside it.
  if (first) dispatch(searchActions.setSelectedPricingItems({ id, payload: undefined }));
  dispatch(searchActions.setSelectedJourney({ id, payload: first ?? chosen }));
}

/** The search's journeys, and those of them that use only the modes and buses that the rider wants. */
export function useJourneyFilter() {
  const journeys = useAppSelector(selectJourneys) ?? [];
  const busTypes = useAppSelector(selectBusTypes);
  const [excluded, onExclude] = useState<readonly SwitchableMode[]>([]);
  const sortedBy = useAppSelector(state => selectSearch(state).selectedJourneyFilter);
  const narrow: Narrow = all =>
    withChosenBuses(
      all.filter(({ modes }) => !excluded.some(mode => modes.includes(mode))),
      busTypes,
    );
  return {
    journeys,
    shown: narrow(journeys),
    filter: { excluded, onExclude, sortedBy, onSort: (order: JourneyFilterOptions) => sort(order, narrow) },
  };
}
