/*
 * Plays bad connections to the app's own queries, polls and loops and checks how often they ask
 * and how soon they recover. Each test makes the test backend lose calls, lets time pass, then has
 * it answer again and counts calls or results. The losses and answers reach `noteLostCall` and
 * `noteAnswer` through the base query, or are reported directly. The pauses are partly random, so
 * the tests check ranges, not exact numbers. Setting the answer for '*' also replaces one set
 * earlier for a single address, so the exception has to come second.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, TabActions } from '@react-navigation/native';
import { act, cleanupAsync, render } from '@testing-library/react-native/pure';
import { ContextWrapper } from '@/shell/start/ContextWrapper';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { usePolling } from '../../async/use-polling';
import { fetchBookingListPage, useRideBookingListV2GetQuery } from '../../endpoints/booking-list-v2';
import { policiesApi, usePolicyListGetQuery } from '../../endpoints/policies';
import { navigationRef } from '../../routes/navigation-ref';
import { sessionActions } from '../../session/session-slice';
import { dispatch } from '../../store/store';
import { answerOf } from '../answer-of';
import { isLineCut, lineBackOrMs, noteAnswer, noteLostCall, untilThrough, whenLineIsBack } from './line';

const RIDES = 'GET /rideBooking/listV2';
const POLICIES = 'GET /policy/list';

/** Two queries of one screen. */
function useTwo() {
  const rides = useRideBookingListV2GetQuery({ limit: 1 });
  const policies = usePolicyListGetQuery({});
  return [rides.isSuccess, policies.isSuccess];
}

/** How long it takes until something is so. */
async function waitFor(isSo: () => boolean) {
  // Looks every 250 ms, so the result can be that much too long. After two minutes it gives up
  // without failing; it is the caller's bound that then fails.
  const start = Date.now();
  while (!isSo() && Date.now() - start < 120_000) await pass(250);
  return Date.now() - start;
}

/**
 * Without `forceRefetch` a poll would be served from the cache after the first answer, and no call
 * would go out.
 */
const askPolicies = () =>
  answerOf(dispatch(policiesApi.endpoints.policyListGet.initiate({}, { forceRefetch: true })));

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  await signedInRider();
  // What the sign-in sent mustn't count in the tests.
  backend.forgetSent();
});

// The `pure` entry doesn't clean up by itself. Hooks left mounted would go on polling into the
// next test.
afterEach(cleanupAsync);

test('what a screen lacks comes once calls get through, each asked once; until then one call at a time tries the line', async () => {
  backend.answer('*', noNetwork);
  const { result } = renderHookInApp(useTwo);
  // Shorter than the first pause of a cut line, which lasts 2 to 2.5 seconds.
  await pass(1900);
  expect(isLineCut()).toBe(true);
  backend.forgetSent();
  await pass(30_000);
  // Pauses of 2.5, 3.75, 5.6 and 8.4 seconds add up to about 20, so four tries fit in. With each a
  // fifth shorter, a fifth try comes after about 24 seconds.
  expect(backend.calls().length).toBeGreaterThan(3);
  expect(backend.calls().length).toBeLessThan(7);

  backend.answer('*');
  backend.forgetSent();
  // The longest pause is ten seconds, and the calls let go by the first answer are spread over one
  // more.
  await pass(12_000);
  expect(result.current).toEqual([true, true]);
  expect(isLineCut()).toBe(false);
  expect([backend.calls(RIDES).length, backend.calls(POLICIES).length]).toEqual([1, 1]);
  await pass(60_000);
  expect(backend.calls()).toHaveLength(2);
});

test('a call that gets lost while others get through rests longer each time, and sets off no others', async () => {
  backend.answer(RIDES, noNetwork);
  const { result } = renderHookInApp(useTwo);
  const ask = jest.fn();
  const stop = whenLineIsBack(ask);
  const poll = { params: undefined, pollingInterval: 5000, enable: true };
  const onPolicies = jest.fn();
  renderHookInApp(() => usePolling({ ...poll, callApiFn: askPolicies, postApiCall: onPolicies }));
  await pass(10 * 60_000);
  expect(result.current).toEqual([false, true]);
  // The rests double from 5 to 10, 20 and 40 seconds and then stay at 75, which makes about a
  // dozen tries in ten minutes.
  expect(backend.calls(RIDES).length).toBeGreaterThan(8);
  expect(backend.calls(RIDES).length).toBeLessThan(25);
  expect(onPolicies.mock.calls.length).toBeGreaterThan(110);
  // Ten minutes hold 120 polls at five seconds each; the query of the screen adds its own.
  expect(backend.calls(POLICIES).length).toBeLessThan(125);
  // Listeners are told only when a cut ends, and a call that rests alone doesn't cut the line.
  expect(ask.mock.calls.length).toBeLessThan(3);
  expect(isLineCut()).toBe(false);

  // Who comes back to the app doesn't wait for the rest to end.
  backend.answer(RIDES);
  // Only a change from out of use to in use ends a rest early, so the app has to go to the
  // background first.
  dispatch(sessionActions.setAppState('background'));
  await pass(100);
  dispatch(sessionActions.setAppState('active'));
  await pass(1000);
  expect(result.current).toEqual([true, true]);
  stop();
});

