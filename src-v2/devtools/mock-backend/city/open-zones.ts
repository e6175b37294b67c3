/*
 * Builds a pickup zone around each of two mock places and finds the one that a point falls in.
 * Every lookup builds both zones afresh and takes the first whose place lies less than HALF_SIDE
 * away on both axes, so a point exactly on the edge is outside. A point in neither zone gives
 * undefined.
 */
import type { LatLong } from '@/app/session/places';
import { airportZone, squareAround } from './airport-zone';
import { AIRPORT_CITY, CARGO_VILLAGE, type MockPlace } from './mock-places';

/**
 * Degrees from the place to an edge, used both for the outline and for the lookup.
 */
const HALF_SIDE = { lat: 0.002, lon: 0.002 };

/** In an open zone riders may also be picked up away from its gates. */
function openZone(place: MockPlace, gates: [name: string, north: number, east: number][]) {
  const id = `${place.placeId}_zone`;
  const gatesInfo = gates.map(([name, north, east], i) => ({
    id: `${id}_${i}`,
    name,
    address: place.name,
    specialLocationId: id,
    point: { lat: place.lat + north, lon: place.lon + east },
    canQueueUpOnGate: false,
    gateType: 'Pickup',
  }));
  const zone = {
    ...airportZone,
    id,
    category: 'SureShoppingMall',
    locationName: place.name,
    locationType: 'Open',
    geoJson: squareAround(place, HALF_SIDE),
    gates: gatesInfo.map(({ name, address, point }) => ({ name, address, point })),
    gatesInfo,
  };
  return { place, zone };
}

/**
 * Gate offsets are degrees too.
 */
const zones = () => [
  openZone(AIRPORT_CITY, [
    ['North Gate', 0.0012, 0],
    ['South Gate', -0.0012, 0.0004],
  ]),
  openZone(CARGO_VILLAGE, []),
];

export const openZoneAt = ({ lat, lon }: LatLong) =>
  zones().find(
    ({ place }) => Math.abs(place.lat - lat) < HALF_SIDE.lat && Math.abs(place.lon - lon) < HALF_SIDE.lon,
  )?.zone;
