/*
 * Carries out what the controls of this home ask for. A control describes its wish as an action,
 * and one switch sends it to the search, a booking flow, the bus code or a quick trip. Both kinds
 * of search share one helper and differ in stage and source. The caller supplies the recentring of
 * the map, which runs before the flow that needs it is opened.
 */
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { logEvent } from '@/app/analytics/log-event';
import { BottomSheetStage, SearchInput, SearchType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { startSearch } from '@/places/search/start/start-search';
import { navigateToPremiumBusSourceDest } from '@/transit/buses/open-bus-tracking';
import { goToSingleModeBooking, type TransitModeName } from '../modes/transit-modes';
import { openBusCode } from '../overlay/open-bus-code';
import { openQuickTrip } from '../quick-trips/open-quick-trip';
import type { QuickTripSuggestion } from '../quick-trips/quick-trip-suggestions';

/** What the controls of the home for all ways of travelling can ask for. */
export type MultimodalHomeAction =
  | { type: 'PLAN_JOURNEY' | 'GO_TO_UNIVERSAL_SEARCH' | 'GO_TO_OTP_BUS' }
  | { type: 'GO_TO_SINGLE_MODE_BOOKING'; payload: { bookingType: TransitModeName } }
  | { type: 'QUICK_TRIP_PRESS'; payload: { suggestion: QuickTripSuggestion } }
  | { type: 'GO_TO_PREMIUM_BUS_SOURCE_DEST'; payload: { busData: TransportRoute } };

/**
 * Starts the search first and then makes the destination the active input, so that this choice is
 * written after the search's own setup. The haptic tick comes last.
 */
function searchTransit(stage: BottomSheetStage, source: string) {
  startSearch({ stage, source, searchType: SearchType.PUBLIC_TRANSPORT });
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
  hapticEffect('selection');
}

/**
 * The action's `type` narrows its payload in each case. A new member of the union needs its own
 * case here, as there is no default and an unmatched action does nothing.
 */
export function handleMultimodalHomeAction(action: MultimodalHomeAction, recenterLocation: () => void) {
  switch (action.type) {
    case 'PLAN_JOURNEY':
      logEvent('ZV_HOME_PLAN_JOURNEY');
      recenterLocation();
      return searchTransit(BottomSheetStage.Search, 'mm_home');
    case 'GO_TO_UNIVERSAL_SEARCH':
      logEvent('VR_UNIVERSAL_SEARCH_CLICK');
      recenterLocation();
      return searchTransit(BottomSheetStage.UniversalSearch, 'mm_home_universal');
    case 'GO_TO_SINGLE_MODE_BOOKING':
      // Of the single modes, just the taxi recentres the map first; the others go straight to
      // their booking.
      if (action.payload.bookingType === 'Taxi') recenterLocation();
      return goToSingleModeBooking(action.payload.bookingType);
    case 'GO_TO_OTP_BUS':
      return openBusCode();
    case 'QUICK_TRIP_PRESS':
      return openQuickTrip(action.payload.suggestion);
    case 'GO_TO_PREMIUM_BUS_SOURCE_DEST': {
      // Dispatched before navigating, so the flow context is already in the store when the next
      // screen opens.
      dispatch(setActiveFlowContext('home_premium'));
      return navigateToPremiumBusSourceDest(action.payload.busData.code);
    }
  }
}
