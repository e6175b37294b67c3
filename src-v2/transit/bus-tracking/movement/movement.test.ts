/*
 * Checks how vehicles move and what reaches the map. The first tests call the planner directly
 * with one straight road running north, so that positions can be compared as whole metres. The
 * others put layers on a map handle, show them successive answers and read back the markers, with
 * fake timers standing in for the time between reports.
 */
import { createMapHandle } from '@/maps/scene/map-handle';
import { planMove } from './plan-move';
import { createStaticLayer } from './static-layer';
import type { TrackedEntity } from './tracked-records';
import { createVehicleLayer } from './vehicle-layer';

/** Metres north and east of a point. */
const at = (north: number, east = 0) => ({ latitude: north / 111_195, longitude: 77 + east / 111_195 });
const northOf = ({ latitude }: { latitude: number }) => Math.round(latitude * 111_195);
/**
 * Only the gap from 80 to 170 exceeds the 50 m step, so it alone is cut in three, at 110 and 140.
 */
const road = [0, 40, 80, 170, 200].map(north => at(north));
/**
 * Fresh arrays on each call, as a new answer would bring, so equal content has to count as
 * unchanged.
 */
const paths = () => [{ id: 'road', coordinates: [...road], style: {} }];
const timing = { animationDuration: 2000 };
const bus = (location = at(0), style: TrackedEntity['style'] = {}): TrackedEntity => ({
  id: 'bus',
  pathId: 'road',
  location,
  captionText: '335E',
  style,
});

beforeEach(() => jest.useFakeTimers());

// The third case expects no rotation: its target is the last vertex, which has no segment after it
// to take a heading from.
test.each([
  ['follows the vertices, with more in a long gap', at(40), at(200), [80, 110, 140, 170, 200], 0],
  ['takes them in the order of travel', at(200), at(40), [170, 140, 110, 80, 40], 180],
  ['goes straight from a point that is no vertex', at(10), at(200), [200], undefined],
  ['is put onto the road from 30 m beside it', at(10), at(60, 30), [60], 0],
  ['stays 80 m beside it, facing the way it went', at(60), at(60, 80), [60], 90],
])('a bus %s', (_, from, location, norths, heading) => {
  const steps = planMove(from, { location }, road, timing);
  expect(steps.map(step => northOf(step.position))).toEqual(norths);
  const rotation = steps.at(-1)?.rotation;
  // The remainder makes a heading that rounds to 360 count as 0.
  expect(rotation && Math.round(rotation) % 360).toBe(heading);
});

// Below 5 m a shift is noise and takes the full 2000 ms; from there on it takes the lesser of 2000
// / 2 and 800.
test.each([
  [4.9, 2000],
  [5.1, 800],
])('a straight move of %d m takes %d ms', (metres, duration) => {
  expect(planMove(at(10), { location: at(10 + metres) }, road, timing)).toMatchObject([{ duration }]);
});

test('an answer that changes nothing touches neither markers nor lines; new times reach a stop that stays', () => {
  const map = createMapHandle({ mapId: 'test' });
  const [ground, vehicles] = [createStaticLayer(map, 'stops'), createVehicleLayer(map)];
  const show = (primaryEtaMinutes: number) => {
    ground.show(paths(), [{ id: 'stop', location: at(80), style: {}, primaryEtaMinutes }]);
    vehicles.show([bus()], paths(), timing);
    return map.store.read();
  };
  const first = show(4);
  // Compares identity, not content: the store must hand out the very same state.
  expect(show(4)).toBe(first);

  const later = show(3);
  expect(later.polylines).toBe(first.polylines);
  expect(later.markers.get('bus')).toBe(first.markers.get('bus'));
  expect(later.markers.get('stop')).toMatchObject({
    primaryEtaMinutes: 3,
    drawing: first.markers.get('stop')?.drawing,
  });
});

// The 200 m glide is planned at 200 × 10 = 2000 ms, so after 700 ms it would still be far short of
// 199 had it gone on.
test('a new report ends the glide that is under way', () => {
  const map = createMapHandle({ mapId: 'test' });
  const vehicles = createVehicleLayer(map);
  for (const north of [0, 200, 199]) vehicles.show([bus(at(north))], paths(), timing);
  jest.advanceTimersByTime(700);
  expect(northOf(map.getMarkers().get('bus')?.coordinate ?? at(0))).toBe(199);
});

test('a bus that stops reporting stays for three minutes, unless it is blurred', () => {
  const map = createMapHandle({ mapId: 'test' });
  const vehicles = createVehicleLayer(map);
  vehicles.show([bus(), { ...bus(at(40), { blur: true }), id: 'blurred' }], paths(), timing);
  const captionsAfter = (ms: number) => {
    jest.advanceTimersByTime(ms);
    vehicles.show([], paths(), timing);
    return [...map.getMarkers().values()].map(marker => marker.title);
  };
  // The waits add up to 10, 70 and 180 seconds. The blurred bus is already missing from the first
  // result.
  expect([10_000, 60_000, 110_000].map(captionsAfter)).toEqual([['Updated 10s ago'], ['Updated 1m ago'], []]);
});
