import { use, useEffect, useState } from 'react';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { selectWhereRiderIs } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import {
  areImportsFinished,
  selectIsLocationMemoryEnabled,
  selectLocationMemory,
} from '@/places/memory/memory-selectors';
import { useSavedLocations } from '@/places/saved/use-saved-locations';

const LONGEST_WAIT_MS = 3000;

const selectArePastTripsKnown = (state: AppState) =>
  selectIsLocationMemoryEnabled(state, 'suggestions')
    ? areImportsFinished(selectLocationMemory(state))
    : selectCachedDestinations(state) !== undefined;

/** The older suggestions need a position. */
const selectCanRank = (state: AppState) =>
  selectIsLocationMemoryEnabled(state, 'suggestions') || !!selectWhereRiderIs(state);

/**
 * Whether the rider's own places have come. On a new phone that takes a moment, and all that stands below
 * them waits for it, so that nothing slides away under the finger.
 */
export function useArePlacesKnown() {
  const saved = useSavedLocations();
  const arePastTripsKnown = useAppSelector(selectArePastTripsKnown);
  const canRank = useAppSelector(selectCanRank);
  const { isOff } = use(PositionAccessContext);
  const [isWaitOver, setIsWaitOver] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsWaitOver(true), LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return isWaitOver || (!!saved && arePastTripsKnown && (canRank || isOff));
}
