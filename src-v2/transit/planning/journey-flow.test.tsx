/*
 * Drives the whole `JourneyDetail` screen against a mock backend and checks what the rider sees,
 * what was sent and what the store holds. Before each test the story starts afresh with the rider
 * at `HERE` and Whitefield as the destination; `open` then renders the screen and waits for a sign
 * that it has got where the test needs it. Replies are replaced, held back or delayed before the
 * press that triggers the call, and time is moved on with `pass` or `eventually`.
 */
import { BottomSheetModal } from '@gorhom/bottom-sheet';
import { act, screen, within } from '@testing-library/react-native';
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { noteLostCall } from '@/app/http/connection/line';
import type { JourneyDetailsParams } from '@/app/routes/go-to-journey-details';
import { goBack, navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { transitSwitches } from '@/devtools/mock-backend/transit/transit-switches';
import { loadNetwork } from '@/devtools/mock-backend/transit/world';
import { selectSelectedJourney } from '@/ride/search/record/search-selectors';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { BusTrackingParams } from '../buses/tracking-params';
import { reloadJourney } from '../journey/changes/leg-changes';
import { chooseBusTypes } from '../preferences/bus-types';
import { JourneyDetail } from './JourneyDetail';

// Navigation is replaced by mocks, so leaving the screen changes no route; the tests read the
// calls, and even the callbacks passed along in them.
jest.mock('@/app/routes/navigate');

const SEARCH = 'POST /multimodalSearch';
const SWITCH = 'POST /multimodal/:id/switch';
const place = (title: string, lat: number, lng: number) => ({
  title,
  lat,
  lng,
  serviceable: true,
  addressComponents: { title },
});
/**
 * About 0.0019 degrees of latitude, some 210 m, from the MG Road stop below. The journey therefore
 * begins with a walk, which is the leg that the later tests change to a ride.
 */
const HERE = place('Here', 12.9775, 77.6066);
const WHITEFIELD = place('Whitefield', 12.9698, 77.75);
/**
 * Moves only the rider's coordinates. The searched source stays, which is what the test of a
 * search made anew depends on.
 */
const standAt = ({ lat, lng }: typeof HERE) =>
  act(
    () =>
      void dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: lat, longitude: lng } })),
  );
const byMetro = {
  originStop: { code: 'MGR', name: 'MG Road', lat: 12.9756, lon: 77.6066 },
  destinationStop: { code: 'ELC', name: 'Electronic City', lat: 12.845, lon: 77.66 },
  vehicleType: 'METRO',
};

const session = () => store.getState().session;
const firstLeg = () => within(screen.getByTestId('journey-leg-0'));
/**
 * Calls the handler directly and doesn't wait, so two presses can follow each other before any
 * answer arrives. It throws if the leg has no such button.
 */
const pressInFirstLeg = (text: RegExp) =>
  act(() => firstLeg().getByRole('button', { name: text }).props.onClick());
const sees = async (sign: string | RegExp, withinMs = 20_000) =>
  expect(await rider.sees(sign, withinMs)).toBe(true);

/**
 * Passing `{}` searches for the destination in the session instead of between stops. A test that
 * expects no legs must name another sign in `seen`, or the wait fails.
 */
async function open(params: JourneyDetailsParams = byMetro, seen: string | undefined = 'journey-legs') {
  renderInApp(<JourneyDetail {...params} />);
  await sees(seen);
}

// Mock calls are cleared because several tests count them. The source and the one searched stop
// are set here so that `open({})` has both ends of a journey.
beforeEach(async () => {
  jest.clearAllMocks();
  await startStory('home');
  turn('setSwitch', 'oneRideFlow', false);
  dispatch(sessionActions.setCurrentLocation(HERE));
  dispatch(sessionActions.setSearchedSource(HERE));
  dispatch(sessionActions.reorderAllSearchedStops([WHITEFIELD]));
});

