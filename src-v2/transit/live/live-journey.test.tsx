/*
 * Plays a rider through whole journeys of walks, metro, bus and booked rides in the rendered app,
 * against a mock backend. A test sets up a story, moves the world on by turns such as travelling a
 * step or advancing the clock, and then compares what the screen shows with the backend's leg
 * statuses, the store and the current route. The app store, the mock backend and the clock are
 * shared by everything in a test, so a changed answer or a delay has to be in place before the
 * call it is meant for. Waits that must succeed go through a helper that throws, while checks that
 * something is absent read a plain true or false.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { fieldsOf } from '@/api/codec/decoder';
import { metroJourney } from '@/api/samples/journeys';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { dispatch, store } from '@/app/store/store';
import { line } from '@/devtools/mock-backend/calls/mock-voice';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { isTransit } from '@/devtools/mock-backend/transit/journeys/legs';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { buyDemoJourney } from '@/devtools/mock-backend/transit/live/demo-journeys';
import { learnRides } from '@/ride/lifecycle/news/learn-rides';
import { openRide } from '@/ride/lifecycle/open-ride';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, putPhoneForward, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { travelUntil } from '@/testing/ways/live-journey-way';
import type { Sign } from '@/testing/ways/way';
import { journeyStatusApi } from '../endpoints/journey-status-endpoints';
import { selectJourneyLegs, selectJourneyStatus } from '../journey/journey-selectors';
import type { LiveJourneyLeg } from '../journey/live-leg';
import { LiveJourneyPopupManager } from '../live-screens/popups/LiveJourneyPopupManager';
import { getCachedJourneyInfoFromMMKV } from '../tickets/offline-tickets';
import { fetchTickets } from '../tickets/use-ticket-data';
import type { JourneyHandlerContext } from './engine/handlers/handler-context';
import { journeyActionsFor, refreshStoredJourney } from './engine/journey-actions';
import { trackerOf } from './engine/tracking/journey-tracker';
import { goToLiveJourney } from './exits';
import { journeyBought } from './followed-journey';

jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
jest.setTimeout(240_000);

/**
 * Both the refusal and the count of requests use this one key, so they are sure to speak of the
 * same call.
 */
const SELECT = 'POST /estimate/:id/select2';

/**
 * Turns a sign that doesn't turn up in time into an error listing what was on the screen instead.
 * To check that something is absent, use rider.sees itself, which answers false rather than
 * throwing.
 */
const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};
/**
 * Presses one after the other, each awaited, because a later sign may be on the screen only after
 * the earlier press. Starting them together would lose that order.
 */
const pressAll = async (...signs: Sign[]) => {
  for (const sign of signs) await rider.press(sign);
};
/**
 * One string per leg in travel order, with the mode first and then the status of each part.
 * 'Metro: Finished, Ongoing' is a metro leg whose first part is done and whose second is under
 * way.
 */
const statuses = () => turn('trackingStatuses') as string[];

/**
 * Leaves the test at the popup that offers to start the journey, with nothing started yet. Tests
 * that must change the clock or the backend's wording before the journey is first loaded go
 * through these steps themselves.
 */
async function begin(story: string) {
  freshApp();
  await renderApp();
  await settled(turn('openStory', story) as Promise<void>);
  await sees('popup-StartJourney');
}

