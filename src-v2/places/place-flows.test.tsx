/*
 * Runs the ways a rider settles pickup and destination against the real store: choosing from
 * lists, dragging the pin, and being found by the phone. Hooks and components are rendered, the
 * backend is replaced by prepared or held answers, and the outcome is mostly read from the session
 * state. Before each test the app is reset, each request gets a default answer, and place name
 * look-ups are held back. A test can thus decide when and in which order they are answered, which
 * is how it stages late, failed and overtaken look-ups.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { servedPoint, stationPoint } from '@/api/samples/places';
import type { LatLong, LocationObject } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { applyRiderPlace } from '@/home/use-where-rider-stands';
import { MapContext } from '@/maps/map-context';
import { setCurrentRegion, setMapMoved } from '@/maps/map-slice';
import { createMapHandle } from '@/maps/scene/map-handle';
import { locationAccess } from '@/platform/location/location-access';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { usePinnedPlace } from './confirm-pickup/use-pinned-place';
import { usePlaceUnderPin } from './pin/use-place-under-pin';
import { openSlot } from './search/inputs/use-search-inputs';
import { SearchContinueButton } from './search/SearchContinueButton';
import { SearchModalFlow } from './search/SearchModalFlow';
import { startRideTo, startSearch } from './search/start/start-search';
import { usePlaceChoice } from './search/steps/use-place-choice';
import { useGoToPlace } from './suggestions/use-go-to-place';

/** Place look-ups are answered only when the test lets them. */
let lookUps: ReturnType<typeof backend.hold>;
/**
 * Needed between an action and its expectation, because choosing a place goes on asynchronously
 * after the press or the answer.
 */
const settle = () => pass(50);

/**
 * Makes an answer that can be told from its question. The id "lake" gives the address "lake" at
 * the fixed point 1, 1, while a point with lat 20 gives "Street 20" at that same point. Tests
 * whose card has its own coordinates rely on 1, 1 being somewhere else.
 */
function placeNameAnswer(contents: string | LatLong) {
  const isId = typeof contents === 'string';
  const location = isId ? { lat: 1, lon: 1 } : contents;
  const formattedAddress = isId ? contents : `Street ${contents.lat}`;
  return [{ addressComponents: [], formattedAddress, location, placeId: isId ? contents : undefined }];
}

/**
 * Lists what was asked, in order and as strings: the latitude for a point, the id otherwise. A
 * string has no `lat`, so it falls through to itself.
 */
const lookedUp = () => lookUps.map(({ body: { getBy } }) => String(getBy.contents.lat ?? getBy.contents));

/**
 * `index` counts the look-ups in the order they were sent, overtaken ones included. An index
 * without a look-up is passed over.
 */
async function answer(index: number, isFound: boolean) {
  const lookUp = lookUps[index];
  lookUp?.answer(isFound ? placeNameAnswer(lookUp.body.getBy.contents) : refusal());
  await settle();
}

/**
 * Settles the check whether a trip leaves the city. Call it before the step that starts the check.
 */
const isOutOfTown = (isInterCity: boolean) =>
  backend.answer('POST /serviceability/isInterCity', { isInterCity, isCrossCity: false });

// The wildcard covers whatever has no narrower answer. The trip check needs an answer of another
// shape, and `lookUps` is taken anew so that indexes start from 0 in each test.
beforeEach(() => {
  freshApp();
  backend.answer('*', servedPoint);
  isOutOfTown(false);
  lookUps = backend.hold('POST /maps/getPlaceName');
});

/**
 * The id has to match the one `drag` dispatches with, since the pin's hook reads the region of the
 * map in its context.
 */
const map = createMapHandle({ mapId: 'home' });
const context = { mapRef: { current: map }, shouldAllowMapPress: () => true, onMarkerPress() {} };
/**
 * Provides the same store that the tests dispatch to and read from, so hooks rendered separately
 * share one session.
 */
const wrapper = ({ children }: PropsWithChildren) => (
  <Provider store={store}>
    <MapContext value={context}>{children}</MapContext>
  </Provider>
);
const session = () => store.getState().session;
/**
 * Has coordinates but no place id, so choosing it needs no held look-up to be answered.
 */