describe('the search', () => {
  test('between stops starts at the rider and names the stops by their codes', async () => {
    await open({ ...byMetro, serviceTier: 'AC' });
    const [sent, ...others] = backend.sent(SEARCH);
    // Rendering the screen must send one search, not one for each state update.
    expect(others).toEqual([]);
    expect(sent?.headers.get('imei-number')).toBe('android-id');
    expect(sent?.body).toMatchObject({
      fareProductType: 'PTSearch',
      contents: {
        origin: { gps: { lat: HERE.lat } },
        originStopCode: 'MGR',
        destinationStopCode: 'ELC',
        userPreferredServiceTier: 'AC',
      },
    });
    // The journey shown first comes with its legs in the search answer; only choosing another one
    // asks for them.
    expect(backend.calls('POST /multimodal/:id/initiate')).toEqual([]);
  });

  test('starts at the boarding place that the rider has picked, and names it', async () => {
    // The boarding place replaces the rider's position as the origin, 12.9352 instead of 12.9775,
    // while the stop code stays MGR.
    await open({ ...byMetro, boardingPlace: place('Koramangala', 12.9352, 77.6245) });
    expect(backend.bodies(SEARCH)[0]).toMatchObject({
      contents: { origin: { gps: { lat: 12.9352 } }, originStopCode: 'MGR' },
    });
    await sees(/Koramangala/);
  });

  test('made anew starts where the rider is by then, or at the place that they have chosen', async () => {
    const there = place('There', 12.93, 77.62);
    // Opens the screen at `HERE`, moves the rider, has the search made again by confirming the
    // preferences, and returns the starting latitudes of both searches.
    const startsOfTwo = async (followsRider: boolean) => {
      standAt(HERE);
      dispatch(sessionActions.setSearchedSource(HERE, followsRider));
      // The helper runs twice in one test, so the searches of the first run must not count towards
      // the two awaited below.
      backend.forgetSent();
      await open({});
      standAt(there);
      await rider.press('journey-preferences');
      await rider.press('edit-transit-confirm');
      await eventually(() => expect(backend.sent(SEARCH)).toHaveLength(2));
      await sees('journey-legs');
      screen.unmount();
      return backend.bodies(SEARCH).map(({ contents }) => contents.origin.gps.lat);
    };
    // A source that follows the rider gives 12.9775 and then 12.93; a chosen one gives 12.9775
    // both times, though the rider has moved just the same.
    expect(await startsOfTwo(true)).toEqual([HERE.lat, there.lat]);
    expect(await startsOfTwo(false)).toEqual([HERE.lat, HERE.lat]);
  });

  test.each([
    ['no network', noNetwork],
    ['a server error', refusal(500)],
  ])('that meets %s offers to try again, and never a ride', async (_, failure) => {
    // The failure stays in force for further calls until `answer` is called without a reply, which
    // brings back the mock backend's own.
    backend.answer(SEARCH, failure);
    await open({}, 'state-failed');
    expect([session().searchFailed, session().bottomSheetStage]).toEqual([true, 'Home']);
    backend.answer(SEARCH);
    await rider.press('state-failed-action');
    await sees('journey-legs');
    expect(navigate).not.toHaveBeenCalled();
  });

  test('without a destination isn’t sent, and fails', async () => {
    // With no stops in the parameters either, nothing is left to search for.
    dispatch(sessionActions.removeAllSearchedStops());
    await open({}, 'state-failed');
    expect(backend.calls(SEARCH)).toEqual([]);
  });

  test('that finds nothing leads to rides to the same place', async () => {
    turn('setSwitch', 'journeySearch', 'nothing');
    // Switched on beforehand, so that the `false` expected below shows a change and not merely a
    // default.
    dispatch(sessionActions.setIsTransitEnabled(true));
    await open({}, 'journey-unavailable');
    expect(session()).toMatchObject({
      bottomSheetStage: 'ChooseRide',
      isTransitEnabled: false,
      fareProductType: 'ONE_WAY',
      searchedStops: [WHITEFIELD],
    });
    expect(navigate).toHaveBeenCalledWith('homeTab_homeScreen');
  });

  test.each([
    ['NoSingleModeRoutes', /find a metro route for your selection/],
    ['NoPublicTransportRoutes', /find a public transport route/],
    ['NoUserPreferredFirstJourney', /fits your transit preferences/],
  ])('warns of %s', async (warning, text) => {
    turn('setSwitch', 'journeySearch', warning);
    await open();
    await sees(text);
  });

  test('that was started last counts, whichever answers last', async () => {
    // Catches the first search without answering it. The second one, made after `answer` below,
    // gets its reply at once.
    const held = backend.hold(SEARCH);
    await open({}, 'journey-loading');
    await eventually(() => expect(held).toHaveLength(1));
    backend.answer(SEARCH);
    await rider.press('journey-preferences');
    await rider.press('edit-transit-confirm');
    await sees('journey-legs');
    // The first search now answers last, and with no journeys. If it were taken over, the screen
    // would move on to rides and call `navigate`, so the legs and the missing call show that it
    // was dropped.
    held[0]?.answer({
      journeys: [],
      searchExpiry: '',
      searchId: 'old',
      showMultimodalWarning: false,
      viaRoutes: [],
    });
    await pass(2000);
    await sees('journey-legs');
    expect(navigate).not.toHaveBeenCalled();
  });

  test('for a route selects it, also where its kind of bus is turned down for other journeys', async () => {
    const { calls } = (await settled(loadNetwork())).route('335X-UP') ?? { calls: [] };
    // The second stop and the last but one, so the ride begins and ends within the route.
    const [originStop, destinationStop] = [calls[1]?.stop, calls.at(-2)?.stop];
    dispatch(chooseBusTypes(['ordinary']));
    await open({ originStop, destinationStop, vehicleType: 'BUS', routeCode: '335X-UP' });
    const { journeys } = Object.values(store.getState().search).at(-1) ?? {};
    // With a single journey the selection would prove nothing.
    expect(journeys?.length).toBeGreaterThan(1);
    expect(JSON.stringify(selectSelectedJourney(store.getState()))).toMatch('335X');
  });

  test('that has run out by the time that another option is chosen is made again', async () => {
    await open({});
    const second = Object.values(store.getState().search).at(-1)?.journeys?.[1]?.journeyId;
    // An expired search can't be repaired by asking for the legs again, so trying again has to
    // send a second search. Compare the server error in the next test, where the search count
    // stays at one.
    backend.answer('POST /multimodal/:id/initiate', refusal(400, 'SEARCH_REQUEST_EXPIRED'));
    await rider.press(`journey-option-chip-${second}`);
    await sees('state-failed');
    await rider.press('state-failed-action');
    await sees('journey-legs');
    expect(backend.calls(SEARCH)).toHaveLength(2);
  });

  test('has options whose legs load when they are chosen, with a second try', async () => {
    await open({});
    const second = Object.values(store.getState().search).at(-1)?.journeys?.[1]?.journeyId;
    backend.answer('POST /multimodal/:id/initiate', refusal(500));
    await rider.press(`journey-option-chip-${second}`);
    await sees('state-failed');
    backend.answer('POST /multimodal/:id/initiate');
    await rider.press('state-failed-action');
    await sees('journey-legs');
    // The second try asks for the legs of the same journey that was pressed, and the search is
    // kept.
    expect(backend.calls('POST /multimodal/:id/initiate').at(-1)).toContain(second);
    expect(backend.calls(SEARCH)).toHaveLength(1);
  });
});

