/*
 * Checks the zone helpers with points laid out in metres around a pickup at latitude 0 and
 * longitude 0, so that the expected spans and distances can be worked out by hand. The pure
 * helpers are called directly. The drawing functions run against a real map handle, whose markers
 * and polygons are then read back, and camera moves end in a mocked host. The builders for points,
 * gates and zones give plain defaults, which each case overrides only where it matters.
 */
import type { LatLong, PickupGate, SpecialLocation } from '@/app/session/places';
import { createMapHandle } from '../scene/map-handle';
import { handleSpecialLocationOnMap } from './draw-zone';
import { transformGatesInfoFullToLocation } from './gate-place';
import { filterAndSortHotspots, handleHotspotLocationsOnMap } from './hot-spots';
import {
  calculateDynamicZoomLevel,
  getSpecialZoneFitCoords,
  isLocValidCustomLocation,
} from './zone-geometry';

/**
 * Degrees for one metre, north or east alike, as a degree of longitude is as long as one of
 * latitude only near the equator.
 */
const METRE = 1 / 111320;
const pickup: LatLong = { lat: 0, lon: 0 };
/** A point so many metres east and north of the pickup, which lies on the equator. */
const at = (east: number, north = 0): LatLong => ({ lat: north * METRE, lon: east * METRE });
/**
 * The pickup is the south-west corner. The first corner isn't repeated at the end, since only the
 * extremes count for the span.
 */
const box = (width: number, height: number) => [at(0), at(width), at(width, height), at(0, height)];

const gate = (id: string, east: number, extra: Partial<PickupGate> = {}): PickupGate => ({
  id,
  name: `Gate ${id}`,
  point: at(east),
  canQueueUpOnGate: true,
  ...extra,
});
const zone = (gatesInfo: PickupGate[], extra: Partial<SpecialLocation> = {}): SpecialLocation => ({
  id: 'airport',
  category: 'Airport',
  locationName: 'Airport',
  locationType: 'Closed',
  geoJson: { coordinates: box(900, 900) },
  gatesInfo,
  ...extra,
});

// The longer side picks the zoom, and a side more than twice the other takes one off: 150 by 50
// starts at 19 and ends at 18, since 150 > 2 * 50. At 5000 m no row of the table fits, which
// leaves 14. A single point has a span of 0 and gets 19.
it.each([
  ['a square of 150 m', box(150, 150), 19],
  ['a strip of 150 m', box(150, 50), 18],
  ['an area of 5 km', box(5000, 5000), 14],
  ['a point', [at(0)], 19],
  ['nothing', [], undefined],
])('zooms to %s', (_, outline, zoom) => {
  expect(calculateDynamicZoomLevel(outline)).toBe(zoom);
});

it('shows the gates that count, and not the far ones', () => {
  const spanOf = (special: SpecialLocation) => {
    const longitudes = getSpecialZoneFitCoords(special, pickup).map(({ longitude }) => longitude);
    return Math.round((Math.max(...longitudes) - Math.min(...longitudes)) / METRE);
  };
  // 900 is more than ten times 40, so the cut comes before gate c. The farthest gate left is at 40
  // m, and the least span for that is 100 m. Without the near gates nothing is cut, and the box
  // from the pickup to 950 m is wider than the least span of 400 m.
  const gates = [gate('a', 30), gate('b', 40), gate('c', 900), gate('d', 950)];
  expect(spanOf(zone(gates))).toBe(100);
  expect(spanOf(zone([gate('c', 900), gate('d', 950)]))).toBe(950);
  expect(spanOf(zone(gates, { render: 'ZONE_BASED' }))).toBe(900);
});

it('allows a free point only away from all gates', () => {
  // One value on each side of the 20 m limit, so that a tiny difference in the distance formula
  // can't tip the result.
  const allowed = [19.9, 20.1].map(east => isLocValidCustomLocation(zone([gate('a', 0)]), 0, at(east).lon));
  expect(allowed).toEqual([false, true]);
  expect(isLocValidCustomLocation(undefined, 0, 0)).toBe(true);
});

it('draws a zone with its gates and takes the last one off', () => {
  const map = createMapHandle({ mapId: 'test' });
  const mapRef = { current: map };
  const press = jest.fn();
  const area = { coordinates: box(50, 50) };
  // Gates b and c are equally far from the pickup, on opposite sides. The earlier one in the list
  // has to win.
  const airport = zone([gate('a', 500), gate('b', 100, { geoJson: area }), gate('c', -100)]);
  const drawn = handleSpecialLocationOnMap(mapRef, airport, pickup, {
    selectedGateId: 'b',
    onGatePress: press,
  });
  // The default outline is 900 m wide, which falls under the 1600 m row and so gives zoom 16.
  expect(drawn).toMatchObject({ nearestGate: { id: 'b' }, zoom: 16, hasGateAreas: true });
  map.getMarkers().get('c')?.onClick?.();
  expect(press).toHaveBeenCalledWith(airport.gatesInfo[2]);
  expect(map.store.read().polygons.get('b')?.strokeColor).toBe('#F78118');

  // The second zone is drawn on the same map without clearing it first, so whatever is left of the
  // airport would show up among the keys.
  handleSpecialLocationOnMap(mapRef, zone([gate('x', 10)], { id: 'mall', geoJson: undefined }), pickup);
  expect([...map.getMarkers().keys(), ...map.store.read().polygons.keys()]).toEqual(['x']);
  expect(handleSpecialLocationOnMap({ current: null }, airport, pickup).zoom).toBe(16);
});

it('shows the nearest hot spots and goes to one next to the pickup', () => {
  const map = createMapHandle({ mapId: 'test' });
  const moveCamera = jest.fn();
  map.setSize({ width: 400, height: 800 });
  map.setHost({ moveCamera, getCamera: jest.fn(), takeSnapshot: jest.fn() });
  // Each spot lies 1 m north, because a latitude of 0 counts as missing and would drop the spot.
  const spots = [90, 15, 5000, 30, 60, 45, 75].map(east => ({
    geoHash: `${east}`,
    centroidLatLong: at(east, 1),
  }));
  const unusable = { geoHash: 'none' };
  expect(filterAndSortHotspots([unusable, ...spots], 0, 0).map(({ hotspot }) => hotspot.geoHash)).toEqual([
    '15',
    '30',
    '45',
    '60',
    '75',
  ]);
  handleHotspotLocationsOnMap({ current: map }, spots, pickup);
  expect(moveCamera).toHaveBeenCalledWith(expect.objectContaining({ zoom: 17 }), 0);
  // An empty list still syncs the marker group, which takes the earlier spots off.
  handleHotspotLocationsOnMap({ current: map }, [], pickup);
  expect(map.getMarkers().size).toBe(0);
});

it('makes a place of a gate, also when nobody knows its address', () => {
  const edited = { lat: 1, lng: 1, serviceabilityCity: 'std:080' };
  const place = transformGatesInfoFullToLocation(gate('a', 30, { address: 'Level 2' }), {
    edited,
    isPickup: true,
  });
  expect(place).toMatchObject({
    title: 'Gate a',
    lng: at(30).lon,
    addressComponents: { area: 'Gate a', street: 'Level 2' },
    serviceabilityCity: 'std:080',
    gateInfo: { id: 'a' },
  });
  // The gate lies on the equator, and a latitude of 0 is turned into undefined.
  expect(place.lat).toBeUndefined();
});
