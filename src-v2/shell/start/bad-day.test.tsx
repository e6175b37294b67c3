/*
 * Drives the app, or one hook inside it, against a fake backend that is slow, refuses or can't be
 * reached, and checks what the rider is then told. A test sets the scene with a story or a
 * signed-in rider, arranges the answers, renders, and lets time go by with `pass` before it looks
 * at the screen. `backend.answer` with only a route brings the usual answer back, and `'*'` stands
 * for all routes. The point at which an answer is changed matters, since the steps before it need
 * a working backend.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native/pure';
import type { ProfileRes } from '@/api/entities/rider/profile';
import { changeRider } from '@/app/rider/change-rider';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider, startStory } from '@/testing/fresh-app';
import { renderApp, renderHookInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { rideWay } from '@/testing/ways/ride-way';
import { useNetworkCheck } from './connection/use-network-check';

jest.setTimeout(120_000);
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'CONNECTIVITY_CHECK_URL' ? 'https://probe.test' : ''),
}));

// This test has to come first, since an app shows its splash only once.
test('home shows at once; a ride that this phone knows nothing of opens when the backend tells of it', async () => {
  await startStory('riding');
  // The answer takes longer than the 2000 ms that pass before home is looked for, so home can't
  // have waited for it. About 500 ms later the answer is due, well within the 3000 ms that the
  // plate gets.
  backend.delay('GET /frontend/flowStatus', 2500);
  await renderApp();
  expect(screen.queryByTestId('splash')).toBeNull();
  await pass(2000);
  expect(await rider.sees('home_where_are_you_going', 0)).toBe(true);
  expect(await rider.sees('number-plate', 3000)).toBe(true);
});

test('while the backend fails, the ride screen says that the position is old, and no longer how soon the car is there', async () => {
  await startStory('driver-on-the-way');
  await renderApp();
  await rider.sees('number-plate', 10_000);
  await pass(3000);
  // A function and not a value, since the screen is asked again before, during and after the
  // failure.
  const seesMinutes = () => rider.sees(/^\d+ min$/);
  expect(await seesMinutes()).toBe(true);
  backend.answer('*', refusal(502));
  await pass(10_000);
  // Ten seconds of failures pass without a word, and within the next fifteen the notice has to
  // come.
  expect(await rider.sees('old-position')).toBe(false);
  expect(await rider.sees('old-position', 15_000)).toBe(true);
  await pass(30_000);
  // The plate stays, since it doesn't age as a position does. One comparison of all three shows
  // each of them when the test fails.
  expect([await seesMinutes(), await rider.sees(/close by/), await rider.sees('number-plate')]).toEqual([
    false,
    false,
    true,
  ]);
  backend.answer('*');
  await pass(4000);
  expect([await rider.sees('old-position'), await seesMinutes()]).toEqual([false, true]);
});

test('after a restart without a connection, the ride screen still says when the car was last seen', async () => {
  await startStory('driver-on-the-way');
  const { unmount } = await renderApp();
  await rider.sees('number-plate', 10_000);
  await pass(3000);
  // The line is cut before the restart, so the second start can only know the car's position from
  // what the first one saved.
  backend.answer('*', noNetwork);
  unmount();
  await pass(14 * 3_600_000);
  await renderApp();
  expect(await rider.sees('old-position', 15_000)).toBe(true);
  // The pattern wants a number, a word, a comma and a digit, as in "last seen 4 May, 1", so a time
  // of day alone doesn't pass.
  expect(await rider.sees(/last seen \d+ \w+, \d/)).toBe(true);
});

test('while the driver’s phone is silent, the ride screen says when it was last heard of', async () => {
  await startStory('driver-on-the-way');
  // The time stamp is worked out once, so each answer repeats it: the backend answers well while
  // the position grows older.
  const position = { lat: 12.97, lon: 77.6, lastUpdate: new Date(Date.now() - 60_000).toISOString() };
  backend.answer('POST /ride/:id/driver/location', position);
  await renderApp();
  await rider.sees('number-plate', 10_000);
  await pass(30_000);
  // A few lost answers say nothing about a driver who stands still.
  backend.answer('POST /ride/:id/driver/location', refusal(502), refusal(502), position);
  await pass(6000);
  // The position is at least 60 + 30 + 6 = 96 seconds old by now, and that doesn't count as old
  // yet.
  expect(await rider.sees('old-position')).toBe(false);
  expect(await rider.sees('old-position', 60_000)).toBe(true);
  backend.answer('POST /ride/:id/driver/location');
  await pass(4000);
  expect(await rider.sees('old-position')).toBe(false);
});

test('a driver who comes in a silent one’s place is live on the map, also while it isn’t known who that is', async () => {
  await startStory('driver-on-the-way');
  const position = { lat: 12.97, lon: 77.6, lastUpdate: new Date(Date.now() - 60_000).toISOString() };
  backend.answer('POST /ride/:id/driver/location', position);
  await renderApp();
  expect(await rider.sees('old-position', 90_000)).toBe(true);
  // Turned on before the driver is replaced, so that the whole change happens under it.
  await rider.turn('setNobodyAnswers', true);
  await rider.turn('replaceDriver', true);
  await pass(45_000);
  expect([await rider.sees('old-position'), await rider.sees(/^\d+ min$/)]).toEqual([false, true]);
});

test('a booking without a backend is a search of which nobody knows anything', async () => {
  await signedInRider();
  await renderApp();
  for (const { go } of rideWay.steps.slice(0, 2)) await go?.(rider);
  await rider.sees(/^Slide to book \w/, 10_000);
  // The line is cut only once the slider is there, so that the booking itself is what meets the
  // missing connection.
  backend.answer('*', noNetwork);
  await rider.slide('slide-to-confirm');
  await pass(20_000);
  expect(await rider.sees(/^No connection\. A driver may have accepted/)).toBe(true);
  expect(toasts()).toEqual([]);
  // What waits for the line would otherwise ask during the next test.
  backend.answer('*');
  await pass(10_000);
});

// Both rows make a probe seem to take about 700 ms: above `SLOW_FROM_MS` (500) and below
// `PROBE_TIMEOUT_MS` (750). Only the watch on the thread tells them apart, and it drops the sample
// of the second row.
test.each([
  ['a slow network', true, () => backend.delay('GET /generate_204', 700)],
  ['a busy thread', false, () => backend.answer('GET /generate_204', blockThread)],
])('with %s, the connection counts as slow: %s', async (_, isSlow, arrange) => {
  await signedInRider();
  arrange();
  // The hook probes only while the backend counts as slow, so without this no request would go
  // out.
  dispatch(sessionActions.setNetworkState('slow'));
  const { result } = renderHookInApp(() => useNetworkCheck(true));
  await pass(5000);
  // Without a probe the connection would count as good anyway, and the row of the busy thread
  // would prove nothing.
  expect(backend.calls('GET /generate_204')).not.toEqual([]);
  expect(result.current.slowInternet).toBe(isSlow);
});

test('where no probe gets through, a quick answer of the backend is enough to call the connection good', async () => {
  await signedInRider();
  backend.answer('GET /generate_204', noNetwork);
  dispatch(sessionActions.setNetworkState('slow'));
  const { result } = renderHookInApp(() => useNetworkCheck(true));
  await pass(5000);
  // A probe without an answer counts as 750 ms, and one such sample already lifts the mean above
  // 500.
  expect(result.current.slowInternet).toBe(true);
  // The address has never answered, so the suspicion rests on the backend alone. Once that is gone
  // the probing ends, and its cleanup takes the verdict back.
  act(() => void dispatch(sessionActions.setNetworkState('okay')));
  expect(result.current.slowInternet).toBe(false);
});

test('an empty profile leaves a known rider in the app, and one whose name was lost gets it back', async () => {
  await signedInRider();
  backend.answer('GET /profile', {});
  await renderApp();
  await pass(5000);
  expect(backend.calls('GET /profile')).not.toEqual([]);
  expect(await rider.sees('home_where_are_you_going', 0)).toBe(true);

  const profile = selectUserProfile(store.getState()) as ProfileRes;
  act(() => changeRider.setProfile({ ...profile, firstName: undefined }));
  expect(await rider.sees('save-profile', 10_000)).toBe(true);
  // The first app has to be gone before the next one is rendered. The store keeps the rider
  // without a name, so the name can only come from the backend.
  await cleanupAsync();
  backend.answer('GET /profile');
  await renderApp();
  expect(await rider.sees('home_where_are_you_going', 10_000)).toBe(true);
});

/** Lets time pass while no timer runs, as a busy thread does. */
function blockThread() {
  // Bound, since `performance.now` fails without its object. Each call wraps the clock once more,
  // so each answered probe sees a new jump of 700 ms.
  const before = performance.now.bind(performance);
  performance.now = () => before() + 700;
  return {};
}
