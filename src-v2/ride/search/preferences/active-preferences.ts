import { createSelector } from '@reduxjs/toolkit';
import { selectSearchId } from '@/app/rider/user-selectors';
import { selectIsPetRide, selectIsTransitEnabled } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import type { RidePreferences } from '../../preferences/preference-rules';
import { selectRidePreferences } from '../../preferences/preferences-slice';
import { selectIsAutoAssignWanted, selectTripTypeSelection } from '../record/search-selectors';

/** The preferences that one search runs with. */
export const selectSearchPreferences = createSelector(
  [selectIsPetRide, selectTripTypeSelection, selectIsTransitEnabled, selectIsAutoAssignWanted],
  (isPetRide, tripType, isTransitEnabled, isAutoAssign = true): RidePreferences => ({
    isPetRide,
    isBusiness: tripType === 'BUSINESS',
    isTransitEnabled,
    isAutoAssign,
  }),
);

/** Those of the search on screen; without one, the standing preferences. */
export const selectActivePreferences = (state: AppState) =>
  selectSearchId(state) ? selectSearchPreferences(state) : selectRidePreferences(state);