test('fares that come after the legs are asked for, and tickets are on sale from then on', async () => {
  turn('setSwitch', 'faresComeLater', true);
  await open({});
  expect(screen.queryByTestId('ticket-total')).toBeNull();
  await sees('ticket-total');
  expect(backend.calls('GET /multimodal/:id/booking/info')).toHaveLength(1);
  // Once the fares are known the asking must stop: the count is still one after another 20
  // seconds.
  await pass(20_000);
  expect(backend.calls('GET /multimodal/:id/booking/info')).toHaveLength(1);
});

test('a journey whose fares never come stays on screen, and they can be asked for again where tickets are sold', async () => {
  // Answers `true` each time the switch is asked, so no look-up brings fares until the mock is
  // restored below.
  const unpriced = jest.spyOn(transitSwitches.faresComeLater, 'take').mockReturnValue(true);
  await open();
  // The screen keeps asking for a while before it says that fares are missing, hence the longer
  // wait.
  await sees('fares-missing', 60_000);
  expect(screen.queryByTestId('ticket-total')).toBeNull();
  await sees(/^Start without a ticket$/);
  await sees('journey-legs');
  unpriced.mockRestore();
  await rider.press('fares-missing-retry');
  await sees('ticket-total');
});

test('a ticket whose fare never comes keeps nobody from buying the others', async () => {
  // A reviver for `JSON.parse`, which visits inner values first, so a `legs` array is complete
  // when it gets here. If the array holds a bus, a copy of that leg is appended as a metro without
  // fares; other values pass unchanged.
  const withMetro = (key: string, value: unknown) => {
    const bus = key === 'legs' && itemsOf(value).find(leg => fieldsOf(leg).travelMode === 'Bus');
    if (!bus) return value;
    const { estimatedMinFare, estimatedMaxFare, ...rest } = fieldsOf(bus);
    const legExtraInfo = { tag: 'Metro', contents: { routeInfo: [] } };
    return [...itemsOf(value), { ...rest, order: 9, travelMode: 'Metro', legExtraInfo }];
  };
  // The round trip through text is what lets the reviver reach legs at any depth of a reply.
  backend.reword(json => JSON.parse(JSON.stringify(json), withMetro));
  await open({});
  await sees(/^We couldn’t get the fare for the metro, so that ticket isn’t included/, 60_000);
  await sees('ticket-total');
  await sees(/^Start without a ticket$/);
  // A line that drops a call now and then has nothing to do with it.
  noteLostCall('GET /profile');
  // The sale must still be open after a while, not just when the notice first appears.
  await pass(10_000);
  expect(screen.getByTestId('journey-info-pay-button').props.accessibilityState.disabled).toBe(false);
});

