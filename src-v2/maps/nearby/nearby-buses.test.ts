/*
 * Checks the rules that keep buses and pins readable: which buses stay, when they merge into
 * clusters, how close the camera goes, how a ring fades, and which callouts or captions give way.
 * The bus tests share one answer of four buses; the last two put pins on a map handle and judge
 * them at two zooms.
 */
import { calloutsBelow, crowdedBuses } from '../markers/callout-sides';
import { createMapHandle } from '../scene/map-handle';
import { ringOpacityFor } from '../zones/ring';
import { busMarkers } from './bus-clusters';
import { filterNearbyPublicTransport, zoomForBusCount } from './nearby-buses';

const bucket = (serviceType: string, ...buses: [vehicleNumber: string, lat: number, distance?: number][]) => {
  const vehicles = buses.map(([vehicleNumber, lat, distance]) => ({
    vehicleNumber,
    distance,
    currentLocation: { lat, lon: 77.601 },
  }));
  return { vehicleInfo: { tag: 'PublicTransport', contents: { serviceType, vehicles } } };
};
/**
 * Bus `a` has no distance and so counts as the farthest; `d` lies more than 12 km north of the
 * others.
 */
const answer = {
  buckets: [],
  vehicleDataBuckets: [
    bucket('AC', ['a', 12.971], ['b', 12.972, 200], ['c', 12.99, 100]),
    bucket('EXPRESS', ['d', 13.1, 900]),
  ],
};

// The kept buses come out by distance, `c` before `b`, though the answer lists `b` first. EXPRESS
// loses its only bus and goes as a whole.
test('the nearest buses are kept, and groups left empty go', () => {
  expect(filterNearbyPublicTransport(answer, 2).vehicleDataBuckets).toEqual([
    bucket('AC', ['c', 12.99, 100], ['b', 12.972, 200]),
  ]);
});

test('buses in one cell form a cluster until the map is close, and far ones are left out', () => {
  const within = { center: { lat: 12.98, lon: 77.6 }, radius: 2000 };
  // A cluster appears here as its count, a lone bus as its id.
  const shown = (zoom: number) =>
    busMarkers(answer, { zoom, within }).map(({ id, clusterCount }) => clusterCount || id);
  expect([shown(14), shown(18)]).toEqual([
    [2, 'c'],
    ['a', 'b', 'c'],
  ]);
});

// Without `within`, bus `d` counts too, so zoom 14 gives three markers: the cluster of `a` and
// `b`, then `c` and `d`.
test('between clusters a bus looks like any other, and close up like its kind', () => {
  const looks = (zoom: number) => busMarkers(answer, { zoom }).map(bus => bus.vehicleVariant);
  expect([looks(14), looks(18)]).toEqual([
    ['bus', 'bus', 'bus'],
    ['ac_bus', 'ac_bus', 'ac_bus', 'express_bus'],
  ]);
});

test('the zoom follows the number of buses', () => {
  const zooms = {
    zoomOutLevel: 14,
    defaultZoom: 15,
    zoomInLevel: 16,
    highBusCountZoomLevel: 17,
    busCountThreshold: 5,
    highBusCountThreshold: 10,
  };
  // Only a count of exactly 5 gives the default zoom.
  expect([4, 5, 6, 10].map(count => zoomForBusCount(count, zooms))).toEqual([14, 15, 16, 17]);
});

test('the ring fades between its two fills', () => {
  expect([50, 200, 400].map(diameter => ringOpacityFor(diameter, 100, 1, 3))).toEqual([1, 0.5, 0]);
});

test('of two callouts that would cover each other, the lower pin’s goes below', () => {
  const map = createMapHandle({ mapId: 'test' });
  for (const [id, latitude] of [
    ['south', 12.97],
    ['north', 12.9705],
  ] as const) {
    map.addMarker({
      id,
      title: 'Church Street',
      iconType: 'pickup',
      coordinate: { latitude, longitude: 77.6 },
    });
  }
  const pins = [...map.getMarkers().values()];
  // The pins are about 55 metres apart: too near at zoom 15, far enough at 19.
  expect([calloutsBelow(pins, 15), calloutsBelow(pins, 19)]).toEqual([['south'], []]);
});

test('of buses in a row, those without room have no caption, and the largest bus has its own', () => {
  const map = createMapHandle({ mapId: 'test' });
  for (const [id, latitude, markerScale] of [
    ['first', 12.97, 0.7],
    ['selected', 12.9701, 0.95],
    ['far', 12.99, 0.7],
  ] as const) {
    map.addMarker({
      id,
      markerScale,
      title: '335E| ORD',
      iconType: 'multimodal',
      multimodalVariant: 'OrdinaryBus',
      coordinate: { latitude, longitude: 77.6 },
    });
  }
  const buses = [...map.getMarkers().values()];
  // The selected bus was added second but is larger, so at zoom 15 the first one, some 11 metres
  // away, loses its caption.
  expect([crowdedBuses(buses, 15), crowdedBuses(buses, 21)]).toEqual([['first'], []]);
});
