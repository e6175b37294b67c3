import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import type { PremiumBusArrival, PremiumBusData, PremiumBusSlot } from './premium-slots';
import { NO_TRIP_ID } from './slot-tracking';

/** A trip with all that booking it takes. */
export interface ShuttleDayTrip
  extends Pick<PremiumBusSlot, 'routeCode' | 'sourceStopCode' | 'destinationStopCode'>,
    Partial<Pick<PremiumBusSlot, 'tripId' | 'vehicleNumber' | 'boardsAt'>> {
  arrival: PremiumBusArrival;
}

/** Identifies a trip in all answers. The ids in an answer change when earlier trips drop out. */
export const tripKey = (vehicleNumber = '', tripId = NO_TRIP_ID) =>
  tripId && tripId !== NO_TRIP_ID ? `${vehicleNumber}::${tripId}` : undefined;

/** Names each trip by its key, so that it stays the same trip in the next answer. */
export function withStableIds(data: PremiumBusData): PremiumBusData {
  const idOf = (id: string) => {
    const slot = data.slotById[id]?.slot;
    return tripKey(slot?.vehicleNumber, slot?.tripId) ?? id;
  };
  return {
    arrivals: data.arrivals.map(arrival => ({ ...arrival, id: idOf(arrival.id) })),
    dateGroups: data.dateGroups.map(group => ({ ...group, slotIds: group.slotIds.map(idOf) })),
    slotById: Object.fromEntries(Object.entries(data.slotById).map(([id, entry]) => [idOf(id), entry])),
  };
}

export function dayTripOf(
  arrival: PremiumBusArrival,
  { slotById }: Pick<PremiumBusData, 'slotById'>,
): ShuttleDayTrip[] {
  const slot = slotById[arrival.id]?.slot;
  if (!slot) return [];
  const { tripId, vehicleNumber, boardsAt, routeCode, sourceStopCode, destinationStopCode } = slot;
  return [{ arrival, tripId, vehicleNumber, boardsAt, routeCode, sourceStopCode, destinationStopCode }];
}

/** The live trips by their keys. */
export const liveByKeyOf = (live: PremiumBusData): ReadonlyMap<string, PremiumBusArrival> =>
  new Map(
    live.arrivals.flatMap(arrival => {
      const slot = live.slotById[arrival.id]?.slot;
      const key = tripKey(slot?.vehicleNumber, slot?.tripId);
      return key ? [[key, arrival]] : [];
    }),
  );

/** The trips with their seats and times as they are now. One that an answer no longer offers is full. */
export function mergeLiveTrips(
  dayTrips: readonly ShuttleDayTrip[],
  liveByKey: ReadonlyMap<string, PremiumBusArrival>,
  hasServiceability: boolean,
): ShuttleDayTrip[] {
  return dayTrips.map(trip => {
    const { arrival } = trip;
    const key = tripKey(trip.vehicleNumber, trip.tripId);
    const live = key ? liveByKey.get(key) : undefined;
    if (live) {
      const { seats, seatColor, eta, isLive, status, delayLabel } = live;
      const busTagNumber = live.busTagNumber || arrival.busTagNumber;
      return {
        ...trip,
        arrival: { ...arrival, seats, seatColor, eta, isLive, status, delayLabel, busTagNumber },
      };
    }
    return hasServiceability && key && arrival.seats !== 0
      ? { ...trip, arrival: { ...arrival, seats: 0, seatColor: '' } }
      : trip;
  });
}

export interface StopPair {
  sourceCode: string;
  destinationCode: string;
}

/** The stops that the shuttles call at, where they don't call at the asked ones. */
export function resolveStopPair(
  answer: RouteServiceabilityResp | undefined,
  keepGiven: boolean,
  given: StopPair,
): StopPair {
  const { effectiveSourceStop, effectiveDestinationStop } = answer?.effectiveStops ?? {};
  if (keepGiven) return given;
  return {
    sourceCode: effectiveSourceStop || given.sourceCode,
    destinationCode: effectiveDestinationStop || given.destinationCode,
  };
}
