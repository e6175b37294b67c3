/*
 * Decides whether a booked seat may be moved and, if so, returns the function that starts it. That
 * function first stores what is being rescheduled in the journey state, then opens bus tracking
 * for the same route and stops. Callers treat an undefined result as "not offered".
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { dispatch } from '@/app/store/store';
import type { PremiumBusTicketConfig } from '@/config/editions/defaults/screen-config';
import type { BusTrackingParams } from '../../buses/tracking-params';
import { journeyActions } from '../../journey/journey-slice';
import type { RescheduleContext } from '../../journey/reschedule';
import { busExtrasOf } from '../../legs/leg-extras';
import { extractCategories } from '../../legs/passengers/selections';
import { calculateTotalTicketsFromExtraInfo } from '../../legs/passengers/totals';
import { wayTo } from '../ticket-exits';

/** Moves a booked seat to another trip, which is chosen in bus tracking. Nothing where that isn't allowed. */
export function rescheduleAction(
  journeyId: string,
  leg: LegInfo,
  { enableReschedule }: PremiumBusTicketConfig,
) {
  const bus = busExtrasOf(leg);
  const quantity = calculateTotalTicketsFromExtraInfo(leg.legExtraInfo);
  // A remaining count of 0 forbids the move, while a missing count doesn't.
  const isAllowed = enableReschedule && leg.isReschedulable && leg.remainingRescheduleCount !== 0;
  // Bus tracking needs a route, and without passengers there is no seat to move.
  if (!isAllowed || !bus?.routeCode || quantity === 0) return undefined;
  const { routeCode, originStop, destinationStop, tripId = '', tripStartTime } = bus;
  const stopOf = ({ code, name }: FRFSStationAPI) => ({ code, name, lat: 0, lon: 0 });

  const onReschedule = wayTo('busTracking', {
    routeCode,
    journeyId,
    sourceStop: stopOf(originStop),
    destinationStop: stopOf(destinationStop),
    vehicleType: 'BUS',
    searchType: 'route',
    trackingMode: 'PreBooking',
    fromScreenType: 'premiumBusSourceDestPicker',
    fromJourneyInfoScreen: false,
    isNearbyBus: false,
  } satisfies BusTrackingParams);
  // Built together with the action rather than at the press. A start time that is missing or can't
  // be parsed gives NaN, which `||` turns into undefined. Categories without passengers are left
  // out.
  const payload: RescheduleContext = {
    legOrder: leg.order,
    routeCode,
    quantity,
    currentTripId: tripId,
    sourceStopCode: originStop.code,
    destinationStopCode: destinationStop.code,
    originalTripEpochMs: Date.parse(tripStartTime?.[0] ?? '') || undefined,
    categories: extractCategories(leg)
      .map(each => ({ category: each.categoryName, count: each.categorySelectedQuantity ?? 0 }))
      .filter(({ count }) => count > 0),
  };
  // If `wayTo` gives no way to bus tracking, the result is undefined as well.
  return (
    onReschedule &&
    (() => {
      // Stored before leaving, so that the context is in place when bus tracking opens.
      dispatch(journeyActions.startJourneyReschedule({ id: journeyId, payload }));
      onReschedule();
    })
  );
}
