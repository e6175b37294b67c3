/*
 * Checks how walks reach the map, from the legs and the free stage to the camera's timing and the
 * markers drawn. All places lie on one line to the east, so expected distances follow by
 * subtraction. The legs, camera and painter tests share `end`, the moved pickup of an applied
 * scene. The painter tests draw on a map handle and read the markers back from it.
 */
import type { FittedCamera } from '@/maps/geometry/camera-geometry';
import { destinationPoint, toLatLng } from '@/maps/geometry/spherical-geometry';
import { createCameraRunner } from '@/maps/scene/camera-runner';
import { createMapHandle } from '@/maps/scene/map-handle';
import { buildDropWalkLeg, buildEndWalkLeg, buildPickupWalkLeg } from '../walk/walk-legs';
import { buildWalkScene, toWalkOverlay, type WalkEnd } from '../walk/walk-scene';
import { type FlyStep, planFocusWalk } from './focus-plan';
import { fitBox, stageInsets } from './map-framing';
import { paintRide } from './paint-ride';
import { createWalkPainter } from './paint-walk';

/**
 * The distance between two such points is the difference of their arguments: `east(170)` and
 * `east(200)` are 30 m apart.
 */
const east = (metres: number) => destinationPoint({ lat: 12.97, lon: 77.6 }, 90, metres);
/**
 * Only the pickup is moved: 200 m in a straight line, but 240 m on foot. An expected 240 is thus
 * the given walking distance, and not a measured one.
 */
const sceneOf = (mode: 'preview' | 'applied') =>
  buildWalkScene({
    mode,
    own: { pickup: east(0), drop: east(5000) },
    ownRoute: [0, 100, 2000, 5000].map(east),
    move: { pickup: { point: east(200), walkMeters: 240 } },
  });
const [end] = sceneOf('applied').ends as [WalkEnd];

test('a leg starts where the rider is, and ends when they have arrived', () => {
  // The rider's position is the second argument for the pickup but the third for the drop. Without
  // a position the given 240 m stand; from 170 the remaining 30 m count; at 196, 4 m short of the
  // corner, the rider has arrived.
  const walk = { searchId: 's', estimates: [], suggestedPickup: east(200), walkDistanceToPickup: 240 };
  expect(buildPickupWalkLeg(walk, undefined, east(0))?.distanceMeters).toBe(240);
  expect(buildPickupWalkLeg(walk, east(170), east(0))?.distanceMeters).toBe(30);
  expect(buildPickupWalkLeg(walk, east(196), east(0))).toBeUndefined();
  // Without a suggested drop there is no leg, however far the rider is from the own drop.
  expect(buildDropWalkLeg(walk, east(5000), east(4800))).toBeUndefined();
  const fromDrop = { ...walk, suggestedDrop: east(4700), walkDistanceFromDrop: 340 };
  expect(buildDropWalkLeg(fromDrop, east(5000), east(4800))?.distanceMeters).toBe(200);
  // The phone's last position is still that of the pickup, so it doesn't count.
  expect(buildDropWalkLeg(fromDrop, east(5000), east(0))?.distanceMeters).toBe(340);
  // Here 30 m before the corner already gives no leg, while `buildPickupWalkLeg` still gives one
  // of 30 m.
  expect(buildEndWalkLeg(end, east(170))).toBeUndefined();
  // As a drop, the same end is walked the other way, from corner to origin. A position as far off
  // as 9000 is passed over, so the given 240 m stand.
  expect(buildEndWalkLeg({ ...end, side: 'drop' }, east(9000))).toMatchObject({
    route: { originLng: end.corner.lon, destinationLng: end.origin.lon },
    distanceMeters: 240,
  });
});

test('the stage is what header and sheet leave, and a halo never takes most of it', () => {
  const size = { width: 400, height: 800 };
  const insets = { top: 84, left: 16, right: 16, bottom: 381 };
  expect(stageInsets(0, size, 24)).toEqual(insets);
  // Stop 2 leaves no stage by itself. With a cover of 300 there is one, whose bottom inset is 16
  // more than the cover.
  expect(stageInsets(2, size, 24)).toBeUndefined();
  expect(stageInsets(2, size, 5, 300)).toMatchObject({ top: 70, bottom: 316 });
  // The insets leave 368 by 335. A halo of 44 on each side makes that 280 by 247. One of 100 would
  // leave a height of 135, but the box keeps 70 percent of the stage, which is 234.5.
  expect(fitBox({ ...size, insets }, 44)).toEqual({ width: 280, height: 247 });
  expect(fitBox({ ...size, insets }, 100).height).toBe(234.5);
});

