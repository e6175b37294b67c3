/*
 * Runs the whole app against a mock backend and follows riders through bus tracking: routes,
 * stops, premium slots, booked buses and failing calls. Each test opens a story, moves the buses
 * by hand with knobs, and lets test time pass so that the next poll brings the change to the
 * screen. The checks then read the screen, the current route, the requests sent or the stored
 * journey. Order matters throughout: a change in the backend shows only after a later call has
 * been answered.
 */
import { act, screen, within } from '@testing-library/react-native/pure';
import type { JourneyBookingStatus } from '@/api/entities/transit/journeys';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { applyDemoSettings } from '@/devtools/demo-settings';
import { routeServiceability } from '@/devtools/mock-backend/bus-tracking/route-serviceability';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { givePass } from '@/devtools/mock-backend/passes/passes-mock';
import { isTransit, type Leg } from '@/devtools/mock-backend/transit/journeys/legs';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { known } from '@/devtools/mock-backend/transit/network/network';
import { busMeddling } from '@/devtools/mock-backend/transit/transit-switches';
import { loadNetwork, worldNow } from '@/devtools/mock-backend/transit/world';
import { setAdConfig } from '@/offers/ads/ad-config-slice';
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { busTrackingWay } from '@/testing/ways/bus-tracking-way';
import { faults, take } from '@/testing/ways/way';
import { type BusTrackingParams, buildBusTrackingNavParams } from '../buses/tracking-params';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { busExtrasOf } from '../legs/leg-extras';
import { journeyActionsFor } from '../live/engine/journey-actions';
import { goToLiveJourney } from '../live/exits';
import { getCachedJourneyInfoFromMMKV } from '../tickets/offline-tickets';

// Applies to each test in the file, since many of them wait through dozens of polls.
jest.setTimeout(120_000);
// The ticket's emblem follows a sensor that tests don't have.
jest.mock('@/design/motion/use-tilt', () => ({ useTilt: () => ({}) }));
// Jest hoists mocks above the imports, so the factory loads the fake itself and doesn't refer to
// an imported name.
jest.mock('@/platform/camera/CameraPreview', () => jest.requireActual('@/testing/fake-camera').camera);

const CALL = 'POST /multimodal/routeServiceability';
/**
 * A little longer than the ten seconds between calls, so that waiting this long takes in at least
 * one poll.
 */
const POLL_MS = 11_000;
const LONG_AGO = '2026-12-26T00:00:00Z';

/**
 * The before callback runs when the story is set up but nothing is rendered yet. Settings, passes
 * and failing calls put there are in force for the app's first request.
 */
async function open(story: string, before?: () => unknown) {
  await startStory(story);
  turn('freezeBuses');
  turn('setSwitch', 'adNetworkAnswers', 'fails');
  before?.();
  await renderApp();
}

/**
 * The sign is compared along with the result, so a failure names what was missing and not just
 * that false isn't true. The usual wait spans two polls.
 */
const sees = async (sign: string | RegExp, withinMs = 2 * POLL_MS) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
const idsOf = (prefix: RegExp) => screen.queryAllByTestId(prefix).map(card => card.props.testID as string);
/**
 * Undefined when no card with that prefix is pressed. Tests rely on this to tell that there is no
 * selection.
 */
const selectedOf = (prefix: RegExp) =>
  screen.queryAllByTestId(prefix).find(card => card.props['aria-pressed'])?.props.testID;
const selectedBus = () => selectedOf(/^bus-option-/);
const front = () => navigationRef.getCurrentRoute();
/**
 * Promise.resolve lets knobs that answer at once and those that return a promise be awaited in the
 * same way.
 */
const knob = (name: string, ...to: unknown[]) => settled(Promise.resolve(turn(name, ...to)));

/**
 * Looks before it moves, so a state that is already reached costs no move. After 31 moves without
 * success it throws, which ends the loop with a clear message instead of a timeout.
 */
async function moveUntil(isThere: () => unknown, stops = 1) {
  for (let moves = 0; !isThere(); moves++) {
    if (moves > 30) throw new Error('The buses never got there');
    await knob('moveBusesOn', stops);
    // Without this wait the condition would be tested on a screen that hasn't heard of the move
    // yet.
    await pass(POLL_MS);
  }
}

