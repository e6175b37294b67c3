import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { hostEvents } from '@/platform/host/host-events';
import { selectSearch } from '../../search/record/search-selectors';
import { selectLookingForRides } from './looking-for-rides-slice';
import { openPushedRide } from './open-pushed-ride';
import { isWaitingForDriver } from './waiting-stages';
import { watchSearch } from './watch-search';

/** A search rests while the rider's wish is on its way to the backend: what is seen then belongs to neither. */
const selectIsWaiting = (state: AppState) =>
  isWaitingForDriver(state.session.bottomSheetStage) &&
  !selectSearch(state).estimatesStarted &&
  !selectLookingForRides(state).isCancelling;

/** Looks for a driver for as long as one is wanted, whatever is on screen meanwhile. It shows nothing. */
export function DriverSearch() {
  const isWaiting = useAppSelector(selectIsWaiting);
  const searchId = useAppSelector(state => selectSearchId(state));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search is watched anew
  useEffect(() => (isWaiting ? watchSearch() : undefined), [isWaiting, searchId]);
  useEffect(() => (isWaiting ? hostEvents.listen('onFCMReceived', openPushedRide) : undefined), [isWaiting]);
  return null;
}