test('walks that are far apart are visited in turn, until another plan takes over', () => {
  // The clock starts at 0, so the times in `played` count from the first run.
  jest.useFakeTimers({ now: 0 });
  const at = (zoom: number): FittedCamera => ({ center: east(0), zoom, heading: 0 });
  // Both legs use the same end; only their zoom tells them apart in the record.
  const legs = [17, 16].map(zoom => ({ target: at(zoom), end }));
  const plan = (zoom: number) =>
    planFocusWalk({ legs, both: at(zoom), pace: 'applied', reduceMotion: false });
  const played: string[] = [];
  const runner = createCameraRunner<FlyStep>({
    onFly: ({ target }) => played.push(`${Date.now()} zoom ${target.zoom}`),
    onHaptic: () => played.push(`${Date.now()} tick`),
  });
  // A shared frame at zoom 15 is passed over, so the legs are visited in turn: zoom 17 at 0, a
  // tick at 600, zoom 16 at 1400. The plan that comes at 1500 drops the second leg's tick. Its
  // shared frame at 15.5 is close enough for a single flight, with a tick 600 ms later.
  runner.run(plan(15));
  jest.advanceTimersByTime(1500);
  runner.run(plan(15.5));
  jest.runAllTimers();
  expect(played).toEqual(['0 zoom 17', '600 tick', '1400 zoom 16', '1500 zoom 15.5', '2100 tick']);
  expect(runner.isRunning()).toBe(false);
});

describe('the painter', () => {
  const handlers = { onPressPickup() {}, onPressDrop() {} };
  // Shared by the whole group and not reset here, so the exact counts hold because only the last
  // test presses a chip.
  const [navigate, focusEnd] = [jest.fn(), jest.fn()];
  let walks = createWalkPainter();
  beforeEach(() => {
    walks = createWalkPainter();
  });
  const paint = (map: ReturnType<typeof createMapHandle>, mode: 'preview' | 'applied', collapsed = false) => {
    const scene = sceneOf(mode);
    paintRide(
      map,
      { endpoints: scene.pins, titles: {}, stops: [], route: scene.route },
      { pinsEditable: true, handlers },
    );
    walks.paint(map, toWalkOverlay(scene), {
      collapsed,
      handlers: { navigateTo: { pickup: navigate } },
      focusEnd,
    });
    // Looks for the start of an id and gives the first marker that matches, or undefined.
    const mark = (kind: string) => [...map.getMarkers().values()].find(({ id }) => id.startsWith(kind));
    return { pin: mark('routeStart'), ring: mark('walkRing'), chip: mark('walkChip') };
  };

  test('changes nothing for a scene that says the same', () => {
    const map = createMapHandle({ mapId: 'test' });
    paint(map, 'applied');
    const drawn = map.store.read();
    paint(map, 'applied');
    // `toBe` compares identity. The second call builds a new scene with equal values, and the
    // store must still hold the very same object.
    expect(map.store.read()).toBe(drawn);
  });

  test('swaps pin and ring when a walk is taken, and only then lets the chip be tapped', () => {
    const map = createMapHandle({ mapId: 'test' });
    // The origin is the rider's own pickup and the corner is the suggested one. A preview leaves
    // the pin on the origin and rings the corner; an applied walk swaps the two.
    const [own, corner] = [{ coordinate: toLatLng(end.origin) }, { coordinate: toLatLng(end.corner) }];
    expect(paint(map, 'preview')).toMatchObject({
      pin: own,
      ring: corner,
      chip: { displayCalloutOnPress: undefined },
    });
    const applied = paint(map, 'applied');
    expect(applied).toMatchObject({ pin: corner, ring: own });
    // The first press asks for directions, and the one on the collapsed map focuses the end.
    // Optional calls pass in silence when a handler is lacking, which the counts at the end would
    // show.
    applied.chip?.displayCalloutOnPress?.();
    const collapsed = paint(map, 'applied', true);
    expect(collapsed).toMatchObject({ ring: undefined, chip: corner });
    collapsed.chip?.displayCalloutOnPress?.();
    expect(navigate).toHaveBeenCalledTimes(1);
    expect(focusEnd.mock.calls).toEqual([[end]]);
  });
});
