/*
 * Runs the confirm pickup screen against the app's real store, a map handle and a backend whose
 * answers the tests control. A test puts the session into the state it needs, opens the screen,
 * then presses, drags the map or moves the rider, and reads the outcome from the session or the
 * screen. Look-ups of place names are held until a test answers them, which lets it choose what
 * happens in between. Coordinates differ in latitude alone, so 0.001 is about 111 m everywhere.
 */
import { act, screen } from '@testing-library/react-native/pure';
import { servedPoint, stationPoint } from '@/api/samples/places';
import { setToken } from '@/app/rider/auth-slice';
import type { LatLong, LocationObject, PickupGate } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { MapContext } from '@/maps/map-context';
import { setCurrentRegion } from '@/maps/map-slice';
import { createMapHandle } from '@/maps/scene/map-handle';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { startSearch } from '../search/start/start-search';
import { ConfirmPickup } from './ConfirmPickup';

const station = stationPoint.specialLocation;
/**
 * A copy of the sample's first gate, with the id as its name too, so a pickup's title tells which
 * gate was taken.
 */
const gate = (id: string, lat: number, gateType = 'Pickup') =>
  ({ ...station.gatesInfo[0], id, gateType, name: id, point: { lat, lon: 77 } }) as PickupGate;
/**
 * The gate nearest to latitude 13 is only for setting down. Of the others, Arrivals is about 111 m
 * away and Parking about 1.1 km.
 */
const zone = {
  ...station,
  gatesInfo: [gate('Departures', 13, 'Drop'), gate('Arrivals', 13.001), gate('Parking', 13.01)],
};
const at = (lat: number, change: Partial<LocationObject> = {}): LocationObject => ({
  title: `At ${lat}`,
  lat,
  lng: 77,
  serviceable: true,
  serviceabilityCity: 'std:080',
  addressComponents: {},
  ...change,
});
const airport = at(13, { title: 'Airport', specialLocation: { ...zone, geoJson: undefined } });
const town = at(12.9);

const session = () => store.getState().session;
const pickup = () => session().searchedSource?.title;

/**
 * Filled in the order in which the screen asks, and replaced before each test. Its length
 * therefore also tells how many look-ups were made.
 */
let lookUps: ReturnType<typeof backend.hold>;
/**
 * Answers one held look-up, or refuses it. The street carries the latitude that was asked for: a
 * look-up at 13.2 gives "Street 13.2", so a title shows which position it came from. Without a
 * look-up at that index nothing is answered and only time passes, which is why some tests check
 * the number of look-ups as well.
 */
async function answer(index: number, isFound = true) {
  const { body, answer: reply } = lookUps[index] ?? {};
  const location: LatLong = body?.getBy.contents;
  const found = [{ addressComponents: [], formattedAddress: `Street ${location?.lat}`, location }];
  reply?.(isFound ? found : refusal());
  await pass(100);
}

/**
 * One handle serves all the tests. A test that depends on the map's region sets it first.
 */
const map = createMapHandle({ mapId: 'home' });

/**
 * The session is complete before the screen is rendered, so its first render sees the pickup, the
 * stop and the stage together. With `isPickup` false it starts at the destination.
 */
async function open(source: LocationObject | null, stop: LocationObject, isPickup = true) {
  dispatch(sessionActions.setSearchedSource(source));
  startSearch({ source: 'test' });
  dispatch(sessionActions.updateSelectedSearchedStop(stop));
  dispatch(sessionActions.setIsPickup(isPickup));
  dispatch(sessionActions.setBottomSheetStage({ stage: 'ConfirmPickup', src: 'test' }));
  renderInApp(
    <MapContext value={{ mapRef: { current: map }, shouldAllowMapPress: () => true, onMarkerPress() {} }}>
      <ConfirmPickup />
    </MapContext>,
  );
  await pass(100);
}

beforeEach(() => {
  freshApp();
  backend.answer('POST /serviceability/isInterCity', { isInterCity: false, isCrossCity: false });
  // Places looked up for a pickup lie in the zone unless a test says otherwise. Tests about a pin
  // in town put `servedPoint` here, since a place with a zone would be snapped to a gate.
  backend.answer('POST /serviceability/origin', { ...stationPoint, specialLocation: zone });
  backend.answer('POST /serviceability/destination', servedPoint);
  lookUps = backend.hold('POST /maps/getPlaceName');
});

