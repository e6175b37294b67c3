/*
 * Reduces a journey to what is needed to book it again, provided that exactly one of its legs has
 * a vehicle type. `getDirectBookingFromLegs` finds that leg and has `stationOf` check both ends.
 * The fare is the caller's to supply, for instance from `railFareOf`.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { legEnds, legLines } from '../../legs/leg-ends';
import { extractCategories } from '../../legs/passengers/selections';
import { unitPriceOf } from '../../legs/passengers/totals';
import { modeOfTravel, type VehicleType } from '../../modes/modes';

/** What it takes to book the only transit ride of a journey again. */
export interface DirectBooking {
  vehicleType: VehicleType;
  fromStop: TransportStation;
  toStop: TransportStation;
  /** Where the rider first changes lines. */
  switchStop?: TransportStation;
  routeCode?: string;
  fare?: number;
}

/**
 * Coordinates are compared with undefined so that 0 stays valid. A blank name falls back to the
 * code.
 */
function stationOf(stop: FRFSStationAPI | undefined, vehicleType: VehicleType): TransportStation | undefined {
  const { code, name, lat, lon } = stop ?? {};
  return code && lat !== undefined && lon !== undefined
    ? { code, name: name?.trim() || code, lat, lon, vehicleType }
    : undefined;
}

export function getDirectBookingFromLegs(
  legs: readonly LegInfo[] = [],
  fare?: number,
): DirectBooking | undefined {
  // Legs without a vehicle type drop out here. A metro leg and a bus leg fill both names, and the
  // journey is turned down.
  const [leg, another] = legs.filter(({ legExtraInfo }) => modeOfTravel(legExtraInfo.tag)?.vehicleType);
  const vehicleType = modeOfTravel(leg?.legExtraInfo.tag)?.vehicleType;
  if (!leg || another || !vehicleType) return undefined;
  const { origin, destination } = legEnds(leg);
  const [fromStop, toStop] = [
    stationOf(origin?.stop, vehicleType),
    stationOf(destination?.stop, vehicleType),
  ];
  if (!fromStop || !toStop) return undefined;

  const info = leg.legExtraInfo;
  // A bus booking leaves out the fare, even if one was passed in.
  if (info.tag === 'Bus') return { vehicleType, fromStop, toStop, routeCode: info.contents.routeCode };
  const [first, second] = legLines(leg) ?? [];
  // With lines from A to Change and from Change to B, this is Change. With a single line it stays
  // undefined.
  const switchStop = second && stationOf(first?.destinationStop, vehicleType);
  return { vehicleType, fromStop, toStop, switchStop, routeCode: first?.routeCode, fare };
}

/** What one ticket of the booked category costs on a metro or train leg. */
function getQuantityOneFareFromLeg(leg: LegInfo | undefined) {
  const categories = leg && legLines(leg) ? extractCategories(leg) : [];
  // Takes the first category that has a quantity selected, or else the first one listed.
  const category = categories.find(each => each.categorySelectedQuantity) ?? categories[0];
  return category && unitPriceOf(category);
}

export const railFareOf = (legs: readonly LegInfo[]) =>
  getQuantityOneFareFromLeg(legs.find(leg => legLines(leg)));