describe('a change of a leg', () => {
  const fare = () => screen.getByTestId('journey-fare').props.children;

  test('runs once, and shows with its fare even when its road doesn’t load', async () => {
    await open();
    const before = fare();
    backend.answer('POST /pickup/route', refusal(500));
    // Keeps the first change under way while the second press comes, which must not send another.
    backend.delay(SWITCH, 500);
    pressInFirstLeg(/Take a ride/);
    pressInFirstLeg(/Take a ride/);
    await eventually(() => firstLeg().getByText(/^Auto to /));
    // One body for two presses. Leg 0 is the walk.
    expect(backend.bodies(SWITCH)).toEqual([{ legOrder: 0, newMode: 'Taxi' }]);
    expect(selectSelectedJourney(store.getState())?.modes[0]).toBe('Taxi');
    expect(fare()).not.toEqual(before);

    await pass(100);
    pressInFirstLeg(/Skip/);
    // Before the change this leg was a walk, so skipping the ride brings the total back to the
    // earlier fare.
    expect(fare()).toEqual(before);
    await rider.press(/^Add the ride back$/);
    expect(firstLeg().getByTestId('leg-ride-options')).toBeTruthy();
    // Skipping and adding back send no further switch; the count is still that of the first
    // change.
    expect(backend.calls(SWITCH)).toHaveLength(1);
  });

  test('to a ride shows its fare when that comes later, and is paid for only then', async () => {
    await open();
    // Turned on only after opening, so the journey has its fares and just the changed leg has to
    // wait for one.
    turn('setSwitch', 'faresComeLater', true);
    pressInFirstLeg(/Take a ride/);
    await eventually(() => firstLeg().getByText(/^Auto to /));
    expect(firstLeg().queryByText(/₹/)).toBeNull();
    expect(screen.getByRole('button', { busy: true })).toBeTruthy();
    // The digit class refuses "₹0", which would pass off a missing fare as a price.
    await eventually(() => firstLeg().getByText(/₹[1-9]/), 5000);
    await sees('ticket-total');
  });

  test('to a ride that nobody offers holds up the tickets only for a while', async () => {
    await open();
    turn('setSwitch', 'faresComeLater', true);
    pressInFirstLeg(/Take a ride/);
    await eventually(() => firstLeg().getByText(/^Auto to /));
    // Fetches the journey as it stands after the change, so that only the fares of its first leg
    // need to be taken out.
    const journey = await settled(reloadJourney(selectSelectedJourney(store.getState())?.journeyId ?? ''));
    const [taxi, ...legs] = journey.legs;
    const unpriced = { ...taxi, estimatedMinFare: undefined, estimatedMaxFare: undefined };
    backend.answer('GET /multimodal/:id/booking/info', { ...journey, legs: [unpriced, ...legs] });
    // After 4 seconds the tickets are still held up; after 10 in all they are on sale, without the
    // ride's fare.
    await pass(4000);
    expect(screen.queryByRole('button', { busy: true })).toBeTruthy();
    await pass(6000);
    expect(screen.queryByRole('button', { busy: true })).toBeNull();
    await sees('ticket-total');
  });

  test('to another vehicle offers each once at an airport whose gates are sold together', async () => {
    const airport = place('Airport', AIRPORT.lat, AIRPORT.lon);
    // The current place, the searched source and the coordinates all move, so that none of them
    // still points to `HERE`.
    dispatch(sessionActions.setCurrentLocation(airport));
    dispatch(sessionActions.setSearchedSource(airport));
    standAt(airport);
    await open();
    pressInFirstLeg(/Ride options/);
    await rider.press('ride-change-vehicle');
    await sees(/^Sedan$/);
    expect(screen.getAllByRole('radio', { name: /Sedan/ })).toHaveLength(1);
  });

  test('to another vehicle waits for the fares of a ride search that has only begun', async () => {
    const RESULTS = 'GET /rideSearch/:id/results';
    await open();
    pressInFirstLeg(/Take a ride/);
    await eventually(() => firstLeg().getByText(/^Auto to /));
    // Held only once the change to a ride is through, so the request caught is the one made for
    // the choice of vehicles.
    const asked = backend.hold(RESULTS);
    await rider.press('leg-ride-options');
    await rider.press('ride-change-vehicle');
    await eventually(() => expect(asked).toHaveLength(1));
    backend.answer(RESULTS);
    // Empty lists with `allJourneysLoaded` false mean that offers may still come. The sheet must
    // go on waiting and not show its empty state.
    const begun = { allJourneysLoaded: false, estimates: [], quotes: [], paymentMethods: [], stops: [] };
    asked[0]?.answer({
      ...begun,
      fromLocation: { id: '', lat: 0, lon: 0 },
    });
    await pass(500);
    expect(screen.queryByTestId('state-empty')).toBeNull();
    await sees(/^Sedan$/);
    const sedan = () => screen.getAllByRole('radio', { name: /Sedan/ })[0];
    // The first press selects the vehicle and shows no rate card within 2 seconds; the second
    // press, on the vehicle now selected, opens it.
    for (const isRated of [false, true]) {
      act(() => sedan()?.props.onClick());
      expect(await rider.sees('rate-card', 2000)).toBe(isRated);
    }
  });

  test('of which nobody knows the outcome is looked up before tickets are sold', async () => {
    const INFO = 'GET /multimodal/:id/booking/info';
    await open();
    callFaults.failNext('POST /multimodal/:journeyId/switch', 'answerLost');
    // The look-up that should settle the outcome fails too, so the screen can't tell which legs
    // are valid and must not sell tickets.
    backend.answer(INFO, noNetwork);
    pressInFirstLeg(/Take a ride/);
    await sees('state-failed');
    expect(screen.queryByTestId('ticket-total')).toBeNull();
    // Nothing is pressed after this: the screen finds its way back by itself as soon as the
    // look-up gets through.
    backend.answer(INFO);
    await sees('journey-legs');
    await eventually(() => firstLeg().getByText(/^Auto to /));
    await sees('ticket-total');
  });

  test('that shows only a moment after its answer got lost is taken over', async () => {
    const INFO = 'GET /multimodal/:id/booking/info';
    await open();
    // The journey before the change, served below as the first look-up's reply, as though the
    // change hadn't shown yet.
    const before = await settled(reloadJourney(selectSelectedJourney(store.getState())?.journeyId ?? ''));
    // Clears the calls made so far, so that the one counted below is the look-up that follows the
    // lost answer.
    backend.forgetSent();
    callFaults.failNext('POST /multimodal/:journeyId/switch', 'answerLost');
    backend.answer(INFO, before);
    pressInFirstLeg(/Take a ride/);
    await eventually(() => expect(backend.calls(INFO)).toHaveLength(1));
    backend.answer(INFO);
    await eventually(() => firstLeg().getByText(/^Auto to /));
    // The change did go through, so the rider must not be told that it failed.
    expect(toasts()).toEqual([]);
  });

  test('that is refused leaves the old leg, which can be changed again', async () => {
    await open();
    // It is not turned off again, yet the second press succeeds: the switch covers a single
    // change.
    turn('setSwitch', 'refuseLegChange', true);
    pressInFirstLeg(/Take a ride/);
    await eventually(() => expect(toasts()).toEqual(['LegNotChanged']));
    expect(firstLeg().getByText(/^Walk to /)).toBeTruthy();
    await pass(100);
    pressInFirstLeg(/Take a ride/);
    await eventually(() => firstLeg().getByText(/^Auto to /));
  });
});

