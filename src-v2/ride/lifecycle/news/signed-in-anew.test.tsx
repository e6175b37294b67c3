/*
 * Runs the rider app against a mock backend and checks what it shows once rides, searches, ratings
 * or transit journeys have changed without it. A test starts a story, alters the backend either
 * before the app is rendered or while it is put away, then renders it or brings it to the front.
 * The outcome is read from the screen, from the store and the current route, and from the requests
 * that the backend recorded. Backend, clock, store and navigation are shared modules, so the order
 * of the steps within a test is part of what it tests.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { storePendingRequest } from '@/app/http/connection/pending-requests';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip, tripPlace } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { activateSos } from '@/safety/sos/countdown';
import { sosRideOf } from '@/safety/sos/sos-ride';
import { backend, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { goToLiveJourney, goToTickets } from '@/transit/live/exits';
import { askFlowStatus } from '../flow-status/check-flow-status';

// What goes on at the backend, on a phone that knows nothing of it.

jest.setTimeout(120_000);
// The `pure` entry point of the testing library registers no cleanup of its own, so each test’s
// tree has to be unmounted here.
afterEach(cleanupAsync);

const PILL = 'active-ride-pill';
/**
 * Turns a sign that doesn’t appear in time into an error that lists what was on screen instead.
 * Use it for what must appear; for what must be absent, tests ask `rider.sees` directly and expect
 * false.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};

/**
 * Adds a later booking that copies the current mock trip except for its drop and start time, so
 * the story’s trip has to exist already. `changes` is spread last and wins over everything else.
 * With 20 minutes the pickup lies 1,200,000 ms ahead on the mock clock. Returns the new booking’s
 * id, or an empty string if the mock gave none.
 */
function bookNext(minutes: number, changes = {}): string {
  const { state } = mockBookings.bookForLater({
    ...mockTrip.get(),
    drop: tripPlace('mock-to-loc-later', AIRPORT),
    startTime: mockClock.iso(minutes * 60_000),
    ...changes,
  });
  return state.bookingId ?? '';
}

/**
 * A minute in the background, then five seconds in front for whatever the return sets off.
 */
async function comeBack() {
  act(putAway);
  await pass(60_000);
  act(takeUp);
  await pass(5000);
}

/**
 * Driving is switched off after the story has started and before anything is rendered; the tests
 * that use this move the phases on themselves.
 */
async function begin(story: string) {
  await startStory(story);
  turn('setDriving', false);
}

test.each(['AMBULANCE', 'RENTAL', 'INTER_CITY'] as const)(
  'after a driver who cancels, the next search is for the same kind of ride: %s',
  async kind => {
    await startStory('home');
    startMockRide('DRIVER_ASSIGNED', { kind });
    await renderApp();
    await sees(/Your (driver|ambulance) is/);
    // The reason is written before the phase changes, so that it is already there when the app
    // learns of the cancellation.
    mockTrip.update({ cancellationReason: { source: 'ByDriver' } });
    await rider.turn('setPhase', 'DRIVER_CANCELLED');
    await rider.press('search-again');
    await sees(/^Slide to book \w|^Book \w/);
    // Earlier searches may have been recorded too, so only the last body counts.
    expect(backend.bodies('POST /rideSearch').at(-1)).toMatchObject({ fareProductType: kind });
  },
);

test('who has left the pickup of a ride that was booked on another phone confirms it before other drivers are asked', async () => {
  await startStory('home');
  startMockRide('DRIVER_ASSIGNED');
  await renderApp();
  await sees(/Your driver is/);
  const { lat, lon: lng } = mockTrip.get().pickup;
  // Adding 0.05 degrees of latitude puts the rider about 5.5 km north of the pickup. This has to
  // happen before the search is repeated, or the old pickup would still fit.
  await act(async () => turn('setMockCity', 'bangalore', { lat: lat + 0.05, lng }));
  mockTrip.update({ cancellationReason: { source: 'ByDriver' } });
  await rider.turn('setPhase', 'DRIVER_CANCELLED');
  await rider.press('search-again');
  await sees('confirm-pickup');
  // Seeing the confirmation isn’t enough: no request for other drivers may have gone out behind
  // it.
  expect(backend.sent('POST /estimate/:id/select2')).toEqual([]);
});