test('where the line has come and gone, what is lacking comes as quickly as after a single gap', async () => {
  backend.answer('*', noNetwork);
  const { result } = renderHookInApp(useTwo);
  await pass(3000);
  backend.answer('*');
  backend.answer(POLICIES, noNetwork);
  await waitFor(() => !!result.current[0]);
  await pass(5000);
  expect(result.current).toEqual([true, false]);
  // Now nothing else comes either, so the policies' rest stops doubling at ten seconds: 5, 10, 10
  // and so on. Had it grown towards 75, the last line would fail.
  backend.answer('*', noNetwork);
  await pass(5 * 60_000);
  backend.answer('*');
  expect(await waitFor(() => !!result.current[1])).toBeLessThan(12_000);
});

test('a gap that follows another one at once is over as soon', async () => {
  backend.answer('*', noNetwork);
  const { result } = renderHookInApp(useTwo);
  await pass(1900);
  backend.answer('*');
  await waitFor(() => result.current.every(Boolean));
  backend.answer('*', noNetwork);
  const next = renderHookInApp(() => [
    useRideBookingListV2GetQuery({ limit: 2 }).isSuccess,
    useRideBookingListV2GetQuery({ limit: 3 }).isSuccess,
  ]);
  await pass(1900);
  backend.answer('*');
  // Each gap starts again with a pause of 2.5 seconds at most. The limit of one return in ten
  // seconds holds for loops and listeners, not for calls that were lost with the line.
  expect(await waitFor(() => next.result.current.every(Boolean))).toBeLessThan(5000);
});

test('a question that never gets through rests also where others to the same address do', async () => {
  // If both questions counted as one call, each answer to limit 2 would wipe out the loss of limit
  // 1, which would then be asked again every few seconds.
  backend.answer(RIDES, ({ query }) => (query.limit === '1' ? noNetwork() : { list: [] }));
  renderHookInApp(() => {
    useRideBookingListV2GetQuery({ limit: 1 });
    const callApiFn = () => fetchBookingListPage({ limit: 2 });
    usePolling({ callApiFn, params: undefined, pollingInterval: 2000, postApiCall() {}, enable: true });
  });
  await pass(10 * 60_000);
  const tries = backend.sent(RIDES).filter(({ query }) => query.limit === '1').length;
  expect(tries).toBeGreaterThan(8);
  expect(tries).toBeLessThan(30);
});

test('a call that got lost hours ago tells nothing of the one that gets lost now', async () => {
  const call = 'GET /profile';
  noteLostCall(call);
  // The answer has to be later than the loss, not at the same moment, to count as another call
  // getting through.
  await pass(10);
  noteAnswer('GET /others');
  expect(noteLostCall(call)).toBeGreaterThan(0);
  // A loss is forgotten after 150 seconds. The next one then counts as the first: no rest of its
  // own, and the line is cut.
  await pass(3 * 60 * 60_000);
  expect(noteLostCall(call)).toBe(0);
  expect(isLineCut()).toBe(true);
});

// The number is roughly how many calls go out in thirty seconds, with a margin of three below and
// two above. At one poll a second, 30 is the most there can be.
test.each([
  ['rests until calls get through', false, 6],
  ['that tries the line keeps its interval', true, 28],
])('a poll whose calls get lost %s, and then goes on', async (_, triesLine, mostAsked) => {
  backend.answer(POLICIES, noNetwork);
  const postApiCall = jest.fn();
  const poll = {
    callApiFn: askPolicies,
    params: undefined,
    pollingInterval: 1000,
    postApiCall,
    enable: true,
  };
  renderHookInApp(() => usePolling({ ...poll, triesLine }));
  await pass(3000);
  backend.forgetSent();
  await pass(30_000);
  expect(backend.calls(POLICIES).length).toBeLessThanOrEqual(mostAsked + 2);
  expect(backend.calls(POLICIES).length).toBeGreaterThanOrEqual(mostAsked - 3);
  backend.answer(POLICIES);
  await pass(12_000);
  expect(postApiCall.mock.calls.length).toBeGreaterThan(1);
});

