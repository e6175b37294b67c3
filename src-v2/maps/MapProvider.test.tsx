/*
 * Renders `MapProvider` inside the app's store and drives the handle from `MapContext` under fake
 * timers. What comes of it is read in three places: the props of the rendered `MapView`, `Marker`
 * and `Polyline`, the selectors of the store, and `phoneMap`, which reports the pins, lines and
 * camera of the faked phone map. `openMap` gives a map that has had time to get ready, while
 * `openCoveredMap` adds a navigation whose focus the test can turn on and off.
 */
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import { type PropsWithChildren, use } from 'react';
import MapView, { Marker, Polyline } from 'react-native-maps';
import { Provider } from 'react-redux';
import { store } from '@/app/store/store';
import { phoneMap } from '@/testing/fake-map';
import { MapProvider } from './MapProvider';
import { MapContext } from './map-context';
import { selectCurrentRegion, selectMapIsMoved } from './map-slice';
import { vehicleAd } from './markers/vehicle-ad';

const at = (latitude: number, longitude: number) => ({ latitude, longitude });

/**
 * The id has to stay the one that the selectors are asked for below.
 */
const Phone = ({ children }: PropsWithChildren) => (
  <Provider store={store}>
    <MapProvider mapId="test" initialCoordinate={at(12.97, 77.59)}>
      {children}
    </MapProvider>
  </Provider>
);

