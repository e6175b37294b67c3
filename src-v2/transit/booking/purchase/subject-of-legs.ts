import type { LegInfo } from '@/api/entities/transit/journeys';
import { legEnds } from '../../legs/leg-ends';
import { busExtrasOf, transitLegsOf } from '../../legs/leg-extras';
import { getLegSignature } from '../../legs/leg-signature';
import type { Selections } from '../../legs/passengers/selections';
import { modeOfTravel } from '../../modes/modes';
import { findRouteByCode } from '../../network/network-lookups';
import { otherLinesOf } from '../../network/other-lines';
import { stopsOfRoute } from '../../network/route-stops';
import { getTransportData } from '../../network/transport-data-store';
import { type ChosenRide, subjectOf } from './subject';

function rideOf(leg: LegInfo): ChosenRide {
  const { origin, destination } = legEnds(leg);
  return {
    mode: modeOfTravel(leg.travelMode)?.vehicleType,
    from: origin?.stop,
    to: destination?.stop,
    tripId: busExtrasOf(leg)?.tripId,
    way: getLegSignature(leg),
  };
}

/** What tickets for these legs of a journey are for. */
export const subjectOfLegs = (
  legs: readonly LegInfo[],
  passengersOf?: (leg: LegInfo) => Selections | undefined,
  amount?: number,
) =>
  subjectOf(
    transitLegsOf(legs).map(leg => ({ ...rideOf(leg), passengers: passengersOf?.(leg) })),
    amount,
  );

/** The rides between any two stops of a bus ride, if its ticket is good on one of these routes. */
function partsOf(leg: LegInfo, routeCodes: readonly string[]): ChosenRide[] {
  const bus = busExtrasOf(leg);
  const network = getTransportData();
  const route = network && findRouteByCode(bus?.routeCode, network.routes);
  if (!bus || !route) return [];
  const lines = [route.shortName, ...otherLinesOf(bus)];
  const isGoodOn = (code: string) => lines.includes(findRouteByCode(code, network.routes)?.shortName ?? '');
  if (!routeCodes.some(isGoodOn)) return [];
  const stops = stopsOfRoute(network, route);
  const [first, last] = [bus.originStop, bus.destinationStop].map(end =>
    stops.findIndex(({ code }) => code === end.code),
  );
  const ridden = first === -1 ? [] : stops.slice(first, (last ?? -1) + 1);
  return ridden.flatMap((from, at) => ridden.slice(at + 1).map(to => ({ ...rideOf(leg), from, to })));
}

/**
 * All that held tickets for these legs are good for on some routes. Whoever boards a bus late, or
 * leaves it early, needs no other one.
 */
export const coveredByTickets = (legs: readonly LegInfo[], routeCodes: readonly string[]) =>
  subjectOf(transitLegsOf(legs).flatMap(leg => [rideOf(leg), ...partsOf(leg, routeCodes)]));
