/*
 * Merges the bus, metro and subway bookings into one list, sorts it by time of update and turns
 * each booking into an entry with a title, a cost and a destination to travel to again. Stops are
 * looked up in the public transport data, with an empty list standing in until that has loaded.
 */
import type { LocationObject } from '@/app/session/places';
import { useRecentBookings } from '@/transit/booking/recents/recent-bookings';
import { type TransitType, typeOfVehicle } from '@/transit/modes/modes';
import { findStationByCode } from '@/transit/network/network-lookups';
import { usePublicTransportData } from '@/transit/network/use-public-transport-data';
import { stationToLocation } from '@/transit/search/stop-locations';
import { toTitleCase } from '../quick-trips/upcoming-trip';

export interface RecentTransitEntry {
  title: string;
  journeyIncludes: TransitType[];
  /** Without a currency; may be empty. */
  cost: string;
  destination: LocationObject;
}

/**
 * Applied after unknown stops are dropped: of seven bookings with two such stops, five still show.
 */
const MOST_JOURNEYS = 5;

/**
 * The rides for which the rider has lately bought tickets, the newest first. Stops
 * that are no more are left out.
 */
export function useRecentJourneys(): RecentTransitEntry[] {
  const bookings = useRecentBookings();
  const stations = usePublicTransportData().data?.stations ?? [];
  // Each booking gets its type before the lists are merged, because afterwards nothing here would
  // tell which list it came from.
  return ['BUS', 'METRO', 'SUBWAY']
    .flatMap(vehicleType =>
      (bookings[vehicleType] ?? []).map(booking => ({ ...booking, type: typeOfVehicle(vehicleType) })),
    )
    .sort((a, b) => Date.parse(b.updatedAt) - Date.parse(a.updatedAt))
    .flatMap(({ fromStopName, toStopName, toStopCode, price, type }): RecentTransitEntry[] => {
      // Only the destination has to be found, as the origin serves just for the title. Returning
      // an empty array lets `flatMap` drop the booking.
      const stop = findStationByCode(toStopCode, stations);
      if (!stop || !type) return [];
      return [
        {
          title: `${toTitleCase(fromStopName)} – ${toTitleCase(toStopName)}`,
          journeyIncludes: [type],
          cost: price ? String(price) : '',
          destination: stationToLocation(stop),
        },
      ];
    })
    .slice(0, MOST_JOURNEYS);
}
