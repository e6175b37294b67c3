/*
 * Tells the app whether a point can be served, and what lies around it: the city, a special zone
 * or hot spots for pickup. Origin and destination share one handler, which derives its whole
 * answer from the city and the zone at the point. A separate route compares the cities of two
 * points.
 */
import type { LatLong } from '@/app/session/places';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { airportZone, isAtAirport } from '../city/airport-zone';
import { MG_ROAD } from '../city/mock-places';
import { openZoneAt } from '../city/open-zones';
import { onRoad } from '../city/roads';
import { cityAt, isDrawn } from '../city/served-cities';
import { createRoute, type MockRequest } from '../mock-routes';
import { pointIn } from '../point-in';
import { restrictedHours } from '../transit/answers/restricted-hours';

const HOT_SPOT_METRES = 90;

/** Places at the roads around a point, where drivers find riders easily. */
const hotSpotsAround = (point: LatLong) =>
  Promise.all(
    [20, 140, 260].map(async bearing => {
      // The geohash is taken from the spot after it was moved to the road, so that it agrees with
      // the coordinates sent.
      const spot = await onRoad(destinationPoint(point, bearing, HOT_SPOT_METRES));
      return { centroidLatLong: spot, geoHash: encodeGeoHash(spot.lat, spot.lon, 9) };
    }),
  );

async function serviceabilityOf({ body }: MockRequest) {
  const point = pointIn(body.location) ?? MG_ROAD;
  const city = cityAt(point);
  // The airport is tested first and wins over an open zone at the same point. Any zone also
  // suppresses the hot spots below.
  const zone = isAtAirport(point) ? airportZone : openZoneAt(point);
  const isMapped = isDrawn(city);
  return {
    serviceable: city !== undefined,
    city: city?.code ?? null,
    currentCity: city?.code ?? null,
    geoJson: zone?.geoJson ?? null,
    specialLocation: zone ?? null,
    hotSpotInfo: isMapped && !zone ? await hotSpotsAround(point) : [],
    isMetroServiceable: isMapped,
    isSubwayServiceable: isMapped,
    ptRestrictedHours: isMapped ? restrictedHours() : null,
  };
}

export const getServiceabilityRoutes = () => [
  createRoute('POST', 'serviceability/origin', serviceabilityOf),
  createRoute('POST', 'serviceability/destination', serviceabilityOf),
  createRoute('POST', 'serviceability/isInterCity', ({ body }) => {
    // Both points are needed for a yes. Two points outside every served city both give undefined,
    // so they don't count as a trip between cities.
    const [from, to] = [pointIn(body.pickupLatLong), pointIn(body.mbDropLatLong)];
    return { isInterCity: !!from && !!to && cityAt(from) !== cityAt(to), isCrossCity: false };
  }),
];
