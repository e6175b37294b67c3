/*
 * Runs the hook that puts nearby drivers and buses on the map, with the app's store, a map handle
 * and a backend whose requests are held. The hook tests set the rider's position first, render the
 * hook, answer the requests by hand and then look at the markers, the store or the camera calls.
 * Because the test decides when an answer comes, it can let answers arrive out of order. The last
 * test checks the tier filter by itself.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { sessionSlice } from '@/app/session/session-slice';
import { store } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { eventually, pass } from '@/testing/time';
import { MapContext } from '../map-context';
import { selectNearbyDrivers } from '../map-slice';
import { createMapHandle } from '../scene/map-handle';
import { busMarkers } from './bus-clusters';
import { getNearbyDriverTierFilter } from './tier-filter';
import { useNearbyVehicleMarkers } from './use-nearby-vehicle-markers';

/**
 * `act` lets a rendered hook take in the new position before the test goes on.
 */
const stand = (latitude: number, longitude: number) =>
  act(async () => {
    store.dispatch(sessionSlice.actions.setCurrentLocationCoords({ coords: { latitude, longitude } }));
  });

/** A map, and what puts a hook over it. */
function newMap() {
  const map = createMapHandle({ mapId: 'home' });
  const context = { mapRef: { current: map }, shouldAllowMapPress: () => true, onMarkerPress() {} };
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>
      <MapContext value={context}>{children}</MapContext>
    </Provider>
  );
  return { map, wrapper };
}

beforeEach(freshApp);

it('shows the drivers around the rider, and never those of where the rider was before', async () => {
  const asked = backend.hold('*');
  // The entry 'bad' can't be decoded; it is left out, and the bucket beside it still counts.
  const answer = (index: number, driverInfo: unknown[]) =>
    asked[index]?.answer({ buckets: [{ radius: 1000, variant: 'SUV', driverInfo }, 'bad'] });
  const { map, wrapper } = newMap();
  const shown = () => map.store.read().vehicles.map(({ id }) => id);
  const driver = (driverId: string) => ({
    driverId,
    lat: 12.9,
    lon: 77.6,
    applicableServiceTierTypes: ['SUV'],
  });

  await stand(12.9, 77.6);
  const { rerender } = renderHook(
    ({ enabled }: { enabled: boolean }) => useNearbyVehicleMarkers({ enabled, travelMode: 'Taxi' }),
    {
      wrapper,
      initialProps: { enabled: true },
    },
  );
  await eventually(() => expect(asked).toHaveLength(1));
  expect(asked[0]?.body).toEqual({ location: { lat: 12.9, lon: 77.6 }, radius: 1000, travelMode: 'Taxi' });
  // A metre or two away is still the same cell, so the request under way serves this point too.
  await stand(12.90001, 77.60001);
  expect(asked).toHaveLength(1);

  await stand(12.95, 77.6);
  await eventually(() => expect(asked).toHaveLength(2));
  // The second driver has no position, so decoding drops it.
  answer(1, [driver('here'), { driverId: 'nowhere' }]);
  await eventually(() => expect(shown()).toEqual(['here']));
  // The answer for the old cell comes last. It belongs to that cell's own cache entry and must not
  // draw over the present drivers.
  answer(0, [driver('there')]);
  await pass(100);
  expect(shown()).toEqual(['here']);
  expect(selectNearbyDrivers(store.getState()).nearbyDrivers.buckets[0]?.driverInfo).toHaveLength(1);
  map.updateNearbyMarkers(selectNearbyDrivers(store.getState()).nearbyDrivers, ['BIKE']);
  expect(shown()).toEqual([]);

  // The poll asks again for the present cell only, so two requests become three.
  await pass(30_000);
  expect(asked).toHaveLength(3);
  // The radius is part of the cache key, so a new one asks again without waiting for the next
  // poll.
  act(() => void setRemoteValue('nearby_drivers', '{"radius":2500}'));
  await eventually(() => expect(asked.at(-1)?.body).toMatchObject({ radius: 2500 }));
  rerender({ enabled: false });
  expect(shown()).toEqual([]);
});

it.each([
  ['goes once by the number of buses', false, [{ lat: 12.9, lon: 77.6, zoom: 14 }]],
  ['stays where the rider has moved the map', true, []],
])('the zoom %s', async (_, isGesture, moves) => {
  const { map, wrapper } = newMap();
  // The hook reads this when the first answer comes, so it is set before the hook renders.
  map.currentRegion.current.isGesture = isGesture;
  const animateCamera = jest.spyOn(map, 'animateCamera');
  const asked = backend.hold('*');
  await stand(12.9, 77.6);
  renderHook(() => useNearbyVehicleMarkers({ enabled: true, travelMode: 'Bus', adjustsZoom: true }), {
    wrapper,
  });
  // The second answer is there to show that a later poll doesn't move the camera again. An empty
  // answer counts as zero buses.
  for (const poll of [0, 1]) {
    await eventually(() => expect(asked).toHaveLength(poll + 1));
    asked[poll]?.answer({ buckets: [] });
    await pass(100);
  }
  expect(animateCamera.mock.calls.flat()).toEqual(moves);
});

it('zooms in on a cluster that is pressed, so that its buses stand apart', async () => {
  const { map, wrapper } = newMap();
  map.currentZoom.current = 14.5;
  const animateCamera = jest.spyOn(map, 'animateCamera');
  const asked = backend.hold('*');
  await stand(12.9, 77.6);
  renderHook(() => useNearbyVehicleMarkers({ enabled: true, travelMode: 'Bus', adjustsZoom: true }), {
    wrapper,
  });
  await eventually(() => expect(asked).toHaveLength(1));
  const vehicles = [12.9011, 12.9029].map((lat, i) => ({
    vehicleNumber: `bus ${i}`,
    routeCode: '201',
    currentLocation: { lat, lon: 77.601 },
  }));
  const contents = { serviceType: 'AC', vehicles };
  const vehicleDataBuckets = [{ radius: 1000, vehicleInfo: { tag: 'PublicTransport', contents } }];
  asked[0]?.answer({ buckets: [], vehicleDataBuckets });
  await eventually(() => expect(map.store.read().vehicles).toHaveLength(1));
  map.store.read().vehicles[0]?.onPress?.();
  // The hook adds two levels to 14.5, which makes 16.5: enough for two buses some 200 metres apart
  // to stand alone. The last call is the one that counts, as the first zoom by the number of buses
  // can come before the press.
  const zoom = animateCamera.mock.lastCall?.[0].zoom;
  expect(animateCamera).toHaveBeenLastCalledWith({ lat: expect.closeTo(12.902), lon: 77.601, zoom });
  expect(busMarkers({ buckets: [], vehicleDataBuckets }, { zoom: zoom ?? 0 })).toHaveLength(2);
});

it.each([
  [undefined, {}, []],
  ['TAXI', { TAXI: '' }, ['TAXI', 'SEDAN']],
  [
    'AUTO_PLUS',
    { AUTO_PLUS: 'AUTO_RICKSHAW' },
    ['AUTO_PLUS', 'AUTO_RICKSHAW', 'E_RICKSHAW', 'EV_AUTO_RICKSHAW'],
  ],
  ['SUV', undefined, ['SUV']],
])('shows for the tier %s the drivers of others that serve it', (tier, variants, tiers) => {
  // The tier comes first, then its variant, then the others that serve it, each once. The empty
  // variant of TAXI is skipped.
  expect(getNearbyDriverTierFilter(tier, variants)).toEqual(tiers);
});