describe('in an airport', () => {
  test('a gate that is pressed while the pin is looked up stays chosen, and can be confirmed', async () => {
    await open(airport, town);
    expect(await rider.sees('gate-Departures')).toBe(false);
    // The look-up for the opening position is still held here, so its answer comes after the press
    // and must not replace the gate.
    await rider.press('gate-Parking');
    await answer(0);
    expect(pickup()).toBe('Parking');
    await rider.press('confirm-pickup');
    await pass(100);
    expect(session()).toMatchObject({ bottomSheetStage: 'ChooseRide', searchedSource: { title: 'Parking' } });
  });

  test('a gate can be chosen after a look-up that failed', async () => {
    await open(airport, town);
    await answer(0, false);
    expect(await rider.sees('retry-pin')).toBe(true);
    // A gate is a place that is known already, so choosing one makes the pin confirmable without
    // another look-up.
    await rider.press('gate-Parking');
    expect([pickup(), await rider.sees('confirm-pickup')]).toEqual(['Parking', true]);
  });

  test('the pickup nearest to the pin is a gate at which riders are picked up', async () => {
    await open(airport, town);
    await answer(0);
    // The pin stands exactly on Departures, but gates for setting down are filtered out before the
    // nearest is sought, which leaves Arrivals.
    expect(pickup()).toBe('Arrivals');
  });

  test('a destination that was set on the map leads to the choice of the gate', async () => {
    await open(airport, town, false);
    await rider.press('confirm-pickup');
    await answer(0);
    // Both steps share one stage, so `isPickup` is what shows that the screen has gone on from the
    // destination to the pickup.
    expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', isPickup: true });
    expect(await rider.sees('gate-Parking')).toBe(true);
  });
});

// Without a drag, the move to 13.2 causes the only look-up. With one, the drag to 12.91 causes it
// and the later move must cause none. Hence both rows expect a single look-up, but with different
// titles.
test.each([
  ['that the rider has left follows them', undefined, 'Street 13.2'],
  ['that the rider has put elsewhere stays there', 12.91, 'Street 12.91'],
])('a pickup %s', async (_, movedTo, title) => {
  const stand = (latitude: number) =>
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } }));
  backend.answer('POST /serviceability/origin', servedPoint);
  stand(12.9);
  dispatch(sessionActions.setCurrentLocation(town));
  await open(town, at(12.95));
  if (movedTo) {
    // `isGesture` marks the move as the rider's own; it is what makes the pin look up its new
    // place and count as dragged.
    const payload = { region: { latitude: movedTo, longitude: 77 }, isGesture: true };
    await act(async () => void dispatch(setCurrentRegion({ id: 'home', payload })));
    await pass(100);
    await answer(0);
  }
  await act(async () => void stand(13.2));
  await pass(100);
  if (!movedTo) await answer(0);
  expect([lookUps.length, pickup()]).toEqual([1, title]);
});

describe('the pin of a pickup that nobody has chosen', () => {
  const stand = (latitude: number) =>
    act(
      async () =>
        void dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } })),
    );

  test('leaves the gate of an airport when the rider turns out to be elsewhere', async () => {
    await stand(13);
    dispatch(sessionActions.setCurrentLocation(airport));
    await open(airport, town);
    await answer(0);
    expect(pickup()).toBe('Arrivals');
    // Changed before the rider moves: with the zone still in the answer, the new place would be
    // snapped to a gate again.
    backend.answer('POST /serviceability/origin', servedPoint);
    await stand(13.2);
    await pass(100);
    await answer(1);
    expect(pickup()).toBe('Street 13.2');
  });

  test('stays at the gate that the rider has pressed', async () => {
    await stand(13);
    dispatch(sessionActions.setCurrentLocation(airport));
    await open(airport, town);
    await rider.press('gate-Parking');
    await stand(13.2);
    await pass(100);
    // The one look-up is that of the opening position, which is never answered. Neither the press
    // nor the move to 13.2 adds another.
    expect([lookUps.length, pickup()]).toEqual([1, 'Parking']);
  });

  test('goes to the rider once the phone knows where they are', async () => {
    backend.answer('POST /serviceability/origin', servedPoint);
    await open(null, town);
    // With neither a pickup nor a position there is nothing to look up yet.
    expect(lookUps).toEqual([]);
    await stand(13.2);
    await pass(100);
    await answer(0);
    expect(pickup()).toBe('Street 13.2');
  });
});

