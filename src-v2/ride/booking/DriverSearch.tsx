import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectSearch } from '../search/search-selectors';
import { selectLookingForRides } from './driver-search/looking-for-rides-slice';
import { watchSearch } from './driver-search/watch-search';

const waitingStages: readonly BottomSheetStage[] = [
  BottomSheetStage.LookingForRides,
  BottomSheetStage.SelectQuote,
];

/** A search rests while the rider's wish is on its way to the backend: what is seen then belongs to neither. */
const selectIsWaiting = (state: AppState) =>
  waitingStages.includes(state.session.bottomSheetStage) &&
  !selectSearch(state).estimatesStarted &&
  !selectLookingForRides(state).isCancelling;

/** Looks for a driver for as long as one is wanted, whatever is on screen meanwhile. It shows nothing. */
export function DriverSearch() {
  const isWaiting = useAppSelector(selectIsWaiting);
  const searchId = useAppSelector(state => selectSearchId(state));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search is watched anew
  useEffect(() => (isWaiting ? watchSearch() : undefined), [isWaiting, searchId]);
  return null;
}
