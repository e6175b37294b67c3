import { useState } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import type { JourneyFilterOptions } from '@/ride/search/record/search-record';
import { selectIsBeingBooked, selectJourneys, selectSearch } from '@/ride/search/record/search-selectors';
import { searchActions } from '@/ride/search/record/search-slice';
import { selectBusTypes, withChosenBuses } from '../preferences/bus-types';
import type { SwitchableMode } from '../preferences/TransitOption';

function sort(payload: JourneyFilterOptions) {
  const state = store.getState();
  const id = selectSearchId(state);
  if (selectIsBeingBooked(state)) return;
  // Sorting chooses the first journey, so no ride may stay chosen beside it.
  dispatch(searchActions.setSelectedPricingItems({ id, payload: undefined }));
  dispatch(searchActions.setSelectedJourneyFilter({ id, payload }));
}

/** The search's journeys, and those of them that use only the modes and buses that the rider wants. */
export function useJourneyFilter() {
  const journeys = useAppSelector(selectJourneys) ?? [];
  const busTypes = useAppSelector(selectBusTypes);
  const [excluded, onExclude] = useState<readonly SwitchableMode[]>([]);
  const sortedBy = useAppSelector(state => selectSearch(state).selectedJourneyFilter);
  const shown = journeys.filter(({ modes }) => !excluded.some(mode => modes.includes(mode)));
  return {
    journeys,
    shown: withChosenBuses(shown, busTypes),
    filter: { excluded, onExclude, sortedBy, onSort: sort },
  };
}