const home: LocationObject = { title: 'Home', lat: 5, lng: 5, serviceable: true, addressComponents: {} };
/**
 * Sets only the raw position. The place that belongs to it comes separately through `found`, and
 * some tests depend on the gap between the two.
 */
const standAt = (latitude: number, longitude: number) =>
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude } }));

describe('a place chosen from the list', () => {
  // Only an id and a title, so its point has to be looked up first.
  const card = (placeId: string): LocationObject => ({ placeId, title: placeId });
  // Fills the pickup beforehand. The first stop is then all that is missing, and choosing it can
  // lead on from the search.
  const open = () => {
    dispatch(sessionActions.setSearchedSource(home));
    startSearch({ source: 'test' });
    openSlot(0);
    return renderHook(() => usePlaceChoice(0, () => {}), { wrapper });
  };
  // Doesn't wait for `choose`, which can't finish before the look-up is answered; awaiting it here
  // would hang the test.
  const press = async (choose: (place: LocationObject) => Promise<void>, id: string) => {
    await act(async () => void choose(card(id)));
    await settle();
  };

  // "hill" is never asked for, since the first choice is still being resolved.
  it('leads on to the pickup, and a second press meanwhile does nothing', async () => {
    const { result: choice } = open();
    await press(choice.current.choose, 'lake');
    await press(choice.current.choose, 'hill');
    expect(lookedUp()).toEqual(['lake']);
    await answer(0, true);
    expect(session()).toMatchObject({
      bottomSheetStage: 'ConfirmPickup',
      searchedStops: [{ title: 'lake' }],
    });
  });

  // The answer for "road" lies at 1, 1, so finding 5.02 in the session shows that the card's own
  // point won.
  it('stays at its own point when its id stands for an address nearby', async () => {
    const { result: choice } = open();
    await act(async () => void choice.current.choose({ ...card('road'), lat: 5.02, lng: 5.02 }));
    await settle();
    await answer(0, true);
    expect(session().searchedStops).toMatchObject([{ title: 'road', lat: 5.02, lng: 5.02 }]);
  });

  it('has the gates of its own point, not those of the address nearby', async () => {
    // Only the card's own point is a station. A check made at the looked-up 1, 1 would get
    // `servedPoint` and no railway station.
    const isStation = ({ body }: { body: { location: LatLong } }) => body.location.lat === 5.02;
    backend.answer('POST /serviceability/origin', sent => (isStation(sent) ? stationPoint : servedPoint));
    open();
    openSlot('source');
    const { result: choice } = renderHook(() => usePlaceChoice('source', () => {}), { wrapper });
    await act(async () => void choice.current.choose({ ...card('road'), lat: 5.02, lng: 5.02 }));
    await settle();
    await answer(0, true);
    expect(session().searchedSource?.specialLocation?.category).toBe('RailwayStation');
  });

  // Both ends have the id "campus" but lie at 5, 5 and 5.02, 5.02. Comparing ids alone would take
  // them for one place and block the trip.
  it('can be the other end of a campus whose buildings share an address', async () => {
    const { result: choice } = open();
    dispatch(sessionActions.setSearchedSource({ ...home, placeId: 'campus' }));
    await act(async () => void choice.current.choose({ ...card('campus'), lat: 5.02, lng: 5.02 }));
    await settle();
    await answer(0, true);
    expect(session().bottomSheetStage).toBe('ConfirmPickup');
  });

  // The look-up is answered after the unmount, and neither the stop nor the stage may change any
  // more.
  it('is dropped once the rider has left the screen', async () => {
    const { result: choice, unmount } = open();
    await press(choice.current.choose, 'lake');
    unmount();
    await answer(0, true);
    expect(session()).toMatchObject({ bottomSheetStage: 'Search', searchedStops: [null] });
  });

  // The choice belongs to the slot it was made in, so it still fills stop 0. Leading on would pull
  // the rider away from the input they have just opened.
  it('fills its own input without leading on when the rider has turned to another one', async () => {
    const { result: choice } = open();
    await press(choice.current.choose, 'lake');
    act(() => openSlot('source'));
    await answer(0, true);
    expect(session()).toMatchObject({ bottomSheetStage: 'Search', searchedStops: [{ title: 'lake' }] });
  });

  // `home` claims to be serviceable, yet the backend's answer for its point replaces that. The two
  // endpoints answer differently here, which shows that the start is checked as an origin and the
  // end as a destination.
  it('without an id is served, and has gates, as the backend says of its point', async () => {
    backend.answer('POST /serviceability/origin', stationPoint);
    backend.answer('POST /serviceability/destination', { ...servedPoint, serviceable: false });
    standAt(5, 5);
    const { result: list } = renderHook(() => useGoToPlace(), { wrapper });
    const start = { ...home, title: 'Station' };
    await act(async () => list.current.goTo(home, 'test', 'recent_trip', start));
    await settle();
    expect(session()).toMatchObject({
      searchedSource: { title: 'Station', specialLocation: { category: 'RailwayStation' } },
      searchedStops: [{ title: 'Home', serviceable: false }],
    });
  });

  // The list unmounts itself from its own callback, in the middle of `goTo`. That must not count
  // as the rider leaving, or the trip would stop at the search. The closure may name `unmount`
  // early because it runs only after `renderHook` has returned.
  it('leads on from a list that closes as soon as it is the destination', async () => {
    standAt(5.02, 5);
    const { result: list, unmount } = renderHook(() => useGoToPlace(() => unmount()), { wrapper });
    await act(async () => list.current.goTo(home, 'test', 'recent_trip', { ...home, lat: 5.02 }));
    await settle();
    expect(session()).toMatchObject({
      bottomSheetStage: 'ConfirmPickup',
      searchedStops: [{ title: 'Home' }],
    });
  });

  // A failure has to clear `resolving`, otherwise the second press would be ignored like one made
  // during a look-up. The new press sends look-up 1.
  it('can be pressed again when it did not load', async () => {
    const { result: choice } = open();
    await press(choice.current.choose, 'lake');
    await answer(0, false);
    expect(choice.current).toMatchObject({ hasFailed: true, resolving: undefined });
    await press(choice.current.choose, 'lake');
    await answer(1, true);
    expect(session().searchedStops).toMatchObject([{ title: 'lake' }]);
  });
});

