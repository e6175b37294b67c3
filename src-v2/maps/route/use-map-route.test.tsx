/*
 * Runs the drawing from useMapRoute against a scene made by createMapHandle and checks the pins
 * and lines that the scene then holds. Each test gets its own map from setUp and calls the drawing
 * several times in a row, so it also checks what a later call takes away.
 */
import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { MapContext } from '../map-context';
import { createMapHandle } from '../scene/map-handle';
import { useMapRoute } from './use-map-route';

const at = (latitude: number, longitude: number) => ({ latitude, longitude });
/** Eleven points, about 109 m apart. */
const route = Array.from({ length: 11 }, (_, i) => at(12.9, 77.6 + i * 0.001));

function setUp() {
  const map = createMapHandle({ mapId: 'test' });
  const context = { mapRef: { current: map }, shouldAllowMapPress: () => true, onMarkerPress() {} };
  const wrapper = ({ children }: PropsWithChildren) => <MapContext value={context}>{children}</MapContext>;
  const { result } = renderHook(() => useMapRoute(), { wrapper });
  const pins = () => [...map.getMarkers().values()].map(({ id, iconType, zIndex }) => [id, iconType, zIndex]);
  // Drawing a route hides the lines it doesn't use, so only visible ones count, each by its number
  // of vertices.
  const lines = () =>
    Object.fromEntries(
      [...map.store.read().polylines.values()]
        .filter(({ visible }) => visible)
        .map(({ id, coordinates }) => [id, coordinates.length]),
    );
  return { map, drawing: result.current, pins, lines };
}

// updateTrackingRoute waits out its animation; with fake timers the test decides when that ends.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('draws an estimate with a pin for each stop', () => {
  const { drawing, pins, lines, map } = setUp();
  drawing.drawEstimateRoute({ coordinates: route, destinationPoints: [at(1, 1), at(2, 2), at(3, 3)] });
  expect(pins()).toEqual([
    ['routeStart', 'pickup', 99],
    ['routeWaypoint-0', 'stop1', 98],
    ['routeWaypoint-1', 'stop2', 97],
    ['routeEnd', 'dropoff', 96],
  ]);
  // Without destinationPoints the end pin goes to the last vertex, and the waypoint pins leave
  // because the new set lacks them.
  drawing.drawEstimateRoute({ coordinates: route });
  expect(pins().map(([id]) => id)).toEqual(['routeStart', 'routeEnd']);
  expect(lines()).toEqual({ defaultPolyline: 11 });
  map.removeRoute('defaultRoute');
  expect([pins(), lines()]).toEqual([[], {}]);
});

it('drives the vehicle along its route and leaves out the stops behind it', async () => {
  const { drawing, pins, lines, map } = setUp();
  const ride = { coordinates: route, isPickup: false, destinationPoints: [at(1, 1), at(2, 2)] };
  drawing.drawTrackingRoute({ ...ride, srcText: '1.1km away', vehicleVariant: 'SEDAN' });
  // Not awaited here: the scene changes at once, but the promise resolves only after the 500 ms
  // below. From vertex 4, 7 of 11 vertices remain: 6 gaps of about 108.4 m, so 650 m.
  const arrival = drawing.updateTrackingRoute({ isPickup: false, route, startIdx: 4 });
  expect(lines()).toEqual({ defaultPolyline: 7 });
  expect(map.getMarkers().get('routeStart')).toMatchObject({
    coordinate: route[4],
    rotation: expect.closeTo(90, 0),
    title: '650 m away',
  });
  jest.advanceTimersByTime(500);
  await expect(arrival).resolves.toBeCloseTo(650, -1);

  // The vehicle is passed as an id alone, so its pin stays at vertex 4 although the route starts
  // at vertex 0. With one stop passed, the drop keeps level 97.
  drawing.redrawRouteWOTrackingMarker({ ...ride, destinationPoints: [at(2, 2)], passedStops: 1 });
  expect(pins()).toEqual([
    ['routeStart', 'vehicle', 99],
    ['routeEnd', 'dropoff', 97],
  ]);
  expect(map.getMarkers().get('routeStart')?.coordinate).toBe(route[4]);
});

it('splits the route where the driver first drops another rider', () => {
  const { drawing, pins, lines } = setUp();
  const ride = { coordinates: route, isPickup: true, destinationPoints: [at(1, 1)] };
  // This drop lies about 22 m north of vertex 5, within the 50 m tolerance. Both lines include
  // vertex 5, hence 6 and 6.
  drawing.drawTrackingRoute({ ...ride, srcText: '', driverPrevRideDest: at(12.9002, 77.605) });
  expect(pins()).toContainEqual(['oldRideDestination', 'lastDrop', 3]);
  expect(lines()).toEqual({ driverToPrevDest: 6, prevDestToPickup: 6 });
  // Vertex 7 is past the split, so the grey line goes and vertices 7 to 10 remain.
  void drawing.updateTrackingRoute({ isPickup: true, route, startIdx: 7 });
  expect(lines()).toEqual({ prevDestToPickup: 4 });
  drawing.redrawRouteWOTrackingMarker(ride);
  expect(lines()).toEqual({ defaultPolyline: 11 });
  expect(pins().map(([id]) => id)).not.toContain('oldRideDestination');
});