describe('a route', () => {
  test.each([
    ['first', []],
    ['second', ['route' as const]],
  ])('leads to the fare in the %s design', async (_, busTrackingV2Flows) => {
    await open('bus-route', () =>
      applyDemoSettings([{ editions: { ulvo: { flowMigration: { busTrackingV2Flows } } } }]),
    );
    for (const step of busTrackingWay.steps) await take(step, rider);
    // Tells the two designs apart: the second keeps one session in this slice, and the first
    // leaves it empty.
    expect(Object.keys(store.getState().busTrackingSession.byInstance)).toHaveLength(
      busTrackingV2Flows.length,
    );

    await rider.press(/^Majestic$/);
    await sees('ticket-total');
    // The tracked route and the rider's two stops have to survive the step from tracking to the
    // fare.
    expect(front()?.params).toMatchObject({ routeCode: '335E-DOWN' });
    expect(screen.getByTestId('selected-source')).toHaveTextContent(/Domlur$/);
    expect(screen.getByTestId('selected-destination')).toHaveTextContent(/Majestic$/);
  });

  test('is asked for whole, at once again for the rider’s stop, and then every ten seconds', async () => {
    await open('bus-route');
    await sees('mini-bus-tracking');
    await sees('similar-buses', 2000);
    // The first request goes out without a stop, and the second carries the stop that the rider
    // boards at.
    expect(backend.bodies(CALL).map(body => !!body.sourceStopCode)).toEqual([false, true]);
    await pass(3 * POLL_MS);
    // Two calls at the start and three polls within the 33 seconds make five.
    expect(backend.sent(CALL)).toHaveLength(5);
  });

  test('a bus that passes bursts away, and the next is selected; a silent one is known by its timetable', async () => {
    await open('bus-route');
    await sees('similar-buses');
    const first = selectedBus();
    await moveUntil(() => selectedBus() !== first);
    // Leaves the burst time to finish, since the card may still be in the row while it plays.
    await pass(3000);
    expect(idsOf(/^bus-option-/)).not.toContain(first);

    const second = selectedBus();
    await knob('silenceBus');
    await sees('bus-scheduled-note');
    // Losing the live report changes how the bus is known, but not which bus is selected.
    expect(selectedBus()).toBe(second);
  });

  // One route known by its timetable alone, one with a stop given by name, and one that doesn't
  // exist, which has to end in the failure notice and not in endless loading.
  test.each([
    ['201G-DOWN', undefined, 'bus-scheduled-note'],
    ['335X-UP', 'Marathahalli', 'similar-buses'],
    ['no-such-route', undefined, 'buses-failed'],
  ])('%s from %s shows %s', async (route, from, sign) => {
    await open('transit');
    await knob('trackBuses', route, from);
    await sees(sign);
  });

  test('tells once that it calls at another stop', async () => {
    await open('transit');
    await knob('trackBuses', '335X-UP', 'Murugeshpalya Church', undefined, { fromScreenType: 'quickTrip' });
    // Several polls go by before the check, because a toast tied to each answer would show up more
    // than once by then.
    await pass(3 * POLL_MS);
    expect(toasts()).toEqual(['SourceStopAdjustedToNearestStop']);
    expect(within(screen.getByTestId('bus-boarding-stop')).queryByText('Murugeshpalya Church')).toBeNull();
  });

  // Follows the offer through to its result: the search has to end in a list of buses and not just
  // open.
  test('without buses offers another way', async () => {
    await open('bus-withdrawn');
    await rider.press('search-destination-unavailable');
    await rider.type('bus-station-search-input', 'Silk Board');
    await rider.press('search-result-0');
    await sees('bus-card-500C-UP');
  });
});

test.each([
  ['335E-DOWN', 'LIVE'],
  ['201G-DOWN', 'GTFS'],
])('a bus of %s is taken into the journey, be it live or of the timetable', async (routeCode, source) => {
  const onBusRouteSwitch = jest.fn();
  await open('transit');
  // The callback travels in the screen's params, and the leg order given here has to come back as
  // its second argument.
  await knob('trackBuses', routeCode, undefined, undefined, {
    onBusRouteSwitch,
    fromJourneyInfoScreen: true,
    legOrder: 1,
  });
  await rider.press('book-ticket-button');
  // Comparing the whole list of calls also proves that the callback ran exactly once.
  expect(onBusRouteSwitch.mock.calls).toEqual([[expect.objectContaining({ routeCode, source }), 1]]);
  await eventually(() => expect(front()?.name).not.toBe('busTracking'));
});