test.each(['AMBULANCE', 'RENTAL'] as const)('that nobody takes a ride is said: %s', async kind => {
  await startStory('home');
  // Set before the booking is requested, so that no driver ends the search before the cancellation
  // does.
  turn('setNobodyAnswers', true);
  startMockRide('BOOKING_REQUESTED', { kind, isConfirmed: true });
  await renderApp();
  await sees('looking-for-rides');
  await pass(3000);
  mockTrip.update({ cancellationReason: { source: 'ByApplication' } });
  await rider.turn('setPhase', 'RIDER_CANCELLED');
  await sees('search-again', 60_000);
  // Expects true for AMBULANCE and false for RENTAL, so one line covers both the offer to call and
  // its absence.
  expect(await rider.sees('call-ambulance')).toBe(kind === 'AMBULANCE');
  await rider.press('search-again');
  await sees(/^Slide to book \w|^Book \w/);
  expect(backend.bodies('POST /rideSearch').at(-1)).toMatchObject({ fareProductType: kind });
});

test('the ride goes before the deposit for another one', async () => {
  await begin('riding');
  // Read before the second booking is made, so that `rideId` belongs to the ride under way.
  const current = mockBookings.current().state;
  const unpaid = bookNext(24 * 60, { settlement: { deposit: { amount: 200, status: 'PAYABLE' } } });
  await renderApp();
  await sees(/You’re on your way/);
  // With two bookings at hand, the SOS has to be tied to the ride that the rider is sitting in,
  // not to the one for tomorrow.
  expect(sosRideOf(store.getState())).toMatchObject({ rideId: current.rideId });
  expect(toasts()).toContain('DepositIsDue');
  // The deposit gives way to the ride but isn’t lost: from home, the scheduled card still leads to
  // paying it.
  await act(async () => navigate('homeTab_homeScreen'));
  await rider.press(`schedule_ride_card_press_${unpaid}`);
  await sees('pay-deposit');
});

test.each([
  ['whose driver is on the way', 'rate-ride', () => mockBookings.setPhase(bookNext(20), 'DRIVER_ASSIGNED')],
  ['in a pickup zone, which any driver takes', 'ride-zone', () => startMockRide('RATING_PENDING')],
])(
  'the next ride, %s, comes first, and the stars of the last one at a start after it',
  async (_, story, alsoHave) => {
    await begin(story);
    // Runs after the story has left a ride to rate and before the first render, so the app finds
    // both at once.
    alsoHave();
    await renderApp();
    await sees('ride-title');
    await act(async () => navigate('homeTab_homeScreen'));
    await sees(PILL);
    // Gives the question about the last ride time to turn up; without the wait, its absence would
    // prove little.
    await pass(5000);
    expect(await rider.sees(/How was your ride\?/)).toBe(false);
    const [next] = selectRidesUnderWay(store.getState());
    // Once the next ride is cancelled, nothing is under way. The store has to show that before the
    // app is unmounted and rendered again, since the stars are expected only at that later start.
    mockBookings.setPhase(next, 'RIDER_CANCELLED');
    await eventually(() => expect(selectRidesUnderWay(store.getState())).toEqual([]));
    await cleanupAsync();
    await renderApp();
    await sees(/How was your ride\?/);
  },
);

test('a ride that was booked before the last one, and got its driver while the app was closed, comes before the stars', async () => {
  await begin('home');
  const next = bookNext(20);
  await renderApp();
  await sees(`schedule_ride_card_press_${next}`);
  // Unmounting stands for closing the app: the last ride and the driver of the next one both
  // arrive while nothing is rendered.
  await cleanupAsync();
  startMockRide('RATING_PENDING');
  mockBookings.setPhase(next, 'DRIVER_ASSIGNED');
  await renderApp();
  await sees('ride-title');
  expect(await rider.sees(/How was your ride\?/)).toBe(false);
  // Hours after its pickup, too: nobody knows that the driver has set out.
  await rider.turn('advanceClock', 3 * 3_600_000);
  await act(async () => navigate('homeTab_homeScreen'));
  await sees(/^Driver assigned$/);
});