test('an auto leg is booked once, ridden on the ride screens, and leads back to the journey', async () => {
  await begin('live-auto');
  // The first attempt to book is refused: the rider reads so in a toast and must not land on the
  // screen that looks for rides.
  backend.answer(SELECT, refusal(400));
  await rider.press('start-journey-button');
  await eventually(() => expect(toasts()).toContain('CouldNotBookRide'));
  expect(await rider.sees('looking-for-rides', 2000)).toBe(false);

  backend.answer(SELECT);
  // The button is looked up once and pressed twice with nothing awaited in between, so the second
  // press comes before the app could move to another screen.
  const book = screen.getByTestId('view-details');
  fireEvent.press(book);
  fireEvent.press(book);
  await sees('looking-for-rides');
  // One body is from the refused attempt and one from the double press. A third would mean that
  // the two quick presses booked two rides.
  expect(backend.bodies(SELECT)).toHaveLength(2);
  await sees(/Your driver is/, 60_000);
  await rider.press('exit-button');
  await sees(/^Driver (assigned|arrived)!$/);
  await rider.press('trip-details-button');
  // Three minutes on the backend's clock are enough for this ride to finish, so the rating appears
  // without any further turn.
  await rider.turn('advanceClock', 180_000);
  await sees(/How was your ride\?/);
  await pressAll('rating-star-5', 'send-rating');

  // Once the rating is sent, the rider is back in the journey at its next leg, and the finished
  // ride must not be announced there again.
  await sees(/^Wait at Indiranagar for the metro$/);
  expect(await rider.sees('popup-ride-complete')).toBe(false);
  await eventually(() => expect(statuses()[0]).toBe('Taxi: Finished'));

  await travelUntil(/^Exit by Gate/)(rider);
  await rider.press('live-next-step');
  await sees(/^Book auto$/);
  await rider.press('view-details');
  await sees(/Your driver is/, 60_000);
  await rider.turn('advanceClock', 180_000);
  // The second ride is the last leg. Its end takes the rider to the feedback for the whole
  // journey, and the session no longer holds a live journey.
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('multiTransitFeedback'), 30_000);
  expect(store.getState().session.liveJourneyId).toBeNull();
});

test('the driver of a leg reaches a rider who looks at the journey, and a call goes on there', async () => {
  await begin('live-auto');
  await rider.press('start-journey-button');
  await sees(/Your driver is/, 60_000);
  // The driver can reach the app once it is registered on the line, so the call waits for exactly
  // one registration.
  await eventually(() => expect(Object.keys(line.registrations)).toHaveLength(1));
  await rider.turn('driverCalls');
  // The order matters: the call is accepted, then made small, and then the ride screen is left.
  // What follows shows that leaving it doesn't end the call.
  for (const key of ['call_accept', 'call_minimise', 'exit-button']) await rider.press(key);
  await sees(/^Driver (assigned|arrived)!$/);
  expect(line.call?.state).toBe('connected');

  await rider.turn('driverHangsUp');
  await pass(2000);
  // The second call comes while the journey is on the screen and not the ride, and still has to
  // offer the button to accept it.
  await rider.turn('driverCalls');
  await sees('call_accept');
});

test('a ride that ends while the rider looks at the journey is not taken for that of the next leg', async () => {
  await begin('live-auto');
  await rider.press('start-journey-button');
  await sees(/Your driver is/, 60_000);
  // Read while the first ride is current, since after the next booking the selector gives another
  // ID.
  const firstBookingId = selectBookingId(store.getState());
  await rider.press('exit-button');
  await rider.turn('advanceClock', 600_000);
  await eventually(() => expect(statuses()[0]).toBe('Taxi: Finished'), 60_000);
  await travelUntil(/^Exit by Gate/)(rider);
  await pressAll('live-next-step', 'view-details');
  await sees('looking-for-rides');
  // Without this check the next one would prove nothing: if no ID had been read at first, any
  // later booking would differ from it.
  expect(firstBookingId).toBeTruthy();
  expect(selectBookingId(store.getState())).not.toBe(firstBookingId);
});

test('the ride of a leg can go on to the end of the journey', async () => {
  await begin('live-auto');
  await rider.press('start-journey-button');
  await sees(/Your driver is/, 60_000);
  await rider.press('exit-button');
  await sees(/^Driver (assigned|arrived)!$/);
  await pressAll('journey-options-button', 'journey-option-ride', 'edit_destination_confirm');
  await eventually(() => expect(toasts()).toContain('DestinationUpdated'), 20_000);
  expect(backend.bodies('POST /multimodal/extend/:id/leg')).toHaveLength(1);
  // The extended ride swallows the legs after it. The backend and the app's store are checked
  // apart, as the store has to learn of the shorter journey by itself.
  await eventually(() => expect(statuses()).toHaveLength(1), 20_000);
  await eventually(() => {
    const { liveJourneyId } = store.getState().session;
    expect(selectJourneyLegs(store.getState(), liveJourneyId ?? '')).toHaveLength(1);
  });
});

