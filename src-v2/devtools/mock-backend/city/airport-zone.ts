/*
 * Describes the airport's pickup zone: its gates, its outline and the test for whether a point is
 * there. Gates and outline are worked out from AIRPORT on every read, because that place moves
 * with the city that the drawing lies over. The test uses a circle, while the app is sent a
 * square.
 */
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { AIRPORT } from './mock-places';

const ZONE_ID = 'airport_zone';
const ZONE_METRES = 1400;
/**
 * Half the sides of the square. At Bangalore's latitude they are about 945 m and 1,030 m, which
 * puts the corners about 1,400 m from the centre, close to the circle of ZONE_METRES.
 */
const ZONE_DEGREES = { lat: 0.0085, lon: 0.0095 };

/** Riders are picked up at one of these, and nowhere else around the airport. */
const gates = [
  {
    id: 'airport_t1',
    name: 'Terminal 1 Arrivals',
    address: 'Lane 3, opposite gate A4',
    north: 0.0006,
    east: 0.0012,
  },
  {
    id: 'airport_t2',
    name: 'Terminal 2 Arrivals',
    address: 'Lower level, pillar 12',
    north: 0.0034,
    east: 0.0041,
  },
  { id: 'airport_p4', name: 'Parking P4', address: 'Cab zone, row C', north: -0.0023, east: -0.0018 },
];

const gatesNow = () =>
  gates.map(({ north, east, ...gate }) => ({
    ...gate,
    point: { lat: AIRPORT.lat + north, lon: AIRPORT.lon + east },
  }));

/** A zone's outline as the backend sends it. */
export function squareAround(centre: LatLong, halfSide: LatLong): string {
  // GeoJSON wants the longitude first.
  const corner = (north: number, east: number) => [
    centre.lon + east * halfSide.lon,
    centre.lat + north * halfSide.lat,
  ];
  // The first corner comes again at the end, since a GeoJSON ring has to be closed.
  const ring = [corner(1, -1), corner(1, 1), corner(-1, 1), corner(-1, -1), corner(1, -1)];
  return JSON.stringify({ type: 'MultiPolygon', coordinates: [[ring]] });
}

export const isAtAirport = (point: LatLong) => distanceMetres(AIRPORT, point) < ZONE_METRES;

export const airportZone = {
  category: 'Airport',
  createdAt: '2025-01-01T00:00:00Z',
  enabled: true,
  fetchAllGateFareProduct: true,
  // A getter, as `gatesInfo` and `geoJson` are: a plain value would keep the gates where the
  // airport was at loading.
  get gates() {
    return gatesNow().map(({ name, address, point }) => ({ name, address, point }));
  },
  get gatesInfo() {
    return gatesNow().map(gate => ({
      ...gate,
      canQueueUpOnGate: false,
      gateType: 'Pickup',
      specialLocationId: ZONE_ID,
    }));
  },
  get geoJson() {
    return squareAround(AIRPORT, ZONE_DEGREES);
  },
  id: ZONE_ID,
  isOpenMarketEnabled: false,
  linkedLocationsIds: [],
  locationName: AIRPORT.name,
  locationType: 'Closed',
  priority: 1,
  render: 'GATES_BASED',
};
