/*
 * Checks how the lines, stops and vehicles of a journey are put on a map handle, as read back from
 * its store. One function draws a whole journey and replaces what it drew before; the other
 * follows a single leg and is called again with each new set of positions.
 */
import { createMapHandle } from '../scene/map-handle';
import { type LegDrawing, multiModelDrawRoute, updateMultiModalTrackingRoute } from './journey-drawing';

const at = (latitude: number) => ({ latitude, longitude: 77 });
const drawing = (legMode: string, from: number, more?: Partial<LegDrawing>) => ({
  legMode,
  color: 'red',
  coordinates: [at(from), at(from + 1)],
  ...more,
});

test('each line of a leg keeps its own stops, and a journey takes the place of the one before', () => {
  const map = createMapHandle({ mapId: 'test' });
  // The empty stop has no position and gets no pin.
  const metro = [1, 2].map(lat => drawing('Metro', lat, { stops: [{ lat, lon: 77 }, {}] }));
  multiModelDrawRoute(
    map,
    { 0: [drawing('Taxi', 0, { serviceTierName: 'Bike Taxi' })], 3: metro },
    { showStops: true },
  );
  const { markers, polylines } = map.store.read();
  // Ids count the legs by their place, so key 3 becomes 1, and then the lines within a leg.
  expect([...polylines.keys()]).toEqual(['polyline-0-0', 'polyline-1-0', 'polyline-1-1']);
  expect([...markers.values()].filter(pin => pin.iconType === 'stops').map(pin => pin.coordinate)).toEqual([
    at(1),
    at(2),
  ]);
  expect(markers.get('routeStart-0-0')?.multimodalVariant).toBe('BikeBeforeRide');

  multiModelDrawRoute(map, { 0: [drawing('Walk', 0)] });
  expect([...map.store.read().markers.values()].map(pin => pin.multimodalVariant)).toEqual([
    'WalkBeforeRide',
    'WalkBeforeRide',
  ]);
  expect(map.store.read().polylines.size).toBe(1);
});

test('a planned journey names the stops where its rides begin and end, each once', () => {
  const map = createMapHandle({ mapId: 'test' });
  const line = (from: number, ...names: string[]) =>
    drawing('Metro', from, { stops: names.map((name, i) => ({ lat: from + i, lon: 77, name })) });
  // Majestic ends one line and begins the next, so it is named once; Cubbon Park lies in between
  // and stays unnamed.
  const legs = { 0: [line(1, 'MG Road', 'Cubbon Park', 'Majestic'), line(3, 'Majestic', 'Jayanagar')] };
  multiModelDrawRoute(map, legs, { showStops: true });
  const titles = [...map.store.read().markers.values()].map(pin => pin.title);
  expect(titles.filter(Boolean)).toEqual(['MG Road', 'Majestic', 'Jayanagar']);
});

test('each bus of a followed leg stands at its own position, and all leaves with the leg', () => {
  const map = createMapHandle({ mapId: 'test' });
  const follow = (positions: Record<string, number>, removeDataFlag = false) =>
    updateMultiModalTrackingRoute(map, {
      routeId: 'leg',
      travelMode: 'Bus',
      removeDataFlag,
      polyline: [{ id: 'line', coordinates: [at(1), at(9)] }],
      marker: [],
      vehicleMarker: ['a', 'b'].map(id => ({ id, markerKey: id })),
      trackingPositionLatLng: Object.entries(positions).map(([vehicleId, lat]) => ({
        vehicleId,
        position: { lat, lon: 77 },
      })),
    });
  const latitudes = () =>
    [...map.store.read().markers.values()].map(pin => [pin.id, pin.coordinate.latitude]);
  // The positions come in another order than the vehicles, so they are matched by id. Latitude 0
  // puts no pin on the map.
  follow({ b: 2, a: 0 });
  expect(latitudes()).toEqual([['b', 2]]);
  follow({ b: 3, a: 5 });
  // Sorted, because `a` gets its pin later than `b`.
  expect(latitudes().sort()).toEqual([
    ['a', 5],
    ['b', 3],
  ]);
  // The flag takes away the line too, although the call still passes it.
  follow({}, true);
  expect([latitudes(), map.store.read().polylines.size]).toEqual([[], 0]);
});
