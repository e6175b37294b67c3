/*
 * Checks how the app picks up, or leaves alone, a search, ride or journey that the backend's flow
 * status reports. Most tests start a story on the mock backend, change something while an answer
 * is delayed, held or replaced, and then read the session from the store. Time has to be moved on
 * by hand between the steps, because the order of request, rider's action and answer is what is
 * being tested.
 */
import { createElement } from 'react';
import { fetchLaunchFlowStatus } from '@/app/launch/launch-flow-status';
import { selectActiveBookingIds, selectSearchId } from '@/app/rider/user-selectors';
import { forgetSearch, gotoLookingForRides, resetIds } from '@/app/session/booking-flow-actions';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { startSearch } from '@/places/search/start/start-search';
import { backend } from '@/testing/backend';
import { signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { cancelSearch } from '../booking/cancel/cancel-search';
import { settleRequest } from '../booking/confirm/settle-request';
import { DriverSearch } from './driver-search/DriverSearch';
import { keepSearchStart } from './driver-search/search-start';
import { askFlowStatus, checkFlowStatus } from './flow-status/check-flow-status';
import { useFlowStatusHandler } from './flow-status/use-flow-status-handler';

// Navigation does nothing here and the rider counts as being at the tabs, so the tests judge by
// the store and not by routes.
jest.mock('@/app/routes/navigate', () => ({ navigate: () => {}, isAtTabs: () => true }));

const market = { title: 'Market', lat: 12.96, lng: 77.57, serviceable: true };

/** What a quick rider does before the app knows of the search that the backend goes on with. */
const quick: [string, () => void][] = [
  ['nothing', () => {}],
  ['opens another tab', forgetSearch],
  [
    'chooses another destination',
    () => {
      // The old search is dropped before the new one begins, so the session holds another
      // destination when the backend's search comes back.
      forgetSearch();
      startSearch({ source: 'test' });
      dispatch(sessionActions.updateSelectedSearchedStop(market));
    },
  ],
];

test.each(quick)('a rider who %s is brought to the search for their driver all the same', async (_, act) => {
  // The rider acts either before the status is asked for or one second after.
  for (const isFirst of [true, false]) {
    await startStory('looking-for-driver');
    turn('setNobodyAnswers', true);
    // Results take 3 s, so an action after 1 s falls into the wait for them, and the 6 s that
    // follow leave time for the answer.
    backend.delay('GET /rideSearch/:id/results', 3000);
    if (isFirst) act();
    void checkFlowStatus(true);
    await pass(1000);
    if (!isFirst) act();
    await pass(6000);
    const state = store.getState();
    const { bottomSheetStage, searchedStops } = state.session;
    // The stage alone wouldn't do: the last stop must be the drop of the backend's trip again, not
    // the place the rider chose meanwhile.
    expect([bottomSheetStage, !!selectSearchId(state), searchedStops.at(-1)?.lat]).toEqual([
      'LookingForRides',
      true,
      mockTrip.get().drop?.lat,
    ]);
  }
});

const FLOW = 'GET /frontend/flowStatus';

// The launch only fetches the status, and a later check uses it. When the rider comes back, one
// call does both, so nothing is left to do in the second step.
describe.each([
  ['the app started', fetchLaunchFlowStatus, () => checkFlowStatus()],
  ['the rider came back', () => void checkFlowStatus(true), () => {}],
])('what was asked when %s, and is answered late,', (_, ask, use) => {
  // Lets an answer from before the end arrive after it. The status is read while the search, ride
  // or journey still goes on, the next request is held, `end` runs to its finish, and only then is
  // the held request answered with the old status.
  async function endMeanwhile(end: () => Promise<unknown>) {
    await settled(checkFlowStatus(true));
    const currentStatus = await settled(askFlowStatus());
    const held = backend.hold(FLOW);
    ask();
    await pass(100);
    backend.answer(FLOW);
    await settled(end());
    void use();
    // With nothing held, `?.` would skip this answer in silence and the tests could pass without a
    // late one. The count below rules that out.
    held[0]?.answer({ currentStatus });
    await pass(5000);
    expect(held).toHaveLength(1);
  }

  test('doesn’t show a search again that is called off', async () => {
    await startStory('looking-for-driver');
    turn('setNobodyAnswers', true);
    await endMeanwhile(cancelSearch);
    // Calling the search off leaves the rider at the choice of rides, and the late status must not
    // move them from there.
    expect(store.getState().session.bottomSheetStage).toBe('ChooseRide');
  });

  test('doesn’t follow a journey again that is over', async () => {
    await startStory('live-metro');
    // The journeys are set running first, so that the status read in `endMeanwhile` is from before
    // their end.
    for (const journey of storedJourneys.all()) storedJourneys.save({ ...journey, status: 'INPROGRESS' });
    await endMeanwhile(async () => {
      for (const journey of storedJourneys.all()) storedJourneys.save({ ...journey, status: 'COMPLETED' });
      dispatch(sessionActions.setLiveJourneyId(null));
    });
    expect(store.getState().session.liveJourneyId).toBeNull();
  });

  test('doesn’t bring a cancelled ride back', async () => {
    await startStory('driver-on-the-way');
    await endMeanwhile(async () => {
      turn('setPhase', 'RIDER_CANCELLED');
      // The phone forgets the ride as well as the backend, so an id that is active at the end
      // could only have come back through the late status.
      for (const id of selectActiveBookingIds(store.getState())) resetIds(id);
    });
    expect(selectActiveBookingIds(store.getState())).toEqual([]);
  });
});

test('a booking that is called off while it is looked up starts no search', async () => {
  await startStory('driver-on-the-way');
  const { bookingId } = mockBookings.current().state;
  // The booking is cancelled before the status is answered, yet that status still calls it waiting
  // and valid for another minute. So the time limit can't be what stops the search; the state of
  // the booking has to.
  turn('setPhase', 'RIDER_CANCELLED');
  const currentStatus = {
    status: 'WAITING_FOR_DRIVER_ASSIGNMENT',
    bookingId,
    validTill: mockClock.iso(60_000),
  };
  backend.answer(FLOW, { currentStatus });
  await settled(checkFlowStatus(true));
  expect(store.getState().session.bottomSheetStage).toBe('Home');
});

test('the first screen of a rider with a ride doesn’t wait for their journeys', async () => {
  await startStory('driver-on-the-way');
  // This request is never answered. If the check waited for it, `show` wouldn't be called.
  backend.hold('GET /rideBooking/listV2');
  const show = jest.fn();
  void checkFlowStatus(true).then(show);
  await pass(2000);
  expect(show).toHaveBeenCalled();
});

test('a restart right after a request that never arrived doesn’t leave the rider waiting for nobody', async () => {
  await signedInRider();
  // The start of the search is noted as just now, as it would be right after the press, while the
  // backend below says that nothing is going on.
  keepSearchStart(selectSearchId(store.getState()), serverNow());
  gotoLookingForRides();
  backend.answer(FLOW, { currentStatus: { status: 'IDLE' } });
  renderHookInApp(useFlowStatusHandler);
  renderInApp(createElement(DriverSearch, { settleRequest }));
  await pass(5000);
  // After 5 s the request may still be on its way, as `SURELY_ARRIVED_MS` is 15 s, so an idle
  // status doesn't end the search yet. After 20 s in all it does, and the rider is back at home.
  expect(store.getState().session.bottomSheetStage).toBe('LookingForRides');
  await pass(15_000);
  expect(store.getState().session.bottomSheetStage).toBe('Home');
});