test('a search for a driver that is called off skips the leg, which can be booked again or walked', async () => {
  await begin('live-auto');
  // With nobody answering, the search stays open long enough to be called off.
  await rider.turn('setNobodyAnswers', true);
  await rider.press('start-journey-button');
  await sees('looking-for-rides');
  await settled((await import('@/ride/booking/cancel/cancel-search')).cancelSearch());
  // The leg is skipped, not lost: the rider is told to make their own way, and can from there go
  // back to booking or change the leg to a walk.
  await sees(/^Make your own way to Indiranagar$/);
  await rider.press('live-book-again');
  await sees(/^Book auto$/);
  await rider.press('live-switch-to-walk');
  await sees(/^Walk \d+ min to Indiranagar$/);
});

test('a phone that is pocketed on the first walk and taken out in the bus shows the bus, and the backend hears of it', async () => {
  await begin('live-metro');
  await rider.press('start-journey-button');
  act(putAway);
  // The backend moves the rider on nine times while the app is in the background. The metro is
  // still InPlan afterwards, which shows that the statuses follow what the app reports and not the
  // travelling itself.
  for (let step = 0; step < 9; step++) await rider.turn('travelNextStep');
  expect(statuses()[1]).toBe('Metro: InPlan');
  act(takeUp);
  await sees(/^Get off at .* in .* min\.$/, 60_000);
  // Once the phone is taken out, the app has to catch up on all it missed: the legs before the bus
  // become Finished, the bus Ongoing, and the last walk stays InPlan.
  await eventually(
    () =>
      expect(statuses()).toEqual([
        'Walk: Finished',
        'Metro: Finished, Finished',
        'Walk: Finished',
        'Bus: Ongoing',
        'Walk: InPlan',
      ]),
    60_000,
  );
});

// By more than the backend's clock jumps ahead on this way.
test.each([
  ['fast', 3_600_000],
  ['slow', -3_600_000],
])('a phone whose clock is %s is followed on the way as any other', async (_, ms) => {
  await begin('live-metro');
  // The phone's clock moves by an hour either way while the backend's stays, so times from the two
  // can't be compared directly. An app that did so could take fresh positions for old ones, or the
  // other way round.
  putPhoneForward(ms);
  await rider.press('start-journey-button');
  await sees(/^Walk \d+ min to Indiranagar$/);
  await rider.turn('travelNextStep');
  await sees(/^Wait at Indiranagar for the metro$/);
  await travelUntil(/^Get off at Majestic in/)(rider);
  await sees(/^Get off at Majestic in/);
  // The badge with these words turns up when no fixes arrive, as another test here shows, so its
  // absence means that the rider is still being followed.
  expect(await rider.sees(/^FIX LOCATION$/)).toBe(false);
});

test('in a bus without a connection, the rider reads where to get off, and not where to board', async () => {
  await startStory('home');
  await renderApp();
  await settled(turn('startPaidJourney', 'bus') as Promise<void>);
  await sees(/^Board at$/);
  await settled(turn('travelNextStep') as Promise<void>);
  // The step before this is taken with a connection and the one after it without, so the change
  // from boarding to getting off has to come from what the phone already knows.
  backend.answer('*', noNetwork);
  await settled(turn('travelNextStep') as Promise<void>);
  await sees(/^Get off at$/);
  await sees(/^\d+ stops away from Lalbagh Road$/);
  expect(await rider.sees(/^Board at$/)).toBe(false);
});

test('who lets the metro go at its station reads so on the screen, and when the next one comes', async () => {
  await begin('live-metro');
  await rider.press('start-journey-button');
  await rider.turn('travelNextStep');
  await sees(/^Scheduled in \d+ min$/);
  await settled(turn('missVehicle') as Promise<void>);
  await sees(/^It has left\. The next is in \d+ min$/);
  // The news that the metro has left belongs on the screen itself and must not come as a popup as
  // well.
  expect(await rider.sees('popup-will-miss')).toBe(false);
  // The wait is long because the app has to turn from the metro that left to the next one, and
  // show a plain schedule again.
  await sees(/^Scheduled in \d+ min$/, 240_000);
});

