/*
 * Runs `useFlowStatusHandler` in a fresh app with a signed-in rider against a scripted backend,
 * and moves time on by hand. The tests count the flow status requests that go out while the
 * backend refuses or the network is gone, and read the toasts shown when a later check fails.
 * Answers have to be scripted before the hook is rendered.
 */
import { act } from '@testing-library/react-native';
import { setToken } from '@/app/rider/auth-slice';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { useFlowStatusHandler } from './use-flow-status-handler';

test('a backend in trouble is asked again until it answers, less and less often', async () => {
  freshApp();
  dispatch(setToken('rider'));
  jest.spyOn(console, 'warn').mockImplementation();
  const FLOW = 'GET /frontend/flowStatus';
  // Four refusals and then an answer, so the fifth request is the one that succeeds.
  backend.answer(FLOW, ...Array(4).fill(refusal()), { currentStatus: { status: 'IDLE' } });
  renderHookInApp(useFlowStatusHandler);
  const counts: number[] = [];
  // The first retry comes at once.
  for (const seconds of [1, 1, 6, 11, 16, 300]) {
    await pass(seconds * 1000);
    // The count is a running total: five requests by 35 seconds, and the last 300 seconds add
    // none.
    counts.push(backend.sent(FLOW).length);
  }
  expect(counts).toEqual([2, 2, 3, 4, 5, 5]);
});

test('what became of the rider’s search is asked for within seconds of the line’s return, however long it was gone', async () => {
  freshApp();
  dispatch(setToken('rider'));
  jest.spyOn(console, 'warn').mockImplementation();
  backend.answer('*', noNetwork);
  renderHookInApp(useFlowStatusHandler);
  await pass(120_000);
  backend.answer('*', { currentStatus: { status: 'IDLE' } });
  // Drops the requests sent while offline, so that only those after the line's return are counted.
  backend.forgetSent();
  await pass(10_100);
  expect(backend.calls('GET /frontend/flowStatus')).toHaveLength(1);
});

test.each([
  ['Home', ['UnableToFetchLatestRideInfo']],
  ['ChooseRide', []],
  ['ChooseTripMode', []],
  ['SearchErrorStates', []],
  ['RetryBoostedSearch', []],
] as const)(
  'only away from where rides are booked is it said that a check is made again (%s)',
  async (stage, told) => {
    freshApp();
    dispatch(setToken('rider'));
    jest.spyOn(console, 'warn').mockImplementation();
    // The first check succeeds, so a toast can only come from the one that `setRecallFlowStatus`
    // sets off below.
    backend.answer('GET /frontend/flowStatus', { currentStatus: { status: 'IDLE' } });
    renderHookInApp(useFlowStatusHandler);
    await pass(1000);
    backend.answer('GET /frontend/flowStatus', refusal());
    gotoStage(BottomSheetStage[stage], 'test');
    await act(async () => dispatch(sessionActions.setRecallFlowStatus(true)));
    await pass(1000);
    expect(toasts()).toEqual(told);
  },
);
