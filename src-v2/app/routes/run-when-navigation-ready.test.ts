/*
 * Drives the retries with fake timers and a hand-made navigation object, and counts how often the
 * action runs.
 */
import { runWhenNavigationReady } from './run-when-navigation-ready';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const at = (route: string | null) => ({
  isReady: () => route !== null,
  getCurrentRoute: () => (route === null ? undefined : { name: route }),
});

// The number is the wait in ms: 0 runs the action within the call, undefined never. On "main",
// attempt 40 comes after 40 * 300 = 12000 ms and may not retry, so it runs the action.
test.each([
  ['another screen', at('homeTab_homeScreen'), 0],
  ['the start-up screen', at('main'), 40 * 300],
  ['no navigation', at(null), undefined],
])('on %s', (_, navigation, runsAfterMs) => {
  const action = jest.fn();
  runWhenNavigationReady(navigation, action);
  if (runsAfterMs) {
    jest.advanceTimersByTime(runsAfterMs - 1);
    expect(action).not.toHaveBeenCalled();
    jest.advanceTimersByTime(1);
  }
  expect(action).toHaveBeenCalledTimes(runsAfterMs === undefined ? 0 : 1);
  jest.runAllTimers();
  expect(action).toHaveBeenCalledTimes(runsAfterMs === undefined ? 0 : 1);
});

test('a caller that has gone no longer navigates', () => {
  const action = jest.fn();
  let isMounted = true;
  let route = 'main';
  const navigation = { isReady: () => true, getCurrentRoute: () => ({ name: route }) };
  runWhenNavigationReady(navigation, action, { intervalMs: 10, isMounted: () => isMounted });
  // The first attempt has already set a timer. The new route would let the next one run the
  // action, so only `isMounted` stops it.
  isMounted = false;
  route = 'homeTab_homeScreen';
  jest.runAllTimers();
  expect(action).not.toHaveBeenCalled();
});
