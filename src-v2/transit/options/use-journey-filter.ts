import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectJourneys } from '@/ride/search/record/search-selectors';
import { selectBusTypes, withChosenBuses } from '../preferences/bus-types';
import type { SwitchableMode } from '../preferences/TransitOption';

/** The search's journeys, and those of them that use only the modes and buses that the rider wants. */
export function useJourneyFilter() {
  const journeys = useAppSelector(selectJourneys) ?? [];
  const busTypes = useAppSelector(selectBusTypes);
  const [excluded, onExclude] = useState<readonly SwitchableMode[]>([]);
  const shown = journeys.filter(({ modes }) => !excluded.some(mode => modes.includes(mode)));
  return { journeys, shown: withChosenBuses(shown, busTypes), excluded, onExclude };
}
