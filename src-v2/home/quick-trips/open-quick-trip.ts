/*
 * Handles the press on a suggested trip: it gives haptic feedback, records the flow and the click,
 * and then goes one of two ways. A bus with a route code goes to `openBusRoute`; anything else, a
 * bus without a route code included, goes to the journey details.
 */
import { logPrefixEvent } from '@/app/analytics/click-events';
import { setActiveFlowContext } from '@/app/analytics/flow-context-slice';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { hapticEffect } from '@/design/press/haptics';
import { openBusRoute } from '@/transit/buses/open-bus-tracking';
import type { QuickTripSuggestion } from './quick-trip-suggestions';

/** Follows the bus of a usual trip, or opens the journey by rail with its ticket. */
export function openQuickTrip({ destination, variant, directBooking }: QuickTripSuggestion) {
  const { vehicleType, fromStop, toStop, routeCode } = directBooking;
  hapticEffect('selection');
  // Set before the click is logged and before either way on is taken.
  dispatch(setActiveFlowContext('home_quick_trip_card'));
  logPrefixEvent('ZV_HOME', 'quick_trip_clicked', {
    destination: destination.title ?? '',
    variant,
    vehicleType,
    bookingType: 'direct',
  });
  // The navigation is handed over as a callback, so `openBusRoute` decides when it runs.
  if (vehicleType === 'BUS' && routeCode)
    return openBusRoute({ routeCode, from: fromStop, to: toStop }, () =>
      navigate('busTracking', {
        routeCode,
        vehicleType,
        searchType: 'route',
        fromScreenType: 'quickTrip',
        sourceStop: fromStop,
        destinationStop: toStop,
      }),
    );
  // Only 'METRO' sets the single-mode flag; 'SUBWAY', for example, leaves it false.
  return goToJourneyDetails({
    originStop: fromStop,
    destinationStop: toStop,
    routeCode,
    vehicleType,
    isSingleModeMetro: vehicleType === 'METRO',
  });
}