// With slot -1 no input says which stop is meant, so the button has to find the gap itself. In
// `[null, home]` that is index 0, and `isPickup` false makes the confirmation about a stop.
it('sets the missing stop on the map after the stops were reordered, when no input is open', async () => {
  dispatch(sessionActions.setSearchedSource(home));
  startSearch({ source: 'test' });
  dispatch(sessionActions.reorderAllSearchedStops([null, { ...home, lat: 6 }]));
  openSlot(-1);
  renderInApp(<SearchContinueButton isTyping={false} />);
  await rider.press('set-on-map');
  expect(session()).toMatchObject({
    bottomSheetStage: 'ConfirmPickup',
    isPickup: false,
    selectedStopIndex: 0,
  });
});

describe('a trip', () => {
  // One pickup gate in a closed zone leaves nothing to choose, so a trip from `station` can skip
  // confirming the pickup.
  const gates = [
    { id: 'g', gateType: 'Pickup', name: 'Gate', point: { lat: 5, lon: 5 }, canQueueUpOnGate: false },
  ];
  const station: LocationObject = {
    ...home,
    specialLocation: { id: 's', category: 'S', locationName: 'S', locationType: 'Closed', gatesInfo: gates },
  };

  // The search begins as an intercity one, but the check says the chosen place is in town, so the
  // product has to be cleared again.
  it('is an ordinary ride again once the rider has chosen a place in town', async () => {
    isOutOfTown(false);
    dispatch(sessionActions.setSearchedSource(home));
    startSearch({ source: 'test', product: 'INTERCITY' });
    openSlot(0);
    const { result: choice } = renderHook(() => usePlaceChoice(0, () => {}), { wrapper });
    await act(async () => void choice.current.choose({ ...home, title: 'Lake', lat: 5.02 }));
    await settle();
    expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', fareProductType: null });
  });

  // Both starts have a pickup that needs no confirmation and could go straight to the fares. The
  // check must still come first, because a trip out of town needs its times before that.
  it.each([
    ['from a station with one gate', () => act(() => startRideTo({ ...home, lat: 9 }, 'test'))],
    [
      'whose pickup was confirmed before',
      async () => {
        startSearch({ source: 'test' });
        dispatch(sessionActions.updateSelectedSearchedStop({ ...home, lat: 9 }));
        dispatch(sessionActions.setSourceSetUsingPin(true));
        renderInApp(<SearchContinueButton isTyping={false} />);
        await rider.press('searchContinueButton');
      },
    ],
  ])('out of town %s gets its times first', async (_, start) => {
    isOutOfTown(true);
    dispatch(sessionActions.setSearchedSource(station));
    await start();
    await settle();
    expect(session().bottomSheetStage).toBe('IntercitySearchDetails');
  });

  // One prepared answer serves each press: two refusals, then a result. Each refusal leaves the
  // stage at the search and shows one toast, and the third press goes on, so a failed check isn't
  // remembered.
  it('stays where it is, and the rider is told, while nobody knows whether it leaves the city', async () => {
    backend.answer('POST /serviceability/isInterCity', refusal(), refusal(), {
      isInterCity: true,
      isCrossCity: false,
    });
    dispatch(sessionActions.setSearchedSource(home));
    startSearch({ source: 'test' });
    dispatch(sessionActions.updateSelectedSearchedStop({ ...home, lat: 9 }));
    dispatch(sessionActions.setSourceSetUsingPin(true));
    renderInApp(<SearchContinueButton isTyping={false} />);
    for (const stage of ['Search', 'Search', 'IntercitySearchDetails']) {
      await rider.press('searchContinueButton');
      await settle();
      expect(session().bottomSheetStage).toBe(stage);
    }
    expect(toasts()).toHaveLength(2);
  });
});

