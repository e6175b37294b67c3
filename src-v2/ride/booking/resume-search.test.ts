/*
 * Checks how the app gets back to a search that was under way, or gives up on one that wasn't. The
 * first tests let the rider act just before or during the check of the flow status and expect the
 * running search to win. The last one starts from a remembered search whose request was never
 * sent, and follows the stage as time passes.
 */
import { selectSearchId } from '@/app/rider/user-selectors';
import { forgetSearch, gotoLookingForRides } from '@/app/session/booking-flow-actions';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { startSearch } from '@/places/search/start/start-search';
import { backend } from '@/testing/backend';
import { signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { keepSearchStart } from './driver-search/search-start';
import { checkFlowStatus } from './flow-status/check-flow-status';
import { useFlowStatusHandler } from './flow-status/use-flow-status-handler';

// Screens aren't opened here, and the code under test is told that the rider is at the tabs; the
// stage in the session is what the tests look at.
jest.mock('@/app/routes/navigate', () => ({ navigate: () => {}, isAtTabs: () => true }));

const market = { title: 'Market', lat: 12.96, lng: 77.57, serviceable: true };

/** What a quick rider does before the app knows of the search that the backend goes on with. */
const quick: [string, () => void][] = [
  ['nothing', () => {}],
  ['opens another tab', forgetSearch],
  [
    'chooses another destination',
    () => {
      forgetSearch();
      startSearch({ source: 'test' });
      dispatch(sessionActions.updateSelectedSearchedStop(market));
    },
  ],
];

test.each(quick)('a rider who %s is brought to the search for their driver all the same', async (_, act) => {
  // Each action is tried in both orders: before the check starts, and one second into it.
  for (const isFirst of [true, false]) {
    await startStory('looking-for-driver');
    turn('setNobodyAnswers', true);
    // Holding the results back for three seconds leaves room for the action at one second to come
    // before them.
    backend.delay('GET /rideSearch/:id/results', 3000);
    if (isFirst) act();
    void checkFlowStatus(true);
    await pass(1000);
    if (!isFirst) act();
    await pass(6000);
    const state = store.getState();
    const { bottomSheetStage, searchedStops } = state.session;
    // The last stop tells whose search won: after the rider chose the market, its latitude of
    // 12.96 must have given way to that of the trip's drop.
    expect([bottomSheetStage, !!selectSearchId(state), searchedStops.at(-1)?.lat]).toEqual([
      'LookingForRides',
      true,
      mockTrip.get().drop?.lat,
    ]);
  }
});

test('a restart right after a request that never arrived doesn’t leave the rider waiting for nobody', async () => {
  await signedInRider();
  // Only the start of a search is noted, with no request behind it, while the backend answers
  // IDLE.
  keepSearchStart(selectSearchId(store.getState()), serverNow());
  gotoLookingForRides();
  backend.answer('GET /frontend/flowStatus', { currentStatus: { status: 'IDLE' } });
  renderHookInApp(useFlowStatusHandler);
  // IDLE alone doesn't end the wait at once: the stage still holds after 5 seconds and has gone
  // Home by 20.
  await pass(5000);
  expect(store.getState().session.bottomSheetStage).toBe('LookingForRides');
  await pass(15_000);
  expect(store.getState().session.bottomSheetStage).toBe('Home');
});