// Each row gives the parameters, the search type, the stage expected afterwards and which of the
// two mocked functions must be called. The last two columns differ on their own: the opener and
// the transit search both end at `Home`, one by `goBack`, the other by `navigate`.
test.each([
  ['the universal search', { fromUniversalSearch: true }, 'PUBLIC_TRANSPORT', 'UniversalSearch', goBack],
  ['its opener', { returnsToOpener: true }, 'TAXI', 'Home', goBack],
  ['home from a transit search', {}, 'PUBLIC_TRANSPORT', 'Home', navigate],
  ['the fares of a ride', {}, 'TAXI', 'ChooseRide', navigate],
] as const)('Back leads to %s', async (_, params, searchType, stage, how) => {
  dispatch(sessionActions.setSearchType(searchType));
  await open(params);
  await rider.press('journey-back');
  await pass(1000);
  expect(session().bottomSheetStage).toBe(stage);
  expect(how).toHaveBeenCalledTimes(1);
});

test.each([
  ['its buses on the map', false],
  ['its timetable when no bus is tracked', true],
])('the departures of a bus leg lead to %s', async (_, noLiveData) => {
  turn('setSwitch', 'noLiveData', noLiveData);
  const calls = (await settled(loadNetwork())).route('335E-UP')?.calls ?? [];
  const [originStop, destinationStop] = [calls[6]?.stop, calls[20]?.stop];
  await open({ originStop, destinationStop, vehicleType: 'BUS', routeCode: '335E-UP' });
  await pass(3000);
  // The sheet is created inside the screen, out of the test's reach, so the method is watched on
  // the prototype that its instances share.
  const present = jest.spyOn(
    (BottomSheetModal as unknown as { prototype: BottomSheetModal }).prototype,
    'present',
  );
  // The spy of an earlier row may still be in place and have counted sheets presented while the
  // screen was opening.
  present.mockClear();
  await rider.press('leg-departures');
  // `Number` turns the flag into a count: one sheet for the timetable without live data, none when
  // the map opens.
  expect(present).toHaveBeenCalledTimes(Number(noLiveData));
  expect(jest.mocked(navigate).mock.calls).toEqual(
    noLiveData ? [] : [['busTracking', expect.objectContaining({ fromJourneyInfoScreen: true })]],
  );
});