describe('a pickup in a zone', () => {
  // The gates lie at 3, 3 and the chosen place at 2, 2, so a pickup moved to a gate is a real
  // change of place.
  const gate = (id: string, gateType: string) => ({
    id,
    gateType,
    name: id,
    point: { lat: 3, lon: 3 },
    canQueueUpOnGate: false,
    specialLocationId: 'station',
  });

  // Confirming is skipped only in the last case: the zone is closed and, leaving out the drop
  // gate, has a single pickup gate. The pickup then becomes that gate, "North". An open zone with
  // one gate still asks, as does a closed one with two.
  it.each([
    ['Open', [], 'ConfirmPickup', 'Mall'],
    ['Open', [gate('North', 'Pickup')], 'ConfirmPickup', 'Mall'],
    ['Closed', [gate('North', 'Pickup'), gate('South', 'Pickup')], 'ConfirmPickup', 'Mall'],
    ['Closed', [gate('Out', 'Drop'), gate('North', 'Pickup')], 'ChooseRide', 'North'],
  ])(
    'that is %s, case %#, is confirmed unless there is only one way',
    async (locationType, gatesInfo, stage, title) => {
      startSearch({ source: 'test' });
      // The stop is filled first, so choosing the pickup completes the trip and the stage shows
      // what follows.
      dispatch(sessionActions.updateSelectedSearchedStop(home));
      openSlot('source');
      const { result: choice } = renderHook(() => usePlaceChoice('source', () => {}), { wrapper });
      const specialLocation = { ...stationPoint.specialLocation, locationType, gatesInfo };
      backend.answer('POST /serviceability/origin', { ...stationPoint, specialLocation });
      await act(async () => void choice.current.choose({ ...home, title: 'Mall', lat: 2, lng: 2 }));
      await settle();
      expect(session()).toMatchObject({ bottomSheetStage: stage, isPickup: true, searchedSource: { title } });
    },
  );
});