test('where a rider turns up becomes no usual pickup for where the phone had been last', async () => {
  const stand = (latitude: number) =>
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } }));
  backend.answer('POST /serviceability/origin', servedPoint);
  dispatch(setToken('rider'));
  stand(12.9);
  dispatch(sessionActions.setCurrentLocation(town));
  await open(town, at(12.95));
  await act(async () => void stand(13.2));
  await pass(100);
  await answer(0);
  await rider.press('confirm-pickup');
  await pass(100);
  // Checked first, so that the null below can't merely mean that confirming has failed.
  expect(session().bottomSheetStage).toBe('ChooseRide');
  expect(session().confirmedPickup).toBeNull();
});

test('the map no longer goes to the rider by itself, which would leave the pin at another place than the pickup', async () => {
  await open(town, at(12.95));
  expect(map.autoAnimation.isOn).toBe(false);
  // Leaving the screen has to give the map its own movement back, because the handle outlives the
  // screen.
  screen.unmount();
  expect(map.autoAnimation.isOn).toBe(true);
});

test('a pin that is moved while its trip is checked isn’t confirmed where it was', async () => {
  // The list is still empty here. Pressing confirm adds the check, which is then answered only
  // after the pin has moved.
  const [check] = [backend.hold('POST /serviceability/isInterCity')];
  await open(town, at(12.95));
  await rider.press('confirm-pickup');
  await pass(100);
  // The handle and the store both hold the region, so both are moved, the handle first.
  map.currentRegion.current = { region: { latitude: 12.91, longitude: 77 }, isGesture: true };
  dispatch(setCurrentRegion({ id: 'home', payload: map.currentRegion.current }));
  check[0]?.answer({ isInterCity: false, isCrossCity: false });
  await pass(100);
  expect(session().bottomSheetStage).toBe('ConfirmPickup');
});

test('a pin whose place is found after the rider has left it changes no pickup that they have chosen since', async () => {
  backend.answer('POST /serviceability/origin', servedPoint);
  await open(town, at(12.95));
  const payload = { region: { latitude: 12.91, longitude: 77 }, isGesture: true };
  await act(async () => void dispatch(setCurrentRegion({ id: 'home', payload })));
  await pass(100);
  screen.unmount();
  dispatch(sessionActions.setSearchedSource(at(12.8, { title: 'Office' })));
  await answer(0);
  // The count proves that there was a look-up to answer; otherwise "Office" would stay for the
  // wrong reason.
  expect([lookUps.length, pickup()]).toEqual([1, 'Office']);
});

test('a usual pickup that is pressed while the trip is checked is waited for', async () => {
  const check = backend.hold('POST /serviceability/isInterCity');
  backend.answer('POST /serviceability/origin', servedPoint);
  // About 111 m from the pin, against 11 m in the tests below, where the map goes to the spot by
  // itself.
  const spot = { centroidLatLong: { lat: 12.901, lon: 77 }, geoHash: 'spot' };
  await open(at(12.9, { hotSpotInfo: [spot] }), at(12.95));
  await rider.press('confirm-pickup');
  await pass(100);
  await act(async () => map.getMarkers().get('spot')?.onClick?.());
  check[0]?.answer({ isInterCity: false, isCrossCity: false });
  await pass(100);
  expect(session().bottomSheetStage).toBe('ConfirmPickup');
});

test('the driver is sent to where the pin stands when the map has gone to a hot spot', async () => {
  const spot = { centroidLatLong: { lat: 12.9001, lon: 77 }, geoHash: 'spot' };
  await open(at(12.9, { hotSpotInfo: [spot] }), at(12.95));
  await rider.press('confirm-pickup');
  await pass(100);
  // The pickup was opened at 12.9. The spot about 11 m away has drawn the map to it, and the
  // session has to follow, or the driver would be sent to the old point.
  expect(session()).toMatchObject({ bottomSheetStage: 'ChooseRide', searchedSource: { lat: 12.9001 } });
});

