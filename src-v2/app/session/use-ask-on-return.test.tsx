/*
 * Mounts sixteen users of `useAskOnReturn` at once and counts their calls on one shared mock,
 * while the connection and the app's state change around them. The waits of 20 seconds outlast the
 * 15 seconds within which the hook doesn't ask again.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { act } from '@testing-library/react-native';
import { networkInfo } from '@/platform/network/network-info';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { dispatch } from '../store/store';
import { sessionActions } from './session-slice';
import { useAskOnReturn } from './use-ask-on-return';

const connect = async (isConnected: boolean) => {
  jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
  await act(networkInfo.refresh);
};

const ask = jest.fn(async () => undefined);
function Asking() {
  useAskOnReturn(ask);
  return null;
}

const Home = () => [...'abcdefghijklmnop'].map(id => <Asking key={id} />);

test('what is asked after a gap is spread over its first second, and at once for who comes back to the app', async () => {
  freshApp();
  renderInApp(<Home />);
  const all = ask.mock.calls.length;
  await connect(false);
  await pass(20_000);
  ask.mockClear();
  await connect(true);
  await pass(300);
  // With 16 askers the limit is 12.8, so at least four must still be waiting after 300 ms.
  expect(ask.mock.calls.length).toBeLessThan(all * 0.8);
  await pass(800);
  expect(ask).toHaveBeenCalledTimes(all);

  // In the background no cut is timed, so the return isn't spread and 10 ms are enough.
  act(() => void dispatch(sessionActions.setAppState('background')));
  await pass(20_000);
  ask.mockClear();
  act(() => void dispatch(sessionActions.setAppState('active')));
  await pass(10);
  expect(ask).toHaveBeenCalledTimes(all);
});

test('who wakes the phone waits no longer than it takes to find its connection', async () => {
  freshApp();
  await connect(true);
  renderInApp(<Home />);
  act(() => void dispatch(sessionActions.setAppState('background')));
  await connect(false);
  await pass(20_000);
  ask.mockClear();
  act(() => void dispatch(sessionActions.setAppState('active')));
  // The cut is timed from the return to the app, not from the loss of connection before it: 500 ms
  // is below the hook's 3000, so nobody is spread.
  await pass(500);
  await connect(true);
  await pass(10);
  expect(ask).toHaveBeenCalledTimes(16);
});