// Unlike `usePlaceChoice`, where a second press is ignored, a newer press here replaces the older
// one. That has to hold across two separate instances of the hook, so neither can keep track of it
// alone.
it('goes to the place that was pressed last, whichever list it stands in', async () => {
  dispatch(sessionActions.setSearchedSource(home));
  const [recents, favourites] = [0, 1].map(() => renderHook(() => useGoToPlace(), { wrapper }).result);
  const press = async (list: typeof recents, title: string) => {
    await act(async () => list?.current.goTo({ title, placeId: title }, 'test'));
    await settle();
  };
  await press(recents, 'lake');
  await press(recents, 'hill');
  await press(favourites, 'office');
  // Overtaken look-ups are answered as well, and none of them may put "lake" or "hill" into the
  // trip.
  for (const index of [0, 1, 2]) await answer(index, true);
  expect(session()).toMatchObject({
    bottomSheetStage: 'ConfirmPickup',
    searchedStops: [{ title: 'office' }],
  });
});

// No position arrives in either case. Only a blocked permission brings a toast; a slow position
// passes without one. Either way the destination is kept and the pickup input opens.
it.each([
  ['is off', 'BLOCKED', ['PickupNeededWithoutLocation']],
  ['takes its time', 'GRANTED', []],
] as const)(
  'keeps a listed destination and asks for the pickup while the position %s',
  async (_, permission, told) => {
    jest.spyOn(locationAccess, 'permission').mockResolvedValue(permission);
    jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
    const { result: list } = renderHook(() => useGoToPlace(), { wrapper });
    await act(async () => list.current.goTo(home, 'test', 'recent_trip'));
    await settle();
    expect(list.current.resolving).toBeUndefined();
    expect(session()).toMatchObject({
      bottomSheetStage: 'Search',
      activeInput: SearchInput.Source,
      searchedStops: [{ title: 'Home' }],
    });
    expect(toasts()).toEqual(told);
  },
);

describe('the pin', () => {
  // Stands for the map coming to rest. `isGesture` false means that it was moved by something
  // other than the rider, which by default starts no look-up.
  const drag = async (latitude: number, isGesture = true) => {
    const payload = { region: { latitude, longitude: 7 }, isGesture };
    await act(async () => void dispatch(setCurrentRegion({ id: 'home', payload })));
    await settle();
  };

  // The drags send look-up 0 for lat 20 and look-up 1 for lat 30. Look-up 1 fails, and the late
  // success of look-up 0 must neither hide that failure nor replace "Home".
  it('has the place of its last move only, and says so when there is none', async () => {
    dispatch(sessionActions.setSearchedSource(home));
    const pin = renderHook(() => usePinnedPlace(true), { wrapper }).result;
    expect(pin.current.state).toBe('ready');
    await drag(20);
    await drag(30);
    await answer(1, false);
    expect(pin.current.state).toBe('failed');
    await answer(0, true);
    expect([pin.current.state, session().searchedSource?.title]).toEqual(['failed', 'Home']);

    // Retrying asks again for the point that failed, lat 30, as look-up 2.
    await act(async () => pin.current.retry());
    await settle();
    expect(pin.current.state).toBe('resolving');
    await answer(2, true);
    expect(pin.current.state).toBe('ready');
    expect(session().searchedSource).toMatchObject({ title: 'Street 30', lat: 30, lng: 7 });
  });

  it('passes over another stop without taking its place', async () => {
    // Lies exactly where the first drag stops. Taking that place would give the trip the same stop
    // twice, so only the second drag fills slot 0.
    const next = { ...home, lat: 20, lng: 7 };
    dispatch(sessionActions.reorderAllSearchedStops([null, next]));
    openSlot(0);
    renderHook(() => usePinnedPlace(false), { wrapper });
    await drag(20);
    await answer(0, true);
    await drag(30);
    await answer(1, true);
    expect(session().searchedStops).toMatchObject([{ title: 'Street 30' }, next]);
  });

  // Uses the bare hook, which leaves the store alone; hence the pickup is still null after a
  // successful look-up.
  it('hands over no earlier place while the map moves or after a failed look-up', async () => {
    const pin = renderHook(() => usePlaceUnderPin({ input: 'destination' }), { wrapper }).result;
    await drag(20);
    await answer(0, true);
    expect([pin.current.place?.title, session().searchedSource]).toEqual(['Street 20', null]);
    // The finished look-up still holds "Street 20", but the pin may be elsewhere by now, so
    // `place` is withheld as soon as the map moves.
    await act(async () => void dispatch(setMapMoved({ id: 'home', payload: true })));
    expect(pin.current.place).toBeUndefined();
    await drag(30);
    await act(async () => void dispatch(setMapMoved({ id: 'home', payload: false })));
    await answer(1, false);
    expect(pin.current).toMatchObject({ state: 'failed', place: undefined });
  });

  // The first settling isn't the rider's and asks nothing. With `onRecenter` set, the next one is
  // looked up and the flag is used up, so it counts for one settling only.
  it('comes along when the rider has the map brought back, and only then', async () => {
    dispatch(sessionActions.setSearchedSource(home));
    renderHook(() => usePinnedPlace(true), { wrapper });
    await drag(40, false);
    expect(lookUps).toEqual([]);
    dispatch(sessionActions.setOnRecenter(true));
    await drag(50, false);
    expect([lookedUp(), session().onRecenter]).toEqual([['50'], false]);
  });
});