describe('a failed call', () => {
  test.each(faults)('%s at first leaves the buses to the next call', async fault => {
    await open('bus-route', () => callFaults.failNext(CALL, fault));
    await sees('similar-buses');
    // Nothing is left in the queue, so the fault was really used and the buses came from a later
    // call.
    expect(callFaults.next(CALL)).toBeUndefined();
  });

  // With no network or a timeout the last buses remain. With a server error or a garbled answer
  // they go until the next good one. In both cases the selection has to outlive the gap.
  test.each([
    ['noNetwork', true],
    ['timeOut', true],
    ['serverError', false],
    ['garbled', false],
  ] as const)(
    '%s later: the buses stay (%s), and the next answer has the same one selected',
    async (fault, stay) => {
      await open('bus-route');
      await sees('similar-buses');
      const before = selectedBus();
      callFaults.failNext(CALL, fault);
      // Waits until the failing call has been made. Checking earlier would only show the state
      // from before the fault.
      await eventually(() => expect(callFaults.next(CALL)).toBeUndefined(), POLL_MS);
      await pass(2000);
      expect(selectedBus()).toBe(stay ? before : undefined);
      await pass(POLL_MS);
      expect(selectedBus()).toBe(before);
    },
  );

  test('buses of which nothing has been heard for minutes aren’t shown as if they still came', async () => {
    await open('bus-route');
    await sees('similar-buses');
    backend.answer(CALL, noNetwork);
    // One missed poll isn't enough to take the buses away. The three minutes after it are.
    await pass(POLL_MS);
    expect(selectedBus()).toBeTruthy();
    await pass(180_000);
    await sees('buses-failed');
    expect(idsOf(/^bus-option-/)).toEqual([]);
    // Called without a second argument, this puts the mock's ordinary answer back.
    backend.answer(CALL);
    await sees('similar-buses');
  });

  test('similar routes give way to an ad', async () => {
    await open('bus-route');
    await sees('similar-route-V-335E');
    const placement_code = AD_VIEW_UNIT_IDS.BUS_TRACKING_SHEET_BANNER;
    // With void the callback returns nothing, so act stays synchronous whatever dispatch gives
    // back.
    act(() => void dispatch(setAdConfig([{ placement_code, items: [{ asset_url: 'ad.png' }] }])));
    await sees('bus_tracking_transit_ad');
    expect(idsOf(/^similar-route-/)).toEqual([]);
  });

  test('Back from another route leads to the boarding stop of the first, whatever was chosen between', async () => {
    await open('bus-route');
    await sees('similar-route-V-335E');
    // Reads the stop from the latest request and not from the screen, so a poll has to pass after
    // each change before it is read.
    const boardsAt = () => backend.bodies(CALL).at(-1)?.sourceStopCode;
    const before = boardsAt();
    await rider.press('similar-route-V-335E');
    await sees('similar-route-335E');
    await rider.press('bus-boarding-stop');
    await rider.press(idsOf(/^source-stop-/).find(id => id !== `source-stop-${before}`) ?? '');
    await pass(POLL_MS);
    // Makes sure that the choice in between took effect. Without it the last check would also pass
    // if the stop had never changed.
    expect(boardsAt()).not.toBe(before);
    await rider.press('back-button');
    await sees('similar-route-V-335E');
    await pass(POLL_MS);
    expect(boardsAt()).toBe(before);
  });

  test('a slow answer neither holds up the route that the rider has switched to, nor replaces it', async () => {
    await open('bus-route');
    await sees('similar-route-V-335E');
    const held = backend.hold(CALL);
    await pass(POLL_MS);
    // Later calls are answered again while the held one stays open, so the new route can load
    // before the old answer arrives.
    backend.answer(CALL);
    await rider.press('similar-route-V-335E');
    await sees('similar-route-335E', 3000);
    // An answer without legs would empty the sheet if it were taken for the new route's.
    held[0]?.answer({ legs: [] });
    await pass(1000);
    await sees('similar-route-335E', 0);
  });

  test('an answer that is older than the one shown is dropped', async () => {
    await open('bus-route');
    await sees('similar-buses');
    // Builds an answer from the world as it is now and keeps it, so that it is out of date once
    // the buses have moved.
    const old = routeServiceability(await settled(worldNow()), backend.bodies(CALL).at(-1));
    const first = selectedBus();
    await moveUntil(() => selectedBus() !== first);
    await pass(3000);
    const shown = idsOf(/^bus-option-/);
    backend.answer(CALL, old);
    await pass(POLL_MS);
    expect(idsOf(/^bus-option-/)).toEqual(shown);
  });
});