test('a bus leg tells its tracked buses as long as any is coming, and then its timetable', async () => {
  const calls = (await settled(loadNetwork())).route('335E-UP')?.calls ?? [];
  const [originStop, destinationStop] = [calls[6]?.stop, calls[20]?.stop];
  const tracked = (arrivalTimeInSeconds: number) => ({
    arrivalTimeInSeconds,
    nextAvailableTimings: [],
    routeCode: '335E-UP',
    serviceType: 'ORDINARY',
    source: 'LIVE',
  });
  const NEXT = 'GET /nextVehicleDetails/:route/:stop/';
  // 240 seconds are shown as the 4 minutes awaited below.
  backend.answer(NEXT, { upcomingBuses: [], upcomingVehicles: [tracked(240)] });
  await open({ originStop, destinationStop, vehicleType: 'BUS', routeCode: '335E-UP' });
  await sees(/^Live: 4 min$/);
  const asked = backend.calls(NEXT).length;
  // A negative arrival time is a bus that has already gone. The next poll brings it, and with no
  // other bus coming the leg falls back to its timetable.
  backend.answer(NEXT, { upcomingBuses: [], upcomingVehicles: [tracked(-60)] });
  await pass(60_000);
  expect(backend.calls(NEXT).length).toBeGreaterThan(asked);
  await sees(/^Next: \d+ min/);
});

