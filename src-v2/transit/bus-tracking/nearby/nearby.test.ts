/*
 * Tests the markers of nearby buses, the notices of the map screen and the announcement for screen
 * readers. The first test reads the markers straight from a map handle, without drawing a screen.
 * Delays are crossed with `pass`, and each test begins with a fresh app.
 */
import { act } from '@testing-library/react-native/pure';
import { createElement } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { createMapHandle } from '@/maps/scene/map-handle';
import * as location from '@/places/location/location-permission';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { NearbyBusTrackingScreen } from './NearbyBusTrackingScreen';
import { useNearbyBusAnnouncement } from './use-nearby-bus-announcement';
import { useNearbyBusTracking } from './use-nearby-bus-tracking';

const here = { latitude: 13, longitude: 77 };
/**
 * Places the bus due north of `here`, where a degree of latitude is about 111,195 m: 990 m adds
 * some 0.0089 degrees.
 */
const bus = (shortName: string, metresAway = 0) => ({
  vehicleNumber: shortName,
  shortName,
  currentLocation: { lat: 13 + metresAway / 111_195, lon: 77 },
});

beforeEach(freshApp);

test('of a burst of answers the last is drawn, with the buses within a kilometre', async () => {
  const map = createMapHandle({ mapId: 'test' });
  const { result } = renderHookInApp(() => useNearbyBusTracking(map));
  // In range, yet it must not show up, because the next call follows before any time has passed.
  result.current.updateNearbyBusPositions([bus('early')], here);
  result.current.updateNearbyBusPositions([bus('near', 990), bus('far', 1010)], here);
  await pass(500);
  expect([...map.getMarkers().keys()]).toEqual(['bus_near']);

  // The same bus, 20 m further off, is now out of range and must lose the marker it has.
  result.current.updateNearbyBusPositions([bus('near', 1010)], here);
  await pass(500);
  expect(map.getMarkers().size).toBe(0);
});

test.each([
  [false, /^Finding your location/],
  [true, /^Your location is off/],
])('without a position, and with the location off: %s, the map says %s', async (isOff, notice) => {
  jest.spyOn(location, 'isLocationOff').mockResolvedValue(isOff);
  renderInApp(createElement(NearbyBusTrackingScreen));
  expect(await rider.sees(notice, 2000)).toBe(true);
});

test.each([
  [['12A', ' ', '12A', '45'], 2500, '2 buses on the map. 12A, 45.'],
  [[], 6000, 'No live buses around you right now.'],
])('a screen reader hears of %j once, after %d ms', async (names, afterMs, text) => {
  // Spying again on a method already spied on gives back the same mock, so the calls of the
  // previous case are cleared.
  const announce = jest.spyOn(screenReader, 'announce').mockClear();
  // In the first case four vehicles are announced as 2 buses: the blank name is left out and the
  // second 12A isn't counted again.
  const vehicleInfo = { tag: 'PublicTransport', contents: { vehicles: names.map(name => bus(name)) } };
  renderHookInApp(() =>
    useNearbyBusAnnouncement({
      enabled: true,
      nearbyDrivers: { buckets: [], vehicleDataBuckets: [{ vehicleInfo }] },
    }),
  );
  await pass(0);
  act(() => void dispatch(sessionActions.setScreenReaderEnabled(true)));
  // Nothing may be said 100 ms before the delay is over. The long wait after it then shows that
  // the text comes, and comes once.
  await pass(afterMs - 100);
  expect(announce).not.toHaveBeenCalled();
  await pass(20_000);
  expect(announce.mock.calls).toEqual([[`Live bus tracking on. ${text}`, { interrupts: true }]]);
});
