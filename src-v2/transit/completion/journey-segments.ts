/*
 * Flattens the legs of a journey into records of mode, fares, route and skip state, and works out
 * what the journey saves against a cab. A leg's fares come from the passengers chosen for it when
 * selections are given, otherwise from its own fare categories, with its estimated minimum fare as
 * the last resort. The savings function reads only times from those records, in seconds. It takes
 * distance and currency from the legs themselves, so both arguments must describe the same
 * journey.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { convertDistance } from '@/i18n/formats/distance';
import { transitTypeOfLeg } from '../journey/journey-summary';
import { legLines } from '../legs/leg-ends';
import { getRouteCodeForTransit } from '../legs/leg-routes';
import { isBookingPendingOrFailed } from '../legs/leg-status';
import {
  type Categories,
  extractCategories,
  getDefaultCategory,
  type LegCategorySelection,
} from '../legs/passengers/selections';
import {
  calculateTotalFareForLeg,
  calculateTotalPriceFromCategories,
  unitPriceOf,
} from '../legs/passengers/totals';
import { mapLegToVehicleState } from '../tickets/vehicle-state-of-leg';

type ChosenPassengers = Pick<LegCategorySelection, 'legOrder' | 'categories' | 'selections'>;

function priceForOne(categories: Categories) {
  const category = getDefaultCategory(categories);
  return category ? unitPriceOf(category) : 0;
}

/**
 * Gives a fare for one passenger and a fare for all of them. Once a selections list is passed, a
 * leg missing from it gets the estimate for both, and its own categories aren't consulted.
 */
function pricesOf(leg: LegInfo, selections: readonly ChosenPassengers[] | undefined) {
  const estimate = leg.estimatedMinFare?.amount ?? 0;
  if (selections) {
    const chosen = selections.find(({ legOrder }) => legOrder === leg.order);
    if (!chosen) return { one: estimate, all: estimate };
    const all = calculateTotalFareForLeg(chosen.categories, chosen.selections);
    return { one: priceForOne(chosen.categories), all };
  }
  const categories = extractCategories(leg);
  const [one, all] = [priceForOne(categories), calculateTotalPriceFromCategories(categories)];
  // The estimate replaces the pair only when both fares are zero. With one at 0 and all at 40, the
  // pair stays as it is.
  return one || all ? { one, all } : { one: estimate, all: estimate };
}

const riddenStates: readonly string[] = ['RIDESTARTED', 'RIDECLOSETODESTINATION', 'RIDEREACHEDDESTINATION'];

/**
 * A walk can't be skipped. A taxi counts as skipped until it has both a booking id and one of the
 * ridden states, so a booked taxi that never started is skipped too.
 */
function wasSkipped(leg: LegInfo) {
  const info = leg.legExtraInfo;
  if (info.tag === 'Walk') return false;
  const state = mapLegToVehicleState(leg);
  if (info.tag === 'Taxi') return !riddenStates.includes(state) || !info.contents.bookingId;
  // A ride on a pass needs no booking.
  if (leg.hasApplicablePasses && state === 'RIDEREACHEDDESTINATION') return false;
  return isBookingPendingOrFailed(leg) || state === 'RIDESKIPPED' || state === 'VEHICLEBOOKINGPENDING';
}

/** Each leg as a summary of the journey shows it. */
export const buildJourneySegments = (
  legs: readonly LegInfo[] | undefined,
  categorySelections: readonly ChosenPassengers[] | undefined,
  findRoute: Parameters<typeof getRouteCodeForTransit>[1],
  ignoreSkips = false,
) =>
  (legs ?? []).map(leg => {
    const info = leg.legExtraInfo;
    const { one, all } = pricesOf(leg, categorySelections);
    return {
      type: transitTypeOfLeg(leg),
      cost: Math.round(one),
      costWithQuantity: Math.round(all),
      distance: leg.estimatedDistance ?? null,
      routeCode: (info.tag !== 'Metro' && getRouteCodeForTransit(leg, findRoute)) || null,
      busStopsCount: info.tag === 'Bus' ? info.contents.alternateShortNames.length : undefined,
      time: leg.estimatedDuration,
      legOrder: leg.order,
      metroLineColor: info.tag === 'Metro' ? legLines(leg)?.[0]?.lineColor : undefined,
      isSkipped: !ignoreSkips && wasSkipped(leg),
      bookingAllowed: leg.bookingAllowed,
      hasApplicablePasses: leg.hasApplicablePasses ?? false,
    };
  });

export type JourneySegment = ReturnType<typeof buildJourneySegments>[number];

/** Its fares are India's, in rupees. */
const CAB = { baseFare: 65, baseKm: 2, farePerKm: 14, kmPerHour: 20 };

/**
 * Money and minutes saved against a cab. Either may be negative. In other currencies no cab fare is known.
 */
export function computeJourneySavings(
  { legs }: Pick<JourneyInfoResp, 'legs'>,
  segments: readonly Pick<JourneySegment, 'time'>[],
  fare: number,
) {
  const km = legs.reduce(
    (sum, { estimatedDistance: each }) =>
      sum + (each ? convertDistance(each.value, each.unit, 'Kilometer') : 0),
    0,
  );
  // A leg with no estimate doesn't count against rupees, but a single fare in another currency
  // turns the cab comparison off.
  const isInRupees = legs.every(({ estimatedMinFare: fare }) => !fare || fare.currency === 'INR');
  // For 10 km this is 65 + (10 - 2) * 14 = 177. It is false for other currencies and 0 when no leg
  // has a distance, and both end as no saving.
  const cabFare = isInRupees && km && Math.max(0, CAB.baseFare + (km - CAB.baseKm) * CAB.farePerKm);
  const minutes = segments.reduce((sum, { time = 0 }) => sum + time, 0) / 60;
  // A zero on either side means the figure is unknown, so the saving is 0 instead of a misleading
  // difference. For 10 km a cab takes 10 / 20 * 60 = 30 minutes, and a journey of 45 minutes gives
  // -15.
  const saved = (byCab: number | false, own: number) => (byCab && own ? Math.round(byCab - own) : 0);
  return { costSaved: saved(cabFare, fare), timeSaved: saved((km / CAB.kmPerHour) * 60, minutes) };
}