/** Home learns of a place where the rider is. */
const found = (title: string, serviceabilityCity: string, lat: number) =>
  act(() =>
    applyRiderPlace({
      location: { title, serviceabilityCity, serviceable: true, lat, lng: 2, addressComponents: {} },
    }),
  );

describe('a rider whom the phone finds elsewhere only', () => {
  const { setIsPickup, setSourceSetUsingPin } = sessionActions;

  // Each row gives the stage, an action that prepares it, and what is left after the rider turns
  // up elsewhere. Only a pickup confirmed with the pin stays at "long ago". At the fares an
  // unconfirmed one is replaced and has to be confirmed, while the earlier stages just take the
  // new start.
  it.each([
    [
      'while they confirm an airport starts here',
      'ConfirmPickup',
      setIsPickup(false),
      'ConfirmPickup',
      'here',
    ],
    [
      'while they plan a trip out of town starts here',
      'IntercitySearchDetails',
      undefined,
      'IntercitySearchDetails',
      'here',
    ],
    [
      'at fares from there is asked for the pickup',
      'ChooseRide',
      setIsPickup(false),
      'ConfirmPickup',
      'here',
    ],
    [
      'at fares from a confirmed pickup keeps it',
      'ChooseRide',
      setSourceSetUsingPin(true),
      'ChooseRide',
      'long ago',
    ],
  ] as const)('%s', (_, stage, action, next, title) => {
    // Has to come before the search starts, so that the search begins with a pickup nobody chose.
    // The later move from lat 2 to 3 is over a hundred kilometres, far beyond a few steps.
    found('long ago', 'std:080', 2);
    startSearch({ source: 'test' });
    dispatch(sessionActions.updateSelectedSearchedStop(home));
    if (action) dispatch(action);
    dispatch(sessionActions.setBottomSheetStage({ stage }));
    standAt(3, 2);
    found('here', 'std:080', 3);
    expect(session()).toMatchObject({ bottomSheetStage: next, searchedSource: { title } });
  });
});

