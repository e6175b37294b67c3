import type { LegInfo } from '@/api/entities/transit/journeys';
import { legEnds } from '../../legs/leg-ends';
import { busExtrasOf, transitLegsOf } from '../../legs/leg-extras';
import { getLegSignature } from '../../legs/leg-signature';
import type { Selections } from '../../legs/passengers/selections';
import { modeOfTravel } from '../../modes/modes';
import { findRouteByCode } from '../../network/network-lookups';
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

/** The rides between any two stops of a bus ride. */
function partsOf(leg: LegInfo): ChosenRide[] {
  const bus = busExtrasOf(leg);
  const network = getTransportData();
  if (!bus || !network) return [];
  const stops = stopsOfRoute(network, findRouteByCode(bus.routeCode, network.routes));
  const [first, last] = [bus.originStop, bus.destinationStop].map(end =>
    stops.findIndex(({ code }) => code === end.code),
  );
  const ridden = first === -1 ? [] : stops.slice(first, (last ?? -1) + 1);
  return ridden.flatMap((from, at) => ridden.slice(at + 1).map(to => ({ ...rideOf(leg), from, to })));
}

/** All that held tickets for these legs are good for. Whoever boards a bus late, or leaves it early, needs no other one. */
export const coveredByTickets = (legs: readonly LegInfo[]) =>
  subjectOf(transitLegsOf(legs).flatMap(leg => [rideOf(leg), ...partsOf(leg)]));