describe('a stop', () => {
  async function goTo(name: string) {
    await rider.press('bus-destination');
    await rider.type('bus-station-search-input', name);
    await rider.press('search-result-0');
  }

  test('lists every route through it, and a destination narrows the list', async () => {
    await open('bus-stop');
    await sees('bus-card-335E-DOWN');
    // Asking by stop uses the same endpoint as asking by route. The query is what sets it apart.
    expect(backend.sent(CALL)[0]?.query).toEqual({ allPassingRoutes: 'true' });
    await goTo('Whitefield');
    await rider.press('bus-card-335E-UP');
    // The opposite direction doesn't lead to the destination, so its card has to leave the list.
    expect(idsOf(/^bus-card-/)).not.toContain('bus-card-335E-DOWN');
    await pass(2000);
    await rider.press('book-ticket-button');
    await eventually(() =>
      expect(front()?.params).toMatchObject({
        routeCode: '335E-UP',
        selectedDestinationStopCode: expect.any(String),
      }),
    );
  });

  test('a destination that needs two buses opens a journey', async () => {
    await open('bus-stop');
    await goTo('Hebbal');
    await sees('journey-details');
    expect(front()?.params).toMatchObject({
      originStop: { name: 'Domlur' },
      destinationStop: { name: 'Hebbal' },
    });
  });
});

test('a premium slot stays selected when an earlier trip drops out', async () => {
  await open('bus-premium');
  await rider.press('premium-day-Tomorrow');
  const slot = () => selectedOf(/^premium-slot-/);
  const before = slot();
  // Taken from the session in the store, where the premium sheet gets its fallback text.
  const { scheduledFallbackText } =
    Object.values(store.getState().busTrackingSession.byInstance)[0]?.snapshot?.ui ?? {};
  expect(scheduledFallbackText).toMatch(/tomorrow/);
  await moveUntil(() => slot() !== before, 4);
  // The same bus under another id.
  expect(slot().replace(/-\d+$/, '')).toBe(before.replace(/-\d+$/, ''));
});

test('a premium slot of tomorrow that fills up gives way to another of tomorrow, and the seats tell the time', async () => {
  await open('bus-premium');
  await rider.press('premium-day-Tomorrow');
  await pass(1000);
  const before = selectedOf(/^premium-slot-/);
  // The answer is made afresh for each call, so the trip stays full in every later poll and not
  // just in the next one.
  backend.answer(CALL, async ({ body }) => {
    const answer = routeServiceability(await worldNow(), body);
    // The arrival is in seconds and is multiplied by 1000 to compare with the clock. Only trips
    // more than four hours ahead match, so nearer trips of the same vehicle keep their seats. A
    // trip without an arrival counts as time 0 and never matches.
    const isChosen = (trip: { vehicleNumber: string; eta?: { arrival_time_unix: number }[] }) =>
      before.startsWith(`premium-slot-${trip.vehicleNumber}-`) &&
      (trip.eta?.[0]?.arrival_time_unix ?? 0) * 1000 > Date.now() + 4 * 3_600_000;
    for (const { schedules } of answer.legs.flatMap(leg => leg.routeWithLiveVehicles))
      for (const trip of schedules.filter(isChosen)) trip.availableSeats = 0;
    return answer;
  });
  await pass(2 * POLL_MS);
  expect(selectedOf(/^premium-slot-/)).not.toBe(before);
  expect(selectedOf(/^premium-day-/)).toBe('premium-day-Tomorrow');
  await rider.press('premium-book-button');
  await sees('seat-departure');
  expect(screen.getByTestId('seat-departure')).toHaveTextContent(/^27 Dec, /);
});

