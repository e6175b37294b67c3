/*
 * Fills the app's quick trips and recent bookings with rides that start near the rider. It waits
 * for the stops and for the rider's position, looks up a ride for each vehicle type in the loaded
 * network, and records it through the app's own functions. A type without a fitting ride is passed
 * over, and without stops or a position nothing is recorded.
 */
import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import { quietly } from '@/app/async/quietly';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import type { DirectBooking } from '@/transit/booking/recents/direct-booking';
import { recordQuickTrip } from '@/transit/booking/recents/quick-trips';
import { addRecentBooking } from '@/transit/booking/recents/recent-bookings';
import type { VehicleType } from '@/transit/modes/modes';
import { loadTransportData } from '@/transit/network/load-transport-data';
import { findNearbyStations } from '@/transit/network/nearby-stations';
import { findRouteByCode, findStationByCode, getStopsForRoute } from '@/transit/network/network-lookups';
import { convertFrfsStationToLocation } from '@/transit/network/stop-conversions';
import { getTransportData } from '@/transit/network/transport-data-store';
import { riderIsFound } from '../places/rider-is-found';

/**
 * An index that counts from zero, so the ride ends at the sixth stop after boarding. Boarding at
 * number 3 of a line numbered one by one leaves 4, 5, 6, 7, 8, 9 and so on ahead, and index 5 is
 * number 9.
 */
const STOPS_TO_RIDE = 5;
const FARES = { BUS: 20, METRO: 35, SUBWAY: 10 };

/** A ride from the stop nearest to a place. */
function rideFrom(
  { latitude, longitude }: { latitude: number; longitude: number },
  vehicleType: VehicleType,
  { stations, routes, routeStopMappings }: PublicTransportData,
): DirectBooking | undefined {
  // The first stop with a fitting route wins, in the order in which the lookup gives them. Near
  // the end of a line too few stops lie ahead, `toStop` is undefined, and the search goes on with
  // the next route and then the next stop.
  for (const fromStop of findNearbyStations(latitude, longitude, stations, undefined, vehicleType, 10)) {
    for (const { routeCode, sequenceNum } of routeStopMappings.filter(at => at.stopCode === fromStop.code)) {
      const ahead = getStopsForRoute(routeCode, routeStopMappings).filter(at => at.sequenceNum > sequenceNum);
      const toStop = findStationByCode(ahead[STOPS_TO_RIDE]?.stopCode, stations);
      // A route that isn't in the list counts as not premium, because the lookup then gives
      // undefined.
      const isPremium = findRouteByCode(routeCode, routes)?.serviceType === 'PREMIUM';
      if (toStop && !isPremium) return { vehicleType, fromStop, toStop, routeCode, fare: FARES[vehicleType] };
    }
  }
  return undefined;
}

function book(booking: DirectBooking, bookedAt: string) {
  const state = store.getState();
  const { quickTripConfig, recentBookingsCacheConfig } = selectAppConfig(state).uiConfig;
  const { fromStop, toStop, vehicleType, routeCode = '', fare = 0 } = booking;
  const [from, to] = [fromStop, toStop].map(convertFrfsStationToLocation);
  const { latitude: lat, longitude: lng } = selectCurrentLocationCoords(state)?.coords ?? {};
  // One booking feeds two records. The quick trip takes both ends as locations, along with the
  // point where the rider stands; the recent booking takes the names and codes of the stops. Both
  // get the same `bookedAt`, so they agree on the time.
  recordQuickTrip(from, { lat, lng, title: '' }, to, bookedAt, booking, quickTripConfig);
  addRecentBooking(
    vehicleType,
    {
      fromStopName: fromStop.name,
      fromStopCode: fromStop.code,
      toStopName: toStop.name,
      toStopCode: toStop.code,
      price: fare,
      routeCode,
      vehicleType,
      frequency: 1,
      updatedAt: bookedAt,
    },
    recentBookingsCacheConfig,
  );
}

/** The rider has twice gone by bus, by metro and by train from here, at about this hour. */
export async function storeUsualTrips() {
  // Both waits have to come before the reads below. Either value can still be absent afterwards,
  // hence the check before anything is booked.
  await quietly('The stops were not loaded:', loadTransportData);
  await riderIsFound();
  const data = getTransportData();
  const coords = selectCurrentLocationCoords(store.getState())?.coords;
  if (!data || !coords) return;
  const bookedAt = new Date().toISOString();
  // Each pass books its ride twice. BUS has two passes over the same data and position, so the
  // same bus ride is recorded four times, and the other two types twice each.
  for (const vehicleType of ['SUBWAY', 'METRO', 'BUS', 'BUS'] as const) {
    const booking = rideFrom(coords, vehicleType, data);
    if (!booking) continue;
    book(booking, bookedAt);
    book(booking, bookedAt);
  }
}