// Both times lie after the last departure at 23:30. In Indian time, five and a half hours ahead of
// UTC, 18:05Z is 23:35 on the same day and 18:50Z is 00:20 on the next. In both cases the answer
// is the 5:30 AM departure, though it falls on tomorrow in the first and on today in the second.
test.each([
  ['before midnight', '2026-12-26T18:05:00Z'],
  ['after midnight', '2026-12-26T18:50:00Z'],
])('whose last metro has left, %s, reads when the next one leaves', async (_, now) => {
  freshApp();
  // The clock is set after the fresh app and before rendering, so the story and its journey are
  // made at this hour.
  jest.setSystemTime(new Date(now));
  // JSON.parse calls this for every key. A timetable is cut to its first three entries, which
  // become 05:30, 14:00 and 23:30; everything else passes unchanged.
  const upToHalfPastEleven = (key: string, value: unknown) =>
    key === 'timetable'
      ? (value as object[]).slice(0, 3).map((entry, i) => ({
          ...entry,
          timeOfArrival: ['05:30:00', '14:00:00', '23:30:00'][i],
        }))
      : value;
  // Going through text and back gives a copy, so the objects that the mock backend keeps are not
  // altered.
  backend.reword(json => JSON.parse(JSON.stringify(json), upToHalfPastEleven));
  await renderApp();
  await settled(turn('openStory', 'live-metro') as Promise<void>);
  await rider.press('start-journey-button');
  await rider.turn('travelNextStep');
  await sees(/^Wait at Indiranagar for the metro$/);
  await sees(/^The next one leaves at 5:30 AM$/);
  expect(await rider.sees(/in a few min/)).toBe(false);
});

test('who is still to board when their ticket runs out is told so, and led to another one', async () => {
  await begin('live-metro');
  await rider.press('start-journey-button');
  await rider.turn('travelNextStep');
  await sees(/^Show ticket$/);
  // Thirteen hours outlast the ticket while the rider is still waiting to board.
  await rider.turn('advanceClock', 13 * 3_600_000);
  await sees('live-ticket-lost');
  expect(await rider.sees(/^Show ticket$/)).toBe(false);
  await rider.press('notice-other-options');
  await sees('popup-options');
});

test.each([
  ['FRFSTicket', 'COUNTER_CANCELLED'],
  ['FRFSBooking', 'CANCELLED'],
])(
  'who waits for a metro for which the operator cancels their %s reads that they need a ticket',
  async (tag, contents) => {
    await begin('live-metro');
    await rider.press('start-journey-button');
    await rider.turn('travelNextStep');
    await sees(/^Show ticket$/);
    // The reviver visits every value, plain strings and numbers included, so fields are read
    // through fieldsOf. An object counts as the metro's if it has a booking status and names Metro
    // under either travelMode or mode, as the answers use both.
    const cancelled = (_: string, value: unknown) => {
      const { travelMode, mode, bookingStatus } = fieldsOf(value);
      const isMetro = !!bookingStatus && [travelMode, mode].includes('Metro');
      return isMetro ? { ...fieldsOf(value), bookingStatus: { tag, contents } } : value;
    };
    // Set after the ticket has been shown, so the app has to notice the change in a later answer,
    // for which the wait allows a minute.
    backend.reword(json => JSON.parse(JSON.stringify(json), cancelled));
    await sees(/^You have no valid ticket for this ride/, 60_000);
    expect(await rider.sees(/^Show ticket$/)).toBe(false);
    await sees('buy-journey-tickets');
  },
);

test.each([
  ['has just been bought', true],
  ['is still to load', false],
])('a bus whose journey %s isn’t said to be boarded on an expired ticket either', async (_, isKnown) => {
  await startStory('home');
  const [journeyId = ''] = await settled(seedLiveTickets(['bus']));
  await renderApp();
  await pass(5000);
  // In one case the app knows the journey before its screen opens; in the other the screen opens
  // on an ID whose journey must still be fetched.
  if (isKnown) await settled(refreshStoredJourney(journeyId));
  act(() => goToLiveJourney(journeyId));
  await sees('mini-bus-tracking');
  // Three hours and a quarter take the bus ticket past its end. After that neither the ticket nor
  // the call to board may be on the screen.
  await rider.turn('advanceClock', 3.25 * 3_600_000);
  await sees('live-ticket-lost');
  expect(await rider.sees(/^Show ticket$|^Board it/)).toBe(false);
});