describe('a booked bus', () => {
  const journey = () => storedJourneys.all().at(-1);
  // Returns a function, because moveUntil has to look at the screen anew after each move.
  const shows = (testId: string) => () => screen.queryByTestId(testId);
  /** By the code of the booked bus. */
  async function checkIn(button = 'bus-missed-on-board') {
    const { vehicleNumber = '' } = (front()?.params ?? {}) as BusTrackingParams;
    await rider.press(button);
    // The code is typed one key at a time on the app's own keyboard, so each character needs a
    // press of its own.
    for (const character of vehicleNumber) await rider.press(`keyboard-number-${character}-disable-event`);
    await rider.press('activate-ticket-button');
    await pass(2000);
    expect(front()?.name).toBe('busTracking');
  }

  test('goes from before its start, past a rider who missed it, to a trip that ends by itself', async () => {
    // The lead is set before the first render for the opening state, and changed while the screen
    // is open to bring on the next one.
    await open('bus-booked', () => busMeddling.update({ leadSeconds: -3600 }));
    await sees('bus-still-to-start');
    busMeddling.update({ leadSeconds: -1500 });
    await sees('bus-previous-trip');
    await moveUntil(shows('mini-bus-tracking'));
    await moveUntil(shows('bus-missed'));
    await checkIn();
    await sees(/^Get off at$/);
    await knob('moveBusesOn', 6);
    await moveUntil(shows('bus-end-trip-card'));
    await knob('moveBusesOn');
    // The trip ends by itself somewhere between 45 and 75 seconds after this point. The other
    // tests wait 75 seconds at a stretch for the same reason.
    await pass(45_000);
    expect(journey()?.status).not.toBe('COMPLETED');
    await pass(30_000);
    expect(front()?.name).toBe('homeTab_homeScreen');
    expect(journey()?.status).toMatch(/COMPLETED|FEEDBACK_PENDING/);
  });

  test('ends without a word where the rider is busy on another screen, and leads home from its own', async () => {
    await open('bus-booked');
    await moveUntil(shows('bus-missed'), 2);
    await checkIn();
    await moveUntil(shows('bus-end-trip-card'), 3);
    await knob('moveBusesOn');
    await pass(POLL_MS);
    // The rider leaves while the trip is still about to end, so the end happens with another
    // screen in front.
    act(() => navigate('ticketHistory'));
    await pass(75_000);
    expect(journey()?.status).toMatch(/COMPLETED|FEEDBACK_PENDING/);
    expect(front()?.name).toBe('ticketHistory');
    // The list on that screen, and the home's, no longer offer the ticket as one to use.
    expect(getCachedJourneyInfoFromMMKV()).toEqual([]);
    // Going back would uncover the tracking screen of a finished trip, and that screen has to lead
    // on to home.
    act(goBack);
    await eventually(() => expect(front()?.name).toBe('homeTab_homeScreen'));
  });

  test('stays on the screen when ending the trip fails, and goes on when only the answer is lost', async () => {
    await open('bus-booked');
    await sees('book-ticket-button');
    await moveUntil(shows('bus-missed'), 2);
    await checkIn();
    // This refusal stays in force for each try until the answer is reset below. The lost answer
    // after it is meant for a single call.
    backend.answer('POST /multimodal/:id/complete', refusal(500));
    await rider.press('end-trip-early-button');
    await rider.press('end-trip-confirm');
    await pass(3000);
    expect(front()?.name).toBe('busTracking');
    expect(toasts()).toContain('JourneyNotCompleted');
    backend.answer('POST /multimodal/:id/complete');
    callFaults.failNext('POST /multimodal/:journeyId/complete', 'answerLost');
    // The ride itself is over by now, so nobody is asked again.
    await rider.press('end-trip-button');
    await eventually(() => expect(front()?.name).toBe('homeTab_homeScreen'));
  });

  // Takes away the ticket and its booking status together, and leaves legs that aren't transit as
  // they are.
  const withoutTicket = (leg: Leg): Leg =>
    isTransit(leg) ? { ...leg, tickets: undefined, bookingStatus: undefined } : leg;

  test.each(['book-ticket-button', 'bus-check-in'])(
    'that is covered by a pass leads to it: %s',
    async button => {
      await open('bus-inline', () => givePass('DIAMOND', 0));
      const { legs, ...booked } = known(journey());
      storedJourneys.save({ ...booked, legs: legs.map(withoutTicket) });
      // The journey was changed in the backend behind the app's back, so the button appears only
      // after the app has fetched it again.
      await eventually(() => rider.press(button), 90_000);
      await eventually(() => expect(front()?.name).toBe('passesTab_homeScreen'));
    },
  );

  // Both statuses count, because a finished ride may still wait for its rating. A journey that
  // can't be found counts as not ended.
  const hasEnded = () => /COMPLETED|FEEDBACK_PENDING/.test(journey()?.status ?? '');

  test('that is followed on the trips tab leads home from there, too, when its rider ends the trip', async () => {
    await open('bus-booked');
    await moveUntil(shows('bus-missed'), 2);
    await checkIn();
    act(() => goToLiveJourney(known(journey()).id));
    await rider.press('end-trip-early-button');
    await rider.press('end-trip-confirm');
    await eventually(() => expect([front()?.name, hasEnded()]).toEqual(['homeTab_homeScreen', true]));
  });

  test('has an exit that leads home, in an edition without a trips tab', async () => {
    // The edition is switched before the first render, so the exit is chosen for it from the
    // start.
    await open('bus-inline', () => dispatch(sessionActions.setAppName('ulvo')));
    await sees('bus-route-sheet');
    await rider.press('exit-button');
    await eventually(() => expect(front()?.name).toBe('homeTab_homeScreen'));
  });

  test('that drives today doesn’t end the ticket for its trip of tomorrow', async () => {
    await open('bus-booked');
    const { legs, ...booked } = known(journey());
    // Gives the ticket another trip while the vehicle stays the same. The params below carry the
    // same tripId, so screen and ticket agree.
    const onAnotherWaybill = (leg: Leg): Leg =>
      isTransit(leg) && leg.tickets ? { ...leg, tickets: { ...leg.tickets, tripId: 'WB7-1' } } : leg;
    storedJourneys.save({ ...booked, legs: legs.map(onAnotherWaybill) });
    act(() => navigate('busTracking', { ...front()?.params, tripId: 'WB7-1' }));
    // Twelve moves of two stops make 24 stops, which takes today's bus past the rider's stop. The
    // trip would end here if the vehicle alone decided it.
    for (let moves = 0; moves < 12; moves++) {
      await knob('moveBusesOn', 2);
      await pass(POLL_MS);
    }
    await pass(75_000);
    expect([front()?.name, hasEnded()]).toEqual(['busTracking', false]);
  });

  test('that another one replaces gives way to it at once', async () => {
    await open('bus-booked');
    await sees('book-ticket-button');
    // The bus that is followed is read from the latest request, so this also proves that polling
    // has moved to the new one.
    const followed = () => backend.bodies(CALL).at(-1)?.vehicleNumber;
    const before = followed();
    await knob('swapShuttle');
    await pass(3000);
    expect(followed()).toMatch(/^L\d+$/);
    expect(followed()).not.toBe(before);
  });

  test.each([
    ['stays', () => {}],
    ['has looked at something else', () => act(goBack)],
  ])('that is once reported too far ahead doesn’t end the trip of a rider who %s', async (_, leave) => {
    await open('bus-booked');
    await moveUntil(shows('bus-missed'), 2);
    await checkIn();
    await sees(/^Get off at$/);
    backend.answer(CALL, async ({ body }) => {
      const answer = routeServiceability(await worldNow(), body);
      // Cuts each bus's stops down to the last one and puts it a second away, which looks like an
      // arrival for as long as this answer is in place.
      for (const { liveVehicles } of answer.legs.flatMap(leg => leg.routeWithLiveVehicles))
        for (const bus of liveVehicles)
          bus.eta = bus.eta?.slice(-1).map(stop => ({ ...stop, eta_seconds: 1 }));
      return answer;
    });
    await pass(POLL_MS);
    await sees('bus-end-trip-card');
    backend.answer(CALL);
    // Copied before leaving, because front() then tells of another screen and the way back needs
    // these params.
    const tracking = { ...front()?.params };
    leave();
    // Longer than a trip takes to end by itself, so a countdown that the false report had started
    // would have run out.
    await pass(75_000);
    if (front()?.name !== 'busTracking') act(() => navigate('busTracking', tracking));
    await pass(POLL_MS);
    expect([front()?.name, hasEnded()]).toEqual(['busTracking', false]);
  });

  /** Its rider stays on to where the bus stops reporting, so that it is never seen to pass. */
  async function goToLastStop() {
    // The last stop is looked up in the mock's network, and the screen is closed and opened again
    // because the destination comes in through its params.
    const network = await settled(loadNetwork());
    const { stop } = known(network.route('P-1-UP')?.calls.at(-1));
    const params = { ...front()?.params, destinationStop: { code: stop.code, name: stop.name } };
    act(goBack);
    await pass(1000);
    act(() => navigate('busTracking', params));
  }

  // The last report decides. With the bus 20 seconds away it is taken to have arrived once it
  // falls silent, and with 80 seconds it isn't.
  test.each([
    [20, true],
    [80, false],
  ])(
    'that is lost in a jam %d seconds before its last stop keeps its ticket meanwhile, and counts as arrived if it doesn’t report afterwards: %s',
    async (seconds, countsAsArrived) => {
      await open('bus-booked');
      await sees('bus-check-in');
      await goToLastStop();
      await moveUntil(shows('bus-missed'), 2);
      await checkIn();
      const reportFromLastStop = (eta_seconds: number) =>
        backend.answer(CALL, async ({ body }) => {
          const answer = routeServiceability(await worldNow(), body);
          // Worked out for each answer, so the bus stays equally far away however many polls go
          // by. Both the relative and the absolute time are set, so they can't contradict each
          // other.
          const arrival_time_unix = Math.floor(Date.now() / 1000) + eta_seconds;
          for (const { liveVehicles } of answer.legs.flatMap(leg => leg.routeWithLiveVehicles))
            for (const bus of liveVehicles)
              bus.eta = bus.eta?.slice(-1).map(stop => ({ ...stop, eta_seconds, arrival_time_unix }));
          return answer;
        });
      reportFromLastStop(seconds);
      await pass(POLL_MS);
      backend.answer(CALL, noNetwork);
      // Longer than either distance, so by the clock the bus should be there. Still, failed calls
      // alone mustn't end the trip.
      await pass(100_000);
      expect([front()?.name, hasEnded()]).toEqual(['busTracking', false]);
      backend.answer(CALL);
      // Now calls succeed but the bus isn't reporting, which is different from hearing nothing at
      // all.
      await knob('silenceBus');
      await pass(75_000);
      expect(hasEnded()).toBe(countsAsArrived);
      await knob('silenceBus', false);
      // The bus is back and five seconds from the end, so in both cases the trip is over after the
      // wait.
      reportFromLastStop(5);
      await pass(75_000);
      expect([front()?.name, hasEnded()]).toEqual(['homeTab_homeScreen', true]);
    },
  );

  test('that has arrived and reports no more ends its trip, though one that was parked long ago is still listed', async () => {
    await open('bus-booked');
    await sees('bus-check-in');
    await goToLastStop();
    await moveUntil(shows('bus-missed'), 2);
    await checkIn();
    const { vehicleNumber } = (front()?.params ?? {}) as BusTrackingParams;
    // Read at each call, so setting it to false later silences the bus without a new handler.
    let isReporting = true;
    backend.answer(CALL, async ({ body }) => {
      const answer = routeServiceability(await worldNow(), body);
      for (const route of answer.legs.flatMap(leg => leg.routeWithLiveVehicles)) {
        const booked = route.liveVehicles.filter(bus => bus.number === vehicleNumber);
        // The copy is made before the next line replaces eta on the booked bus, so the parked one
        // keeps its own list of stops. Its old timestamp is what marks it as no longer driving.
        const parked = booked.map(bus => ({ ...bus, number: 'PARKED', locationUTCTimestamp: LONG_AGO }));
        for (const bus of booked) bus.eta = bus.eta?.slice(-1).map(stop => ({ ...stop, eta_seconds: 5 }));
        route.liveVehicles = [...(isReporting ? booked : []), ...parked];
      }
      return answer;
    });
    await pass(POLL_MS);
    isReporting = false;
    await pass(75_000);
    expect([front()?.name, hasEnded()]).toEqual(['homeTab_homeScreen', true]);
  });

  test('can be checked in for as long as its ticket isn’t in use, also once the phone sees its rider on board', async () => {
    await open('bus-booked');
    await sees('bus-check-in');
    // Starts the ride without a code, as when the phone notices it. The offer to check in has to
    // remain until the ticket itself is in use.
    await settled(journeyActionsFor(known(journey()).id).updateLegStatus('0', 'RIDESTARTED'));
    await sees('end-trip-early-button');
    await sees('bus-check-in');
    await checkIn('bus-check-in');
    await sees('end-trip-early-button');
    expect(await rider.sees('bus-check-in')).toBe(false);
  });

  // Takes the status first and gives back a function of one leg, which fits straight into
  // legs.map.
  const withStatus =
    (bookingStatus: JourneyBookingStatus) =>
    (leg: Leg): Leg =>
      isTransit(leg) ? { ...leg, bookingStatus } : leg;

  // Extract narrows the contents to those of this one tag, so a status that belongs to another
  // kind of booking doesn't compile.
  const ticket = (contents: Extract<JourneyBookingStatus, { tag: 'FRFSTicket' }>['contents']) =>
    withStatus({ tag: 'FRFSTicket', contents });

  test.each([
    ['was started without a ticket sells that', withoutTicket, ['buy-journey-tickets']],
    ['has a ticket that has expired doesn’t offer to show it', ticket('EXPIRED'), []],
  ])('whose journey %s, and takes no code', async (_, change, buttons) => {
    await open('bus-inline');
    const { legs, ...booked } = known(journey());
    storedJourneys.save({ ...booked, legs: legs.map(change) });
    // The changed journey has to reach the app first, since the leg is read from the store next.
    await sees('live-journey-overview', 90_000);
    const leg = known(selectJourneyLegs(store.getState(), booked.id).find(each => each.travelMode === 'Bus'));
    const bus = known(busExtrasOf(leg));
    // The params come from the app's own builder, so they hold what a press on the leg would give.
    act(() => navigate('busTracking', known(buildBusTrackingNavParams(bus, booked.id, leg.order))));
    await sees('bus-route-sheet');
    await pass(POLL_MS);
    const sheet = within(screen.getByTestId('bus-route-sheet'));
    const offered = ['buy-journey-tickets', 'book-ticket-button', 'bus-check-in'];
    // Filtering a fixed list shows in one comparison which buttons are there and which aren't.
    expect(offered.filter(id => sheet.queryByTestId(id))).toEqual(buttons);
  });

  // Of these cases only a refused cancellation leaves a ticket that can still be used, so only
  // there is the check-in offered.
  test.each([
    [false, 'has no ticket', withoutTicket],
    [
      false,
      'has checked in, so that the ride is to be rated',
      withStatus({ tag: 'Feedback', contents: 'FEEDBACK_PENDING' }),
    ],
    [false, 'has a ticket that has expired', ticket('EXPIRED')],
    [false, 'has a ticket that is being cancelled', ticket('CANCEL_INITIATED')],
    [true, 'has a ticket whose cancellation was refused', ticket('TECHNICAL_CANCEL_REJECTED')],
  ])('has to be checked in on board: %s, if its rider %s', async (hasToCheckIn, _, change) => {
    await open('bus-booked');
    await sees('bus-check-in');
    const { legs, ...booked } = known(journey());
    storedJourneys.save({ ...booked, legs: legs.map(change) });
    await settled(journeyActionsFor(booked.id).updateLegStatus('0', 'RIDESTARTED'));
    await sees('end-trip-early-button');
    // Gives the sheet one more poll, so that a button which is about to change has done so before
    // the check.
    await pass(POLL_MS);
    expect(await rider.sees('bus-check-in')).toBe(hasToCheckIn);
  });

  test('is checked in and goes its way whatever became of the bus before it', async () => {
    await open('bus-booked');
    const { legs, ...booked } = known(journey());
    const ofLaterTrip = (leg: Leg): Leg =>
      isTransit(leg) && leg.tickets ? { ...leg, tickets: { ...leg.tickets, tripId: 'WB7-1' } } : leg;
    // The journey now holds the same legs twice, and the copies belong to another trip. The first
    // bus is then ridden to its end before the second is opened.
    storedJourneys.save({ ...booked, legs: [...legs, ...legs.map(ofLaterTrip)] });
    await moveUntil(shows('bus-missed'), 2);
    await checkIn();
    await moveUntil(shows('bus-end-trip-card'), 3);
    await knob('moveBusesOn');
    await pass(POLL_MS);
    const tracking = front()?.params;
    act(goBack);
    await pass(60_000);
    act(() => navigate('busTracking', { ...tracking, legOrder: 1, tripId: 'WB7-1' }));
    await sees('bus-check-in');
    await pass(POLL_MS);
    // What was remembered of the first bus mustn't end the second trip, though both share one
    // journey.
    expect([front()?.name, hasEnded()]).toEqual(['busTracking', false]);
  });
});