test('a better bus that was tracked on the same route is taken into the journey with its own fare', async () => {
  const calls = (await settled(loadNetwork())).route('335E-UP')?.calls ?? [];
  const [originStop, destinationStop] = [calls[6]?.stop, calls[20]?.stop];
  await open({ originStop, destinationStop, vehicleType: 'BUS', routeCode: '335E-UP' });
  await pass(3000);
  await rider.press('leg-departures');
  // `navigate` is mocked, so the tracking screen never opens. Its parameters are taken from the
  // call, and the callback in them is run as that screen would run it.
  const [, tracking] = jest.mocked(navigate).mock.calls.at(-1) as unknown as [string, BusTrackingParams];
  const bus: AvailableRoute = {
    routeCode: '335E-UP',
    routeShortName: '335E',
    routeLongName: '335E',
    routeTimings: [],
    source: 'LIVE',
    serviceTierType: 'AC',
  };
  // Both quotes are for the same route, and the ordinary one comes first. Only matching by class
  // leads to "cooled"; taking the first would send "plain".
  backend.answer('POST /multimodal/routeAvailability', {
    availableRoutes: [
      { ...bus, serviceTierType: 'ORDINARY', quoteId: 'plain' },
      { ...bus, quoteId: 'cooled' },
    ],
  });
  act(() => void tracking.onBusRouteSwitch?.(bus, undefined));
  await pass(3000);
  expect(backend.bodies('POST /multimodal/switch/route')).toMatchObject([{ quoteId: 'cooled' }]);
});

test('a journey that is left open moves its arrival along with the train that it names', async () => {
  await open(byMetro);
  // Reads the clock times shown within an element as milliseconds. The date is arbitrary but the
  // same for all, so their differences are right as long as the times fall on one day.
  const clocks = (testID: string) =>
    (within(screen.getByTestId(testID)).getAllByText(/\d:\d\d [AP]M/) ?? []).map(({ props }) =>
      Date.parse(`2026-01-01 ${/\d+:\d\d [AP]M/.exec([props.children].flat().join(''))?.[0]}`),
    );
  const times = () => [clocks('journey-legs')[0] ?? 0, clocks('journey-footer')[0] ?? 0] as const;
  const [firstTrain, firstArrival] = times();
  await pass(30 * 60_000);
  const [nextTrain, nextArrival] = times();
  expect(nextTrain).toBeGreaterThan(firstTrain);
  // If the next train leaves 12 minutes after the first, say, the arrival in the footer must be 12
  // minutes later too.
  expect(nextArrival - firstArrival).toBe(nextTrain - firstTrain);
  const chosen = screen.getByRole('radio', { checked: true });
  // The chosen option shows a single time, and it has to move along with the footer.
  expect(clocks(chosen.props.testID)).toEqual([nextArrival]);
});

test('a train is called by its number only as long as the rider can reach the planned one', async () => {
  const { stops } = await settled(loadNetwork());
  // Builds a stop from the network data; an unknown code gives an empty name and zero coordinates.
  const stopOf = (code: string) => {
    const { name = '', lat = 0, lon = 0 } = stops.find(({ placeCode }) => placeCode === code) ?? {};
    return { code, name, lat, lon };
  };
  await open({ originStop: stopOf('BNC'), destinationStop: stopOf('HEB'), vehicleType: 'SUBWAY' });
  await sees(/^S\d · \d{5}$/);
  // An hour later the planned train is out of reach, so the line remains but the five-digit number
  // has to go.
  await pass(60 * 60_000);
  await sees(/^S\d$/);
  expect(await rider.sees(/^S\d · \d{5}$/)).toBe(false);
});

test('lines that are closed for the night are named', async () => {
  dispatch(sessionActions.setIsMetroServiceable(false));
  // Being out of service isn't enough for the notice: without restricted hours nothing is called
  // closed.
  await open({});
  // No metro runs in this city at all.
  expect(screen.queryByTestId('lines-closed')).toBeNull();
  // The hours span the whole day, so the result doesn't depend on the time at which the test runs.
  const metro = { startTime: '00:00:00', endTime: '23:59:59' };
  act(() => void dispatch(sessionActions.setPtRestrictedHours({ metro, subway: {} })));
  await sees(/^The metro is closed/);
});