describe('a destination that was pressed before the phone had found the rider', () => {
  // The two ways a rider takes the search into their own hands, after which a found position must
  // not carry them off to the next stage.
  const typePickup = () => rider.type('pickup-input', 'maj');
  const turnToDestination = async () => act(() => openSlot(0));

  it.each([
    ['leads on once they are found', true, undefined, 'ConfirmPickup'],
    ['leads on, too, when even their position came late', false, undefined, 'ConfirmPickup'],
    ['leaves the search to a rider who types', true, typePickup, 'Search'],
    ['leaves the search to a rider who turns to another input', true, turnToDestination, 'Search'],
  ])('%s', async (_, hasPosition, doMeanwhile, stage) => {
    const coords = { latitude: 3, longitude: 2 };
    if (hasPosition) dispatch(sessionActions.setCurrentLocationCoords({ coords }));
    const { result: list } = renderHook(() => useGoToPlace(), { wrapper });
    await act(async () => list.current.goTo(home, 'test', 'saved_location'));
    // Far longer than `settle`, so the list has stopped waiting and asks for the pickup. The
    // pressed destination must still lead on when the position comes after that.
    await pass(10_000);
    expect(session()).toMatchObject({ bottomSheetStage: 'Search', activeInput: SearchInput.Source });
    // Has to be on screen before `doMeanwhile`, which may type into the pickup input.
    renderInApp(<SearchModalFlow TripSettings={() => null} TripNotes={() => null} />);
    await doMeanwhile?.();
    dispatch(sessionActions.setCurrentLocationCoords({ coords }));
    found('here', 'std:080', 3);
    await settle();
    expect(session()).toMatchObject({ bottomSheetStage: stage, searchedStops: [{ title: 'Home' }] });
    // The pickup is filled in all the cases, even for a rider who typed; only the stage differs.
    expect(session().searchedSource).toMatchObject({ title: 'here' });
  });
});

it('follows a rider who leaves step by step, too, while nobody has chosen the pickup', () => {
  const stand = (lat: number) => {
    standAt(lat, 2);
    found(`at ${lat}`, 'std:080', lat);
  };
  stand(2);
  startSearch({ source: 'test' });
  dispatch(sessionActions.updateSelectedSearchedStop(home));
  dispatch(sessionActions.setBottomSheetStage({ stage: 'IntercitySearchDetails' }));
  for (const lat of [2.001, 2.002]) stand(lat);
  expect(session().searchedSource).toMatchObject({ title: 'at 2' });
  for (const lat of [2.003, 2.004]) stand(lat);
  expect(session().searchedSource).toMatchObject({ title: 'at 2.003' });
});

describe('a station’s only gate', () => {
  const { specialLocation } = stationPoint;
  // Turns the sample's first gate into the only pickup gate, which together with the closed zone
  // lets a trip start there without confirmation.
  const gatesInfo = [{ ...specialLocation.gatesInfo[0], gateType: 'Pickup' }];
  const zone = { ...specialLocation, locationType: 'Closed', gatesInfo } as never;
  const [{ point }] = gatesInfo as never as [{ point: LatLong }];
  // About 111 metres north of the gate, so the station's own point and the gate stay
  // distinguishable.
  const station = { ...home, lat: point.lat + 0.001, lng: point.lon, specialLocation: zone };

  it('isn’t the pickup of a rider whom the phone finds elsewhere while the trip is checked', async () => {
    // Keeps the trip check open, so that the rider can turn up elsewhere between the start of the
    // trip and its answer. Going on with the gate read before the check would give an outdated
    // pickup.
    const checks = backend.hold('POST /serviceability/isInterCity');
    act(() => applyRiderPlace({ location: station }));
    startRideTo(home, 'test');
    await settle();
    standAt(3, 2);
    found('here', 'std:080', 3);
    for (const check of checks) check.answer({ isInterCity: false, isCrossCity: false });
    await settle();
    expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', searchedSource: { title: 'here' } });
  });

  it('isn’t the pickup of a rider whom the phone finds elsewhere at the fares', async () => {
    act(() => applyRiderPlace({ location: station }));
    startRideTo(home, 'test');
    await settle();
    // `gateInfo: {}` matches whatever the gate contains. It shows that the gate has become the
    // pickup before the rider moves, so the next expectation tests that it is given up.
    expect(session()).toMatchObject({ bottomSheetStage: 'ChooseRide', searchedSource: { gateInfo: {} } });
    standAt(3, 2);
    found('here', 'std:080', 3);
    expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', searchedSource: { title: 'here' } });
  });
});