test('a pin that the rider drags a few steps away from a hot spot stays there, and is where the driver comes', async () => {
  const hotSpotInfo = [{ centroidLatLong: { lat: 12.9001, lon: 77 }, geoHash: 'spot' }];
  // The spot is in the answer as well, so it is still close by after the drag and could pull the
  // pin back.
  backend.answer('POST /serviceability/origin', { ...servedPoint, hotSpotInfo });
  await open(at(12.9, { hotSpotInfo }), at(12.95));
  expect(session().searchedSource?.lat).toBe(12.9001);
  // About 17 m from the spot: too short a move for the hot spots to be drawn anew, which is what
  // would move the map to one.
  const payload = { region: { latitude: 12.90025, longitude: 77 }, isGesture: true };
  await act(async () => void dispatch(setCurrentRegion({ id: 'home', payload })));
  await pass(100);
  await answer(0);
  await rider.press('confirm-pickup');
  await pass(100);
  expect(session()).toMatchObject({ bottomSheetStage: 'ChooseRide', searchedSource: { lat: 12.90025 } });
});

test('a pickup far from the rider says so, and one press brings it to them', async () => {
  backend.answer('POST /serviceability/origin', servedPoint);
  const coords = { latitude: 12.9, longitude: 77 };
  dispatch(sessionActions.setCurrentLocationCoords({ coords }));
  await open(at(12.9072), at(12.95));
  // 0.0072 degrees of latitude are about 801 m.
  expect(screen.getByText('This is 801 m from you.')).toBeTruthy();
  await rider.press('pickup-where-i-am');
  await answer(0);
  expect([pickup(), await rider.sees('pickup-distance')]).toEqual(['Street 12.9', false]);
});

test('back from fares that a restart has kept, an airport’s gates can still be chosen from', async () => {
  // The search's answer names the pickup without its zone.
  await open(at(13.001, { title: 'Arrivals', gateInfo: gate('Arrivals', 13.001) }), town);
  // The zone arrives with this look-up. The pin is exactly at Arrivals, so snapping keeps that
  // gate while Parking becomes available.
  await answer(0);
  expect([pickup(), await rider.sees('gate-Parking')]).toEqual(['Arrivals', true]);
});

test('a rider who turns up elsewhere while they confirm where to is asked for the pickup, too', async () => {
  const stand = (latitude: number) =>
    dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } }));
  backend.answer('POST /serviceability/origin', servedPoint);
  backend.answer('POST /serviceability/destination', {
    ...stationPoint,
    specialLocation: { ...zone, gatesInfo: zone.gatesInfo.slice(0, 1) },
  });
  stand(12.9);
  dispatch(sessionActions.setCurrentLocation(town));
  await open(
    town,
    { ...airport, specialLocation: { ...zone, geoJson: undefined, gatesInfo: zone.gatesInfo.slice(0, 1) } },
    false,
  );
  await answer(0);
  // The rider moves while the destination is on screen, so the pickup in town, which they never
  // chose, no longer fits.
  await act(async () => void stand(13.2));
  await rider.press('confirm-pickup');
  await pass(100);
  expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', isPickup: true });
  // The first look-up was for the destination; the second is for the rider's new position.
  await answer(1);
  expect(pickup()).toBe('Street 13.2');
});

test('the way on foot is drawn once the rider has dragged the pin a short walk off', async () => {
  backend.answer('POST /serviceability/origin', servedPoint);
  const coords = { latitude: 12.9005, longitude: 77 };
  dispatch(sessionActions.setCurrentLocationCoords({ coords }));
  // Not a gesture, so no line is drawn at first, although the rider is only about 56 m away.
  map.currentRegion.current = { region: { latitude: 12.9, longitude: 77 }, isGesture: false };
  await open(town, at(12.95));
  const isDrawn = () => map.hasPolylineWithoutRouteId('walk-to-pickup');
  const drawn = [isDrawn()];
  // From the rider at 12.9005 these are about 111 m and 1,056 m. The line is drawn up to 200 m, so
  // only the first drag shows it.
  for (const [index, latitude] of [12.9015, 12.91].entries()) {
    // Set before the dispatch, because the effect that draws the line reads `isGesture` from the
    // handle and not from the store.
    map.currentRegion.current = { region: { latitude, longitude: 77 }, isGesture: true };
    const { current: payload } = map.currentRegion;
    await act(async () => void dispatch(setCurrentRegion({ id: 'home', payload })));
    await pass(100);
    await answer(index);
    drawn.push(isDrawn());
  }
  expect(drawn).toEqual([false, true, false]);
});
