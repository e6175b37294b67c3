/*
 * These tests run the hooks and the notice of a running search on the app's store, while `pass`
 * lets time go by. A search of a chosen age is begun first, since the hooks take its id, start and
 * seed from what is kept at their first render. Then one hook or component is rendered, time
 * passes, and the test reads the hook's result, the screen, or the calls made to the sheet and the
 * backend.
 */
import { act, screen } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { hear } from '@/app/http/heard';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { recordServerClock } from '@/app/time/server-clock';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { lookingForRidesActions } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { buildSearchSeed } from '../../lifecycle/driver-search/search-seed';
import { keepSearchStart } from '../../lifecycle/driver-search/search-start';
import { UnheardSearch } from './UnheardSearch';
import { useSearchMap } from './use-search-map';
import { useRideSearchTextFlipper } from './use-search-text';
import { useTryBoostedPrompt } from './use-try-boosted-prompt';

afterEach(cleanupAsync);

async function beginSearch(secondsAgo: number) {
  await signedInRider();
  changeRider.setSearchId('search-1');
  // The start is put back on the server's clock, the one the hooks measure by: 600 seconds ago
  // gives a search that is ten minutes old when it is first rendered.
  keepSearchStart('search-1', serverNow() - secondsAgo * 1000);
  dispatch(lookingForRidesActions.searchStarted(buildSearchSeed(store.getState())));
}

test('the texts go on while each answer corrects the clock by a part of a second', async () => {
  await beginSearch(0);
  const { result } = renderHookInApp(useRideSearchTextFlipper);
  const seen = new Set<string>();
  // The recorded clock lags the device by 300, 450, 600, 750 and 900 ms in turn, before the
  // header's format drops the part below a second. So the end of a text can still lie ahead when
  // its timer fires, and the hook has to set a new timer for the same end.
  for (let second = 0; second < 24; second++) {
    // The header with the server's time has whole seconds, so each answer corrects the clock a little.
    recordServerClock(new Date(Date.now() - 300 - (second % 5) * 150).toUTCString());
    await pass(1000);
    seen.add(result.current.visibleText);
  }
  // The set counts a text once however often it is seen, so a hook that got stuck after a
  // correction would leave fewer than four.
  expect(seen.size).toBe(4);
});

test('a screen reader says what the search does once, not all over again every 24 seconds', async () => {
  await beginSearch(0);
  const { result } = renderHookInApp(useRideSearchTextFlipper);
  // A text is repeated from the moment the search is as old as one round of the list. 23 seconds
  // is just short of the round of 24, and 25 is just past it.
  await pass(23_000);
  expect(result.current.isRepeated).toBe(false);
  await pass(2000);
  expect(result.current.isRepeated).toBe(true);
});

test.each([
  ['rises by itself when the search gets long', 0, 1],
  ['leaves alone who comes back to a long search', 600, 0],
])('the boost card %s', async (_, secondsAgo, times) => {
  await beginSearch(secondsAgo);
  const expand = jest.fn();
  refsContext.newBookingFlowSheetRef.current = { expand } as never;
  renderHookInApp(useTryBoostedPrompt);
  // The first row needs the limit to be reached within these 120 seconds. In the second the search
  // passed it long before the hook was mounted, so `reachedAt > openedAt` is false and the sheet
  // stays down.
  await pass(120_000);
  expect(expand).toHaveBeenCalledTimes(times);
});

test.each([true, false])('free vehicles are asked for only where they are switched on: %s', async enabled => {
  setRemoteValue('nearby_drivers', JSON.stringify({ enabled }));
  await beginSearch(0);
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.97, longitude: 77.6 } }));
  // A sheet height of 0 keeps the hook from padding the map or moving the camera, which leaves the
  // request for vehicles to be tested.
  renderHookInApp(() => useSearchMap(0, 14));
  await pass(2000);
  expect(backend.calls().includes('POST /nearbyDrivers')).toBe(enabled);
  setRemoteValue('nearby_drivers', '');
});

test('a cancelled search of which nothing is heard says so, also if its silence shows only afterwards', async () => {
  await beginSearch(0);
  hear('search search-1');
  const isNotKnown = () => screen.queryByText(/^We can’t tell yet whether it went through/) !== null;
  const cancelInVain = async () => {
    // The cancel is under way for 30 seconds before it counts as lost, so the loss comes later
    // than the last word heard of the search. That order is what makes the notice speak of the
    // cancel.
    dispatch(lookingForRidesActions.searchCancelling(true));
    await pass(30_000);
    dispatch(lookingForRidesActions.cancellationLost());
    dispatch(lookingForRidesActions.searchCancelling(false));
  };
  await cancelInVain();
  renderInApp(<UnheardSearch />);
  await pass(60_000);
  expect(isNotKnown()).toBe(true);
  act(() => hear('search search-1'));
  await pass(60_000);
  expect(isNotKnown()).toBe(false);
  // The component is mounted by now, so the dispatches need `act`; the first time nothing was
  // rendered yet.
  await act(cancelInVain);
  expect(isNotKnown()).toBe(true);
});