test('a rider who will miss the bus after their walk switches to another that goes the same way', async () => {
  await begin('live-metro');
  await rider.press('start-journey-button');
  const journeyId = store.getState().session.liveJourneyId ?? '';
  const legs = trackerOf(journeyId).getLegs();
  // The walk that leads to the bus stop, that is, the last walk directly followed by a bus leg.
  // The popup takes it for the current leg.
  const walk = legs.findLast((leg, i) => leg.transitMode === 'WALK' && legs[i + 1]?.transitMode === 'BUS');
  // Their ticket is good on the 13S, too.
  const ofBus = (leg: LiveJourneyLeg) => ({
    ...leg,
    vehicleState: 'VEHICLEWILLBEMISSED' as const,
    staticInfo: { ...leg.staticInfo, alternateRoutesNames: ['13S'] },
  });
  // The bus legs are copied with the changed state, so the tracker's own legs stay as they were.
  const allLegs = legs.map(leg => (leg.transitMode === 'BUS' ? ofBus(leg) : leg));
  // Only these three fields are filled in, and the cast hides the rest from the type checker. If
  // the popup comes to read another field of the context, it has to be added here.
  const context = { journeyId, allLegs, currentLeg: walk } as unknown as JourneyHandlerContext;
  renderInApp(<LiveJourneyPopupManager context={context} />);
  await sees(/^You won’t make this bus$/);
  await sees('switch-bus-button');
  await pressAll('switch-bus-button', 'confirm-this-bus-button');
  // The quotes are part of the search, so 13S has to stand as a whole string in the stored legs
  // and not as a piece of a longer name.
  await eventually(() =>
    expect(JSON.stringify(selectJourneyLegs(store.getState(), journeyId))).toContain('"13S"'),
  );
});

test('a ticket that was bought for a ride which a pass covers is shown on the way, not the pass', async () => {
  freshApp();
  await renderApp();
  const onPass = (_: string, value: unknown) =>
    fieldsOf(value).travelMode === 'Bus' ? { ...fieldsOf(value), hasApplicablePasses: true } : value;
  // Put in place before the story opens, so the journey's bus leg is marked as covered by a pass
  // from the first answer on.
  backend.reword(json => JSON.parse(JSON.stringify(json, onPass)));
  await settled(turn('openStory', 'live-metro') as Promise<void>);
  // Steps count legs from zero: after walk 0, metro 1 and walk 2, step 3 is the bus. Choosing to
  // wait there saves travelling the way to it.
  await pressAll('start-journey-button', 'view-journey-plan', 'journey-step-3', 'transit-option-WAITING');
  await rider.press('view-details');
  await sees(/^Show ticket$/);
});

test('without fixes the badge leads to correcting the leg, forwards and back; a failed completion is tried again', async () => {
  await begin('live-metro');
  await rider.press('start-journey-button');
  await rider.turn('setSwitch', 'travelFixes', 'none');
  await sees(/^FIX LOCATION$/, 70_000);
  // The first number is the leg, counted from zero, and the second its part, counted from one. So
  // 1-2 is the second part of the metro leg, and being in the vehicle there makes the first part
  // Finished and the second Ongoing.
  await pressAll('status-badge', 'journey-step-1-2', 'transit-option-INVEHICLE', 'confirm-station-1');
  await sees(/^Get off at Jayanagar in/);
  await eventually(() =>
    expect(statuses().slice(0, 2)).toEqual(['Walk: Finished', 'Metro: Finished, Ongoing']),
  );

  // Going back must also undo what lies ahead: waiting at part 1-1 puts both parts of the metro
  // back to InPlan.
  await pressAll('view-journey-plan', 'journey-step-1-1', 'transit-option-WAITING');
  await sees(/^Wait at Indiranagar for the metro$/);
  await pass(2000);
  expect(statuses()[1]).toBe('Metro: InPlan, InPlan');

  await settled(fetchTickets());
  // Shows that the offline store does hold the journey, so that finding it empty at the end means
  // it was removed.
  expect(getCachedJourneyInfoFromMMKV()).toHaveLength(1);
  await rider.turn('setSwitch', 'refuseCompletion', true);
  await pressAll('journey-options-button', 'journey-option-complete', 'journey-confirm-button');
  await eventually(() => expect(toasts()).toContain('JourneyNotCompleted'));
  // The confirmation stays open after the refusal, so the rider can try again without going
  // through the options once more.
  await rider.press('journey-confirm-button');
  await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen'));
  expect(store.getState().session.liveJourneyId).toBeNull();
  await eventually(() => expect(getCachedJourneyInfoFromMMKV()).toEqual([]));
});