// The past trip began at lat 5.02. At 5.021 and 5.022 the rider is about 111 and 222 metres away,
// which still counts as there; 5.06 is over 4 kilometres off. In the last row they are near at the
// press and far at the answer, so the distance has to be judged again after the check.
it.each([
  ['where it began then, if the rider is still there', 5.021, 5.022, 'Office'],
  ['where the rider is, if that is elsewhere by now', 5.06, 5.06, 'here'],
  ['where the rider is, if they turn up elsewhere while it is checked', 5.021, 5.06, 'here'],
])('begins a past trip %s', async (_, lat, next, title) => {
  const checks = backend.hold('POST /serviceability/isInterCity');
  const { result: list } = renderHook(() => useGoToPlace(), { wrapper });
  const start = { ...home, title: 'Office', lat: 5.02, lng: 2 };
  standAt(lat, 2);
  found('here', 'std:080', lat);
  await act(async () => list.current.goTo(home, 'test', 'recent_trip', start));
  await settle();
  // The rider's next position comes while the trip is checked.
  standAt(next, 2);
  found('here', 'std:080', next);
  // Answers however many checks were sent, since a new position may lead to another one.
  for (const check of checks) check.answer({ isInterCity: false, isCrossCity: false });
  await settle();
  expect(session()).toMatchObject({ bottomSheetStage: 'ConfirmPickup', searchedSource: { title } });
});

// While the rider is back at the places, even a confirmed pickup is given up after a long way,
// here from lat 2 to 3. At the fares it would be kept. A move to 2.001, about 111 metres, leaves
// it confirmed and the trip goes on to the fares.
it.each([
  ['travels on confirms it anew', 3, 'ConfirmPickup', 'here'],
  ['only takes a few steps isn’t asked again', 2.001, 'ChooseRide', 'where it was confirmed'],
])('who has confirmed their pickup, goes back to the places and %s', async (_, lat, stage, title) => {
  standAt(2, 2);
  found('where it was confirmed', 'std:080', 2);
  startSearch({ source: 'test' });
  dispatch(sessionActions.setSourceSetUsingPin(true));
  standAt(lat, 2);
  found('here', 'std:080', lat);
  dispatch(sessionActions.updateSelectedSearchedStop(home));
  renderInApp(<SearchContinueButton isTyping={false} />);
  await rider.press('searchContinueButton');
  await settle();
  expect(session()).toMatchObject({ bottomSheetStage: stage, searchedSource: { title } });
});

// Goes through one session in steps, each starting a search anew: the pickup follows the rider,
// keeps following during a check, and stops once a place has been chosen.
it('follows the rider only while no pickup has been chosen', async () => {
  found('where the phone was last', 'std:080', 2);
  startSearch({ source: 'test' });
  found('here', 'std:080', 3);
  expect(session().searchedSource).toMatchObject({ title: 'here' });

  // A new position doesn't stop the search either, although it moves the pickup during the check.
  const checks = backend.hold('POST /serviceability/isInterCity');
  const { result: choice } = renderHook(() => usePlaceChoice(0, () => {}), { wrapper });
  openSlot(0);
  await act(async () => void choice.current.choose(home));
  await settle();
  found('around the corner', 'std:080', 3.001);
  checks[0]?.answer({ isInterCity: false, isCrossCity: false });
  await settle();
  expect(session()).toMatchObject({
    bottomSheetStage: 'ConfirmPickup',
    searchedSource: { title: 'around the corner' },
  });

  startSearch({ source: 'test' });
  dispatch(sessionActions.setSearchedSource(home));
  // The rider's own place and the operating city still follow the phone. Only the chosen pickup
  // stays.
  found('there', 'std:044', 4);
  expect(session()).toMatchObject({
    searchedSource: { title: 'Home' },
    currentLocation: { title: 'there' },
    operatingCity: 'chennai',
  });

  // A place that was chosen where the rider stands is one for good, too.
  startSearch({ source: 'test' });
  // Has the coordinates of the current location and differs only in its title. Telling a chosen
  // pickup from a followed one by its point would let "elsewhere" replace it.
  dispatch(sessionActions.setSearchedSource({ ...session().currentLocation, title: 'Mall' }));
  found('elsewhere', 'std:044', 5);
  expect(session().searchedSource).toMatchObject({ title: 'Mall' });
});