test('a poll that keeps getting lost doesn’t keep the others resting once their calls would get through', async () => {
  backend.answer('*', noNetwork);
  const onPolicies = jest.fn();
  const poll = { params: undefined, pollingInterval: 1000, enable: true };
  const askRides = () => fetchBookingListPage({ limit: 1 });
  renderHookInApp(() => {
    usePolling({ ...poll, callApiFn: askRides, postApiCall() {}, triesLine: true });
    usePolling({ ...poll, callApiFn: askPolicies, postApiCall: onPolicies });
  });
  await pass(20_000);
  backend.answer('*');
  backend.answer(RIDES, noNetwork);
  // A loss during a cut doesn't start its pauses anew, so the rides that fail every second can't
  // put off the turn of the policies. After ten seconds at most, enough time is left for six
  // polls.
  await pass(20_000);
  expect(onPolicies.mock.calls.length).toBeGreaterThan(5);
});

test('behind a locked phone nothing is asked', async () => {
  backend.answer('*', noNetwork);
  const { result } = renderHookInApp(useTwo);
  await pass(1900);
  dispatch(sessionActions.setAppState('background'));
  backend.answer('*');
  backend.forgetSent();
  await pass(60_000);
  expect(backend.calls()).toEqual([]);
  dispatch(sessionActions.setAppState('active'));
  // The pause ran out behind the lock and the loop waits only for the rider, so the first try goes
  // out at once.
  await pass(3000);
  expect(result.current).toEqual([true, true]);
});

test('what came back behind a locked phone is told once the rider is back', async () => {
  const ask = jest.fn();
  const stop = whenLineIsBack(ask);
  backend.answer(POLICIES, noNetwork);
  renderHookInApp(() => usePolicyListGetQuery({}));
  await pass(1900);
  dispatch(sessionActions.setAppState('background'));
  backend.answer(POLICIES);
  // Asked directly, this call doesn't wait for the rider, so the line comes back while the app is
  // in the background.
  await settled(askPolicies());
  // Longer than the second over which listeners are spread: the news is due by now and held back
  // only by the lock.
  await pass(3000);
  expect(ask).not.toHaveBeenCalled();
  dispatch(sessionActions.setAppState('active'));
  await pass(100);
  expect(ask).toHaveBeenCalledTimes(1);
  stop();
});

const Tab = createBottomTabNavigator();
const found = jest.fn();
function Policies() {
  // Both tabs ask the same question, and `found` doesn't tell which of them got the answer.
  found(usePolicyListGetQuery({}).isSuccess);
  return null;
}

test('a tab gets the answer that another one was waiting for when the rider left it', async () => {
  render(
    <ContextWrapper>
      <NavigationContainer ref={navigationRef}>
        <Tab.Navigator>
          <Tab.Screen name="home">{() => null}</Tab.Screen>
          <Tab.Screen name="rides" component={Policies} />
          <Tab.Screen name="profile" component={Policies} />
        </Tab.Navigator>
      </NavigationContainer>
    </ContextWrapper>,
  );
  backend.answer('*', noNetwork);
  await act(async () => navigationRef.dispatch(TabActions.jumpTo('rides')));
  // Too short for the first try of the line, so the rider leaves while the call is still waiting.
  await pass(500);
  await act(async () => navigationRef.dispatch(TabActions.jumpTo('profile')));
  await pass(3000);
  expect(found).not.toHaveBeenCalledWith(true);
  backend.answer('*');
  await pass(10_000);
  expect(found).toHaveBeenCalledWith(true);
});

test('what no screen reads is repeated until it gets through, and a refusal ends it', async () => {
  const call = jest.fn();
  const lost = { status: 'FETCH_ERROR' };
  // These errors carry no `restMs`, so each repetition comes after the default rest of five
  // seconds.
  call.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost).mockResolvedValue('news');
  expect(await settled(untilThrough(call))).toBe('news');
  call.mockRejectedValue({ status: 400 });
  await expect(settled(untilThrough(call))).rejects.toEqual({ status: 400 });
  // Three calls up to the news, and one that is refused and not repeated.
  expect(call).toHaveBeenCalledTimes(4);
});

test('the pause of a loop ends when an answer comes, whatever it says', async () => {
  backend.answer(RIDES, noNetwork);
  backend.answer(POLICIES, refusal(503));
  renderHookInApp(() => useRideBookingListV2GetQuery({ limit: 1 }));
  await pass(1500);
  const goesOn = jest.fn();
  // The pause lasts at least 48 seconds by itself, so going on within a few seconds can only come
  // from the answer.
  void lineBackOrMs(60_000).then(goesOn);
  await pass(500);
  expect(goesOn).not.toHaveBeenCalled();
  renderHookInApp(() => usePolicyListGetQuery({}));
  await pass(2500);
  expect(goesOn).toHaveBeenCalled();
});