/** The rider has completed their journey, and the answer takes five seconds. */
async function completeSlowly() {
  await begin('live-metro');
  const call = 'POST /multimodal/:id/complete';
  // The delay is set before the presses, or the request would be answered at once and leave no
  // time in between.
  backend.delay(call, 5000);
  await pressAll(
    'close-button',
    'journey-options-button',
    'journey-option-complete',
    'journey-confirm-button',
  );
  // Returns with the request sent and not yet answered. Callers have about five seconds of app
  // time to do something else before the answer arrives.
  await eventually(() => expect(backend.sent(call)).toHaveLength(1));
}

test('who completes their journey stays at the ride whose driver has come meanwhile', async () => {
  await completeSlowly();
  startMockRide('DRIVER_ASSIGNED');
  // The ride starts on the backend, so the app has to learn of it before there is a booking ID to
  // open.
  await settled(learnRides());
  act(() => openRide(selectActiveBookingIds(store.getState())[0] ?? ''));
  await eventually(() => expect(toasts()).toContain('JourneyCompletedThanks'));
  // The toast shows that the answer has come. A further second gives a late change of screen the
  // chance to happen before the route is checked.
  await pass(1000);
  expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen');
});

test.each([
  ['comes home', false, 'homeTab_homeScreen'],
  ['stays with their other tickets', true, 'liveTab_homeScreen'],
])(
  'who completes their journey on its own screen, and puts the phone away until the answer, %s',
  async (_, hasOthers, end) => {
    await begin('live-metro');
    // Another live ticket is what decides where the rider ends up: with one they stay on the tab,
    // without one they go home.
    if (hasOthers) await settled(seedLiveTickets(['bus']));
    const journeyId = store.getState().session.liveJourneyId ?? '';
    await rider.press('start-journey-button');
    for (const sign of [/^Exit by Gate/, 'complete-journey']) await travelUntil(sign)(rider);
    act(() => navigate('liveJourneyDetail', { journeyId }));
    backend.delay('POST /multimodal/:id/complete', 5000);
    await pressAll('detail-complete-journey', 'journey-confirm-button');
    // The backend's copy is marked as completed while the answer is still held back, so on waking
    // the app can learn of the end before its own request returns.
    const journey = storedJourneys.get(journeyId);
    if (journey) storedJourneys.save({ ...journey, status: 'COMPLETED' });
    act(putAway);
    await pass(1000);
    act(takeUp);
    // Both cases first pass through this tab. They part only after the answer, which is why the
    // final route is checked after the toast and another second.
    await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen'));
    await eventually(() => expect(toasts()).toContain('JourneyCompletedThanks'));
    await pass(1000);
    expect(navigationRef.getCurrentRoute()?.name).toBe(end);
  },
);

test('who begins a search while their journey is being completed keeps it, and reads that the journey is over', async () => {
  await completeSlowly();
  // The search is begun within the five seconds before the answer, and the results must still be
  // there once the toast has come.
  await pressAll('tab-HomeTab', 'home_where_are_you_going');
  await rider.type('plan_ride_destination', 'whitefield');
  await sees(/^Whitefield Metro Station/);
  await eventually(() => expect(toasts()).toContain('JourneyCompletedThanks'));
  await pass(1000);
  expect(await rider.sees(/^Whitefield Metro Station/)).toBe(true);
});

test.each([
  ['EXPIRED', true],
  ['INPROGRESS', false],
])(
  'when the backend refuses to end a journey that is %s, it has ended: %s',
  async (journeyStatus, hasEnded) => {
    freshApp();
    backend.answer('POST /multimodal/:id/complete', refusal());
    backend.answer('GET /multimodal/:id/booking/info', { ...metroJourney, journeyStatus });
    // No screen is rendered, as the action alone is under test. After the refusal the booking info
    // decides: EXPIRED counts as ended and the promise resolves, INPROGRESS makes it reject.
    const ending = journeyActionsFor(metroJourney.journeyId).completeJourney();
    // Both outcomes become a value, so a rejection can be compared like a success and doesn't fail
    // the test by itself.
    const isDone = ending.then(
      () => true,
      () => false,
    );
    expect(await settled(isDone)).toBe(hasEnded);
  },
);

