/*
 * Runs the flow status hook against a faked backend and clock, and counts the requests as time
 * passes.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { replaceExchange } from '@/app/http/exchange';
import { setToken } from '@/app/rider/auth-slice';
import { setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { useFlowStatusHandler } from './use-flow-status-handler';

const mockNetwork = { isConnected: true };
// Jest lifts this call above the imports, and its factory may only use outer variables whose names
// begin with "mock".
jest.mock('@/platform/network/network-info', () => ({
  networkInfo: { get: () => mockNetwork, subscribe: () => () => {} },
}));

const wrapper = ({ children }: PropsWithChildren) => createElement(Provider, { store, children });

test('a backend in trouble is asked again until it answers, less and less often', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
  setStringItem('BASE_URL', 'https://backend.test');
  dispatch(setToken('rider'));
  let asked = 0;
  replaceExchange(async () => {
    asked++;
    return asked < 5
      ? new Response('{}', { status: 400 })
      : new Response(JSON.stringify({ currentStatus: { status: 'IDLE' } }));
  });
  // The async advance also lets promises settle between timers, so an answer can schedule the next
  // request.
  const pass = (ms: number) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
  const { unmount } = renderHook(useFlowStatusHandler, { wrapper });
  const counts: number[] = [];
  // The checks fall at 1, 2, 8, 19 and 35 seconds, one more request each time; the last 300
  // seconds show that IDLE ends the asking.
  for (const seconds of [1, 1, 6, 11, 16, 300]) {
    await pass(seconds * 1000);
    counts.push(asked);
  }
  expect(counts).toEqual([1, 2, 3, 4, 5, 5]);
  unmount();
  jest.useRealTimers();
});