/**
 * The async variant lets promises settle between timers, and `act` applies the React updates that
 * they cause.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  jest.useFakeTimers();
  // A frame takes 50 ms of the faked clock, so 200 ms span about four of them. `setTimeout` is
  // looked up when a frame is asked for, which is why the fake one serves it.
  globalThis.requestAnimationFrame = draw => Number(setTimeout(() => draw(performance.now()), 50));
});

async function openMap() {
  const { result } = renderHook(() => use(MapContext).mapRef.current, { wrapper: Phone });
  // Gives the map time to become ready before a test uses the handle.
  await pass(200);
  if (!result.current) throw new Error('no map');
  return result.current;
}

it('draws on the phone what the handle holds, and tells where the camera is', async () => {
  const map = await openMap();
  act(() => {
    map.addMarker({ id: 'end', coordinate: at(12.98, 77.6), iconType: 'dropoff', title: 'Indiranagar' });
    map.addPolyline({
      id: 'line',
      coordinates: [at(12.97, 77.59), at(12.975, 77.595), at(12.98, 77.6)],
      strokeColors: ['blue', 'red', 'red'],
    });
  });
  expect(screen.getByText('Indiranagar')).toBeTruthy();
  // One marker with a title becomes two on the map: the pin first, its callout second.
  expect(screen.UNSAFE_getAllByType(Marker)).toHaveLength(2);
  // Three points have two stretches between them, so the three colours given end in two coloured
  // lines, after a white one.
  expect(screen.UNSAFE_getAllByType(Polyline).map(({ props }) => props.strokeColor)).toEqual([
    '#FFFFFF',
    'blue',
    'red',
  ]);

  const view = screen.UNSAFE_getByType(MapView);
  // Calls the map's own handlers as the phone would. The map counts as moved from the start of a
  // gesture until its completion, and the last region must reach both the store and the handle.
  act(() => view.props.onRegionChangeStart({}, { isGesture: true }));
  expect(selectMapIsMoved(store.getState(), 'test')).toBe(true);
  act(() => view.props.onRegionChangeComplete(at(13, 77), { isGesture: true }));
  expect(selectMapIsMoved(store.getState(), 'test')).toBe(false);
  expect(selectCurrentRegion(store.getState(), 'test')).toEqual({ region: at(13, 77), isGesture: true });
  expect(map.currentRegion.current.isGesture).toBe(true);
});

it('brings the camera to its place, though the sheet over the map changes its height on the way', async () => {
  const map = await openMap();
  act(() => map.animateCamera({ lat: 13, lon: 77.7, zoom: 16, duration: 600 }));
  await pass(100);
  act(() => map.addStaticMapPadding({ bottom: 300 }));
  // With the 100 ms before it this makes 800 ms, well past the 600 ms of the move that the padding
  // interrupted.
  await pass(700);
  expect(await phoneMap.camera()).toMatchObject({ center: at(13, 77.7), zoom: 16 });
  act(() => map.animateCamera({ lat: 12.9, lon: 77.5, duration: 0 }));
  // Shorter than one faked frame, so a jump that first asked for a new frame would fail here.
  await pass(20);
  expect(await phoneMap.camera()).toMatchObject({ center: at(12.9, 77.5) });
});

it('arrives also after a short move, of whose end a busy app hears late', async () => {
  const map = await openMap();
  act(() => map.animateCamera({ lat: 13, lon: 77.7, duration: 100 }));
  await pass(50);
  // Comes halfway through the move of 100 ms.
  act(() => map.addStaticMapPadding({ bottom: 300 }));
  await pass(300);
  expect(await phoneMap.camera()).toMatchObject({ center: at(13, 77.7) });
});

/** A map on a screen that others can cover. */
async function openCoveredMap() {
  let isFocused = true;
  const listeners = new Set<() => void>();
  const navigation = {
    isFocused: () => isFocused,
    // The event's name is ignored and the listener gets no argument, so every listener runs on
    // each turn and can learn the direction only from `isFocused`.
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const turn = (isInFront: boolean) =>
    act(() => {
      // The flag changes first, because listeners may ask for it while they run.
      isFocused = isInFront;
      for (const listener of listeners) listener();
    });
  const { result, unmount } = renderHook(() => use(MapContext).mapRef.current, {
    wrapper: ({ children }: PropsWithChildren) => (
      <NavigationContext value={navigation as never}>
        <Phone>{children}</Phone>
      </NavigationContext>
    ),
  });
  if (!result.current) throw new Error('no map');
  // No time has passed yet, so each test decides whether the map gets ready before it is covered.
  return {
    map: result.current,
    unmount,
    // The app loses focus 350 ms before the phone's map is covered, so there is a span in which
    // the map is out of focus but still uncovered.
    async cover() {
      turn(false);
      await pass(350);
      phoneMap.cover();
    },
    // Uncovers the phone's map before the app hears of its focus. The wait is split so that React
    // applies what the first part set off before the last 50 ms run.
    async comeBack() {
      act(() => phoneMap.uncover());
      turn(true);
      await pass(200);
      await pass(50);
    },
  };
}

it('draws also on a map that was covered before it was ready', async () => {
  const { map, cover, comeBack } = await openCoveredMap();
  // Covers the map straight after the first render, before any timer has run. The marker is then
  // added while nothing can be seen.
  phoneMap.cover();
  await cover();
  act(() => map.addMarker({ id: 'car', coordinate: at(12.97, 77.59) }));
  await pass(50);
  await comeBack();
  expect(phoneMap.pins()).toEqual([at(12.97, 77.59)]);
});

it('shows all as it is now when the rider comes back from a screen that covered the map', async () => {
  const { map, cover, comeBack } = await openCoveredMap();
  await pass(200);
  const road = [at(12.97, 77.59), at(12.975, 77.595), at(12.98, 77.6)];
  act(() => {
    map.addMarker({ id: 'car', coordinate: at(12.97, 77.59) });
    map.addPolyline({ id: 'line', coordinates: road });
  });
  act(() => map.moveMarker({ markerId: 'car', newPosition: at(12.975, 77.595), animationDuration: 400 }));
  // Using the id again replaces the line, here with one that ends a point earlier.
  act(() => map.addPolyline({ id: 'line', coordinates: road.slice(0, 2) }));
  await pass(500);
  expect(phoneMap.pins()).toEqual([at(12.975, 77.595)]);

  await cover();
  act(() => map.addMarker({ id: 'second', coordinate: at(13, 77) }));
  // Both moves start while the map is covered, and the 500 ms after them outlast the longer one of
  // 400 ms. On return the pin must stand at its end, not on the way.
  act(() => {
    map.moveMarker({ markerId: 'second', newPosition: at(13.1, 77.1), animationDuration: 400 });
    map.animateCamera({ lat: 13, lon: 77.7, duration: 300 });
  });
  await pass(500);
  await comeBack();
  expect(phoneMap.pins()).toEqual([at(12.975, 77.595), at(13.1, 77.1)]);
  // The same path is expected twice, as a line is drawn once in white and once in its colour.
  expect(phoneMap.lines()).toEqual([road.slice(0, 2), road.slice(0, 2)]);
  expect(await phoneMap.camera()).toMatchObject({ center: at(13, 77.7) });
});

it('stays where the rider moved it, and takes no more memory, however often the rider looks elsewhere', async () => {
  const { map, unmount, cover, comeBack } = await openCoveredMap();
  await pass(200);
  // Counted once the map is ready, so that five rounds of covering can be held against it.
  const before = phoneMap.inMemory();
  act(() => phoneMap.drag({ center: at(13.2, 77.2), zoom: 14 }));
  for (let look = 0; look < 5; look++) {
    await cover();
    await pass(1000);
    await comeBack();
  }
  expect(phoneMap.inMemory()).toBe(before);
  expect(await phoneMap.camera()).toMatchObject({ center: at(13.2, 77.2), zoom: 14 });
  await pass(200);
  // The last region must still count as the rider's own after all the coming and going.
  expect(map.currentRegion.current.isGesture).toBe(true);
  unmount();
  // Leaving the screen has to release exactly the one map.
  expect(phoneMap.inMemory()).toBe(before - 1);
});

it('copies a pin’s new text onto the map', async () => {
  const map = await openMap();
  act(() => map.addMarker({ id: 'car', coordinate: at(12.97, 77.59), title: '3 min' }));
  // Lets the copying for the first text come to an end, since only copies made after the change
  // may count.
  await pass(3000);
  const before = phoneMap.copies();
  act(() => map.updateCalloutText('car', '2 min'));
  await pass(1000);
  expect(phoneMap.copies()[1]).toBeGreaterThan(before[1] ?? 0);
});

describe('a vehicle’s pin', () => {
  async function drawVehicle(vehicleVariant = 'EV_SEDAN') {
    const map = await openMap();
    const look = { iconType: 'vehicle', vehicleVariant, title: '2 km away' };
    act(() => map.addMarker({ id: 'car', coordinate: at(12.98, 77.6), ...look, onClick() {} }));
    return map;
  }

  it('has a callout that can be seen and pressed only while the list of captions allows it', async () => {
    const map = await drawVehicle();
    const calloutWith = (captions?: string[]) => {
      act(() => map.setCaptionMarkerIds(captions));
      // Index 1 is the callout. Without a second marker the opacity is undefined and the
      // comparison fails.
      const { opacity, onPress } = screen.UNSAFE_getAllByType(Marker)[1]?.props ?? {};
      return [opacity, !!onPress];
    };
    // A list without the pin's id hides the callout and takes its press away, though its marker
    // stays; no list at all shows it.
    expect([['other'], ['car'], undefined].map(calloutWith)).toEqual([
      [0, false],
      [1, true],
      [1, true],
    ]);
  });

  it('wears the advertiser’s picture for its kind, until that fails to load', async () => {
    const vehicle_images = {
      auto: 'https://ads.test/auto',
      sedan: 'https://ads.test/sedan',
      xl: 'https://ads.test/xl',
    };
    vehicleAd.set({ vehicle_images });
    // None of the three pictures is for an ambulance, so this pin goes without one, whereas the
    // default `EV_SEDAN` gets the sedan's.
    await drawVehicle('AMBULANCE_AC');
    expect(screen.queryByTestId('vehicle-ad-picture')).toBeNull();
    screen.unmount();
    await drawVehicle();
    const picture = screen.getByTestId('vehicle-ad-picture');
    expect(picture.props.source.uri).toBe('https://ads.test/sedan');
    fireEvent(picture, 'error');
    expect(screen.queryByTestId('vehicle-ad-picture')).toBeNull();
  });
});