test('a journey that can’t be loaded and is closed gives way to the one under way', async () => {
  await begin('live-metro');
  const underWay = store.getState().session.liveJourneyId;
  // The status has to be in the store before the network breaks, since afterwards it could no
  // longer be loaded.
  await eventually(() => expect(selectJourneyStatus(store.getState(), underWay)).toBe('INPROGRESS'));
  await rider.turn('setSwitch', 'network', 'broken');
  // No journey has this ID and the network is down, so the screen can show nothing but its
  // failure. Closing it must bring back the earlier live journey and not leave the session empty.
  act(() => goToLiveJourney('another'));
  await rider.press('state-other');
  expect(navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
  expect(store.getState().session.liveJourneyId).toBe(underWay);
});

test('a journey that was ended on another phone is over, with its tickets, also where no position is reported', async () => {
  await begin('live-metro');
  // With positions refused, the app can't learn of the end from the answer to one and has to find
  // out some other way.
  backend.answer('POST /multimodal/:id/rider/location', refusal());
  const journeyId = store.getState().session.liveJourneyId ?? '';
  await pass(20_000);
  act(putAway);
  const { multimodalJourneyIdCompletePost: complete } = journeyStatusApi.endpoints;
  // Sent through the endpoint directly and not through the app's own action, which would also tidy
  // up here. That is how an end from another phone looks to this one.
  await settled(dispatch(complete.initiate({ journeyId })));
  act(takeUp);
  await eventually(() => expect(store.getState().session.liveJourneyId).toBeNull());
  await eventually(() => expect(getCachedJourneyInfoFromMMKV()).toEqual([]));
});

test.each([
  ['out of it', 'USED', true],
  ['only into it', 'INPROGRESS', false],
] as const)(
  'of who took the metro with the phone put away, and is %s, the gates tell',
  async (_, contents, isOver) => {
    await startStory('home');
    await renderApp();
    const journeyId = await settled(buyDemoJourney('metro'));
    await settled(refreshStoredJourney(journeyId));
    act(() => journeyBought(journeyId));
    // The phone is put away before any travelling, so the app has no positions of its own to tell
    // how far the rider got.
    act(putAway);
    const journey = storedJourneys.get(journeyId);
    if (!journey) throw new Error('The backend has no such journey');
    // The metro with the walks before and after it.
    const legs = journey.legs
      .slice(0, 3)
      .map(leg =>
        isTransit(leg) ? { ...leg, bookingStatus: { tag: 'FRFSTicket' as const, contents } } : leg,
      );
    // The backend now has a journey of just these legs, with the gate's status on the metro and
    // the walks unchanged. USED means the rider has left the metro and ends the journey;
    // INPROGRESS leaves it live even after two hours.
    storedJourneys.save({ ...journey, legs });
    turn('advanceClock', 2 * 3_600_000);
    act(takeUp);
    await pass(10_000);
    expect(store.getState().session.liveJourneyId).toBe(isOver ? null : journeyId);
  },
);

test('a journey that ends by itself leads nobody away from the ride that comes meanwhile', async () => {
  await begin('live-metro');
  turn('setDriving', false);
  // Holding back the booking info leaves a gap in which the ride can start and be opened before
  // the app learns that the journey is over.
  backend.delay('GET /multimodal/:id/booking/info', 5000);
  turn('advanceClock', 2 * 86_400_000);
  await pass(2000);
  startMockRide('DRIVER_ASSIGNED');
  await act(async () => openRide(mockBookings.current().state.bookingId ?? ''));
  await eventually(() => expect(store.getState().session.liveJourneyId).toBeNull(), 60_000);
  // Time for any late navigation after the journey has ended; the rider must still be at the ride.
  await pass(5000);
  await sees(/Your driver is/);
  expect(navigationRef.getCurrentRoute()?.name).toBe('liveTab_homeScreen');
});

test('who takes out their phone six hours after the exit gate, and buys another ticket, follows that one', async () => {
  await begin('live-metro');
  await rider.press('start-journey-button');
  await travelUntil(/^Exit by Gate/)(rider);
  act(putAway);
  turn('advanceClock', 6 * 3_600_000);
  // One more step is travelled while the phone is away, so the old journey has moved on without
  // the app seeing it.
  turn('travelNextStep');
  act(takeUp);
  await pass(10_000);
  const journeyId = await settled(buyDemoJourney('metro'));
  await settled(refreshStoredJourney(journeyId));
  act(() => journeyBought(journeyId));
  // The old journey must not hold on to its place, nor take it back: the live one is the journey
  // just bought.
  expect(store.getState().session.liveJourneyId).toBe(journeyId);
});
