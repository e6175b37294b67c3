/*
 * Takes a walk in the fully rendered app, against a test backend, and checks what becomes of the
 * rider's own places afterwards. Each test begins with `takeWalk`, which leaves the app on the
 * walked search and hands back the search id and pickup from before. The tests then leave the
 * screen, change the walk, let its fares expire or book it, and compare the store and the recorded
 * backend calls with those earlier values.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { selectSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { searchActions } from '../record/search-slice';
import { selectActiveSuggestion, selectWalkedSearchId } from '../record/walk-link-selectors';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

/**
 * Read from the store on each call, because taking a walk or giving it up replaces the pickup.
 */
const searchedPickup = () => store.getState().session.searchedSource;

async function takeWalk() {
  await startStory('walk-and-save');
  turn('setNobodyAnswers', true);
  await renderApp();
  await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
  await rider.press('saved-place-Work');
  await pass(3000);
  await rider.press('confirm-pickup');
  await rider.sees('suggested_pickup_toggle', 10_000);
  // Has to be read before the segment is pressed: from then on the session holds the walk's pickup
  // and the search id is that of the walk.
  const own = { id: selectSearchId(store.getState()), pickup: searchedPickup() };
  await rider.press('suggested_pickup_segment_suggested');
  // Makes sure that the walk really moved the pickup; otherwise the tests that expect the old one
  // back would pass without proving anything.
  expect(searchedPickup()?.lat).not.toBe(own.pickup?.lat);
  return own;
}

test.each(['stage-back', 'ride_header_places'])(
  'leaving by %s gives the rider’s own pickup back',
  async way => {
    const own = await takeWalk();
    await rider.press(way);
    expect(searchedPickup()).toEqual(own.pickup);
    expect(selectWalkedSearchId(store.getState(), own.id)).toBeNull();
  },
);

/**
 * Three ways to stand before booking: own pickup again, walked pickup, and own pickup with a walk
 * from the drop. Taking the walk is already done by `takeWalk`, so the second has nothing left to
 * do.
 */
const changes = {
  'has gone back to their own pickup': () => rider.press('suggested_pickup_segment_original'),
  'would walk to the pickup': async () => {},
  'would walk only after the ride': async () => {
    await rider.press('suggested_pickup_segment_original');
    await rider.press('suggested_pickup_view_all');
    await rider.press('walk_option_drop');
    await rider.press('walk_and_save_confirm');
  },
};
test.each(Object.keys(changes) as (keyof typeof changes)[])(
  'no driver comes to where a rider had been who %s: they confirm the pickup anew',
  async change => {
    await takeWalk();
    await changes[change]();
    // The rider moves only after the choice is made, so the pickup that was chosen is out of date
    // when they slide to book.
    await rider.turn('leaveForElsewhere');
    await rider.slide('slide-to-confirm');
    expect(await rider.sees('confirm-pickup', 10_000)).toBe(true);
    expect(toasts()).toEqual([]);
    // The confirm screen must come before any booking request, so no select call may have been
    // recorded.
    expect(backend.calls('POST /estimate/:id/select2')).toEqual([]);
  },
);

test('when the fares of a walk expire, the rider’s own places are searched again', async () => {
  await takeWalk();
  turn('expireNextSelect');
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(backend.calls('POST /rideSearch')).toHaveLength(2));
  // The session stands at the walk's corner when the fares expire, so equal origins show that the
  // new search went back to the rider's own place.
  const [first, second] = backend.bodies('POST /rideSearch');
  expect(second.contents.origin.gps).toEqual(first.contents.origin.gps);
});

test('while a ride is being booked, its pickup stays where the driver comes to', async () => {
  const own = await takeWalk();
  const [walkedId, corner] = [selectSearchId(store.getState()), searchedPickup()?.lat];
  // Holds the answer back, so that the press on the own pickup falls while the booking is still
  // under way.
  const asked = backend.hold('POST /estimate/:id/select2');
  await rider.slide('slide-to-confirm');
  await eventually(() => expect(asked).toHaveLength(1));
  await rider.press('suggested_pickup_segment_original');
  asked[0]?.answer({ result: 'Success' });
  expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
  expect([selectSearchId(store.getState()), searchedPickup()?.lat]).toEqual([walkedId, corner]);
  expect(walkedId).not.toBe(own.id);
});

test('a walk is found from either search, and stays saved however many searches follow', async () => {
  const own = await takeWalk();
  const walkedId = selectSearchId(store.getState());
  expect(selectWalkedSearchId(store.getState(), own.id)).toBe(walkedId);
  expect(selectActiveSuggestion(store.getState(), walkedId)?.searchId).toBe(walkedId);

  // Five more searches get a record. Of these 'a' is gone from storage while 'b' to 'e' remain,
  // yet the two searches of the walk are older and both still there.
  for (const id of ['a', 'b', 'c', 'd', 'e']) dispatch(searchActions.setCustomerTip({ id, payload: 10 }));
  await pass(2000);
  const { state } = JSON.parse(keyValueStore.getString('saved_state_search') ?? '');
  expect(Object.keys(state)).toEqual([own.id, walkedId, 'b', 'c', 'd', 'e']);
});