test('who has turned to something else by the time that their next ride is known isn’t led away from it', async () => {
  await begin('rate-ride');
  mockBookings.setPhase(bookNext(20), 'DRIVER_ASSIGNED');
  // Holds the list of bookings back for 15 seconds, which leaves time to open another screen
  // before the next ride is known.
  backend.delay('GET /rideBooking/list', 15_000);
  await renderApp();
  await sees('home_services');
  await act(async () => navigate('safetyTools', {}));
  // The ride must have reached the store first; the five seconds after it are when the app could
  // wrongly lead the rider away.
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  await pass(5000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('safetyTools');
});

test('whose phone went off during a ride is shown their next driver in the morning, and not last night’s stars', async () => {
  await begin('riding');
  const next = bookNext(12 * 60);
  await renderApp();
  await sees('ride-title');
  await cleanupAsync();
  for (const phase of ['RIDE_COMPLETED', 'RATING_PENDING'] as const) turn('setPhase', phase);
  // The pickup was set 12 hours ahead, so 12 hours less 10 minutes brings the clock to about ten
  // minutes before it.
  await rider.turn('advanceClock', 12 * 3_600_000 - 10 * 60_000);
  mockBookings.setPhase(next, 'DRIVER_ASSIGNED');
  await renderApp();
  await sees('start-code');
  await pass(10_000);
  expect(await rider.sees(/How was your ride\?/)).toBe(false);
  expect(selectActiveBookingIds(store.getState())).toEqual([next]);
});

test('a ride that was rated elsewhere isn’t asked about again', async () => {
  await begin('riding');
  await renderApp();
  await sees(/You’re on your way/);
  // The rating has to be in place before the ride completes, otherwise the app would have good
  // reason to ask for one.
  mockTrip.update({ rating: 5 });
  await rider.turn('setPhase', 'RIDE_COMPLETED');
  await sees('home_services');
  expect([await rider.sees(/How was your ride\?/), selectActiveBookingIds(store.getState())]).toEqual([
    false,
    [],
  ]);
});

test('a rating that waited for a connection isn’t asked for again while it is sent', async () => {
  await begin('home');
  startMockRide('RATING_PENDING');
  // Keeps the status as it is while the rating is still due, to be given later as an outdated
  // answer.
  const before = await settled(askFlowStatus());
  const { rideId } = mockBookings.current().state;
  // Queues a rating as though it had been given without a connection, before the app is rendered.
  storePendingRequest({ endpoint: 'rateRide', mutationConfig: { rideId, rating: 1 } }, {});
  const [asked, rated] = ['GET /frontend/flowStatus', 'POST /feedback/rateRide'];
  const held = backend.hold(asked);
  await renderApp();
  // Waits for both: a status request is being held, and exactly one rating has been sent. Only
  // then is the status sure to be asked for before the rating and answered after it.
  await eventually(() => expect([held.length > 0, backend.sent(rated)]).toEqual([true, [expect.anything()]]));
  await pass(2000);
  backend.answer(asked);
  // The held requests get the old status, which still calls for a rating. The app must not believe
  // it over the rating that it has just sent.
  for (const { answer } of held) answer({ currentStatus: before });
  await pass(10_000);
  expect(await rider.sees(/How was your ride\?/)).toBe(false);
});

/**
 * Marks journeys as begun in the mock’s store alone; the app isn’t told. The default is read anew
 * at each call, so it covers whatever has been seeded by then.
 */
const setOut = (journeys = storedJourneys.all()) => {
  for (const journey of journeys) storedJourneys.save({ ...journey, status: 'INPROGRESS' });
};
async function setOutElsewhere() {
  await settled(seedLiveTickets(['metro']));
  setOut();
}
/**
 * Compares with the journey stored last, so a test that seeds several must seed the expected one
 * last.
 */
const followsJourney = () =>
  eventually(() => expect(store.getState().session.liveJourneyId).toBe(storedJourneys.all().at(-1)?.id));

test.each([
  ['a ride for tomorrow', () => bookNext(24 * 60)],
  ['a ride', () => startMockRide('DRIVER_ASSIGNED')],
  ['a search for a driver', () => startMockRide('BOOKING_REQUESTED')],
  ['a rating that is due', () => startMockRide('RATING_PENDING')],
])('%s doesn’t hide the journey', async (_, alsoHave) => {
  await begin('home');
  // Keeps the case of a search a search, as no driver turns up in the middle of it.
  turn('setNobodyAnswers', true);
  await setOutElsewhere();
  alsoHave();
  await renderApp();
  await followsJourney();
});

test.each([
  ['alone', () => {}],
  ['beside a ride', () => startMockRide('DRIVER_ASSIGNED')],
])(
  'a journey that was begun elsewhere, %s, is there when the app comes to the front',
  async (_, alsoHave) => {
    await begin('home');
    await renderApp();
    await sees('home_services');
    await pass(20_000);
    act(putAway);
    // The journey is seeded and begun between `putAway` and `takeUp`, so only the return to the
    // front can bring it in.
    await setOutElsewhere();
    alsoHave();
    await pass(1000);
    act(takeUp);
    await followsJourney();
  },
);

test('a journey that has begun goes before one that is bought and hasn’t', async () => {
  await begin('home');
  await renderApp();
  await sees('home_services');
  await settled(seedLiveTickets(['bus']));
  // Makes the bus journey, bought but not begun, the one that the app follows, so that there is
  // something to displace.
  act(() => void dispatch(sessionActions.setLiveJourneyId(storedJourneys.all().at(-1)?.id ?? null)));
  await pass(20_000);
  act(putAway);
  await settled(seedLiveTickets(['metro']));
  // Only the last one, the metro journey, is begun. Calling `setOut` without an argument would
  // begin the bus journey too, and nothing would be left to compare.
  setOut(storedJourneys.all().slice(-1));
  startMockRide('RATING_PENDING');
  act(takeUp);
  await followsJourney();
});

test('a journey that the rider has left for their next one doesn’t take its place when the app comes to the front', async () => {
  await begin('live-metro');
  // Comes before the bus ticket is seeded, so the journey that is left behind is under way and the
  // next one isn’t. By status alone the old one would win; the rider’s choice has to count for
  // more.
  setOut();
  await renderApp();
  await sees('live-journey-overview');
  backend.answer('POST /multimodal/:id/rider/location', refusal(500));
  await settled(seedLiveTickets(['bus']));
  const nextId = storedJourneys.all().at(-1)?.id ?? '';
  act(() => goToLiveJourney(nextId));
  await pass(20_000);
  await comeBack();
  expect(store.getState().session.liveJourneyId).toBe(nextId);
});

test('beside a ride, “Follow this journey” shows the journey', async () => {
  await begin('home');
  await settled(seedLiveTickets(['metro']));
  startMockRide('DRIVER_ASSIGNED');
  await renderApp();
  await sees(/Your driver is/);
  const journeyId = storedJourneys.all().at(-1)?.id;
  // Goes through the ticket, not straight to the live journey, since the button there is what is
  // tested.
  act(() => goToTickets(journeyId));
  await rider.press('ticket-follow-journey');
  await sees('live-journey-overview');
  expect(store.getState().session.liveJourneyId).toBe(journeyId);
});

test('a search that is called off on another phone ends here when the app comes to the front', async () => {
  await begin('looking-for-driver');
  turn('setNobodyAnswers', true);
  await renderApp();
  await sees('looking-for-rides');
  await pass(20_000);
  // Android rests the app's timers until it is in front again.
  act(putAway);
  // The cancellation falls while the app is away, so the search has to end on the return.
  turn('setPhase', 'RIDER_CANCELLED');
  act(takeUp);
  await sees('home_services');
});

test.each([
  ['as the status tells', undefined],
  ['though the status names something else', { currentStatus: { status: 'IDLE' }, isValueAddNP: false }],
])(
  'a driver who comes after the search has ended is there when the app comes to the front, %s',
  async (_, flow) => {
    await begin('looking-for-driver');
    turn('setNobodyAnswers', true);
    await renderApp();
    await pass(210_000);
    // Makes sure that the search has really run out after 210 seconds; otherwise the driver would
    // simply be answering a search that is still open.
    expect(store.getState().session.bottomSheetStage).toBe('RetryBoostedSearch');
    // With ride pushes lost, the app has to find the driver by asking.
    turn('setSwitch', 'losesRidePushes', true);
    act(putAway);
    startMockRide('DRIVER_ASSIGNED');
    // In the first case `flow` is undefined and the mock’s own status stands. In the second the
    // status says IDLE although a driver is assigned, so the ride has to be found by some other
    // request.
    if (flow) backend.answer('GET /frontend/flowStatus', flow);
    await pass(1000);
    act(takeUp);
    await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen'));
  },
);

test('a journey that is under way and can’t be loaded is there again after the rider has closed it', async () => {
  const INFO = 'GET /multimodal/:id/booking/info';
  await begin('live-metro');
  setOut();
  backend.answer(INFO, refusal(500));
  await renderApp();
  await rider.press('state-other');
  // Without a reply given, this lifts the refusal, and the journey can load when its card is
  // pressed.
  backend.answer(INFO);
  await rider.press('drusk_live_tracking_card');
  await sees('live-journey-overview');
});

test.each([
  ['asked for again while the backend is in trouble', 500, true],
  ['given up when the backend refuses it', 404, false],
])('a journey whose tickets have run out is %s', async (_, status, isAskedAgain) => {
  const INFO = 'GET /multimodal/:id/booking/info';
  await begin('live-metro');
  await renderApp();
  await sees('popup-StartJourney');
  backend.answer(INFO, refusal(status));
  // Moves the date on by a day without running any timers; the `pass` after it lets them run.
  jest.setSystemTime(Date.now() + 24 * 3_600_000);
  await pass(20_000);
  // Drops the calls made so far, so that only those of the next minute count. A 500 expects
  // further calls and a journey that is kept, a 404 neither.
  backend.forgetSent();
  await pass(60_000);
  expect([backend.calls(INFO).length > 0, !!store.getState().session.liveJourneyId]).toEqual([
    isAskedAgain,
    isAskedAgain,
  ]);
});

test('a rider who closes a journey that can’t be loaded isn’t led back to it', async () => {
  await begin('home');
  await renderApp();
  await sees('home_services');
  await setOutElsewhere();
  backend.answer('GET /multimodal/:id/booking/info', refusal(500));
  act(() => goToLiveJourney(storedJourneys.all().at(-1)?.id ?? ''));
  await rider.press('state-other');
  // The journey is still followed in the session, though its screen was closed. What must not
  // happen is a change of route, checked after three more seconds.
  await followsJourney();
  await pass(3000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
});

test('a ride leaves a way to the journey that is under way', async () => {
  await startStory('home');
  // Adds a live metro journey to the home story before the first render, so the journey is there
  // first and the ride comes on top of it.
  await settled(turn('openStory', 'live-metro', 'rombu') as Promise<void>);
  await renderApp();
  await eventually(() => expect(store.getState().session.liveJourneyId).toBeTruthy());
  await pass(20_000);
  act(putAway);
  startMockRide('DRIVER_ASSIGNED');
  await pass(1000);
  act(takeUp);
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  await act(async () => navigate('homeTab_homeScreen'));
  await sees(PILL);
  await rider.press('live-journey-pill');
  await sees('live-journey-overview');
});

test('while an SOS keeps a ride that is over on the trips tab, home leads to the journey', async () => {
  await begin('riding');
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  // The SOS is started while the ride is still under way, as it takes its ride from the store at
  // that moment.
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  await pass(8000);
  await setOutElsewhere();
  await comeBack();
  await followsJourney();
  turn('endRide', selectActiveBookingIds(store.getState())[0]);
  // Over for the list of rides under way, yet the trips tab still shows the ride screen because of
  // the SOS. Home must not follow suit, and offers the journey instead.
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toEqual([]));
  await act(async () => navigate('liveTab_homeScreen'));
  await sees('ride-screen');
  await act(async () => navigate('homeTab_homeScreen'));
  await rider.press('live-journey-pill');
  await sees('live-journey-overview');
});

test('a ride that was booked elsewhere is there when the app comes to the front', async () => {
  await begin('home');
  await renderApp();
  await sees('home_services');
  await pass(20_000);
  act(putAway);
  startMockRide('DRIVER_ASSIGNED');
  await pass(1000);
  act(takeUp);
  await sees(PILL);
  expect(selectActiveBookingIds(store.getState())).toHaveLength(1);
});

/**
 * Each entry sets up its search at the backend only when it is called, which the `beforeEach`
 * below does while the app is away.
 */
const searchesElsewhere: [string, () => void][] = [
  ['just begun', () => startMockRide('BOOKING_REQUESTED')],
  ['for a cab by the hour', () => startMockRide('BOOKING_REQUESTED', { kind: 'RENTAL', isConfirmed: true })],
  [
    'for a ride that has lost its driver',
    () => {
      startMockRide('DRIVER_ASSIGNED');
      turn('replaceDriver');
    },
  ],
];

// The `beforeEach` leaves the app in the background with the search already running, so each test
// has to call `takeUp` itself, after arranging its own trouble.
describe.each(searchesElsewhere)('another phone’s search, %s,', (_, search) => {
  beforeEach(async () => {
    await begin('home');
    turn('setNobodyAnswers', true);
    turn('setSwitch', 'losesRidePushes', true);
    await renderApp();
    await sees('home_services');
    await pass(20_000);
    act(putAway);
    search();
    await pass(1000);
  });

  test('shows when the app comes to the front', async () => {
    act(takeUp);
    await sees('looking-for-rides');
  });

  test('shows also where the rider’s journeys can’t be listed, which isn’t tried again and again', async () => {
    const LIST = 'GET /rideBooking/listV2';
    backend.answer(LIST, refusal(400));
    backend.forgetSent();
    act(takeUp);
    await sees('looking-for-rides');
    await pass(20_000);
    // The same address also serves requests without `journeyStatus`, which are left out. One
    // refused attempt within the 20 seconds is right; a second would mean that it is being
    // retried.
    expect(backend.sent(LIST).filter(({ query }) => query.journeyStatus)).toHaveLength(1);
  });

  test('shows once a phone that was unlocked without a connection has one', async () => {
    // Broken before the app comes to the front, so what it asks on its return fails. There is no
    // second `takeUp`: the connection’s return alone has to bring the search in.
    turn('setSwitch', 'network', 'broken');
    act(takeUp);
    await pass(5000);
    turn('setSwitch', 'network', 'okay');
    await sees('looking-for-rides');
  });
});
