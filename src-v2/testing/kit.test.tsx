/*
 * Tests the test kit itself: that `freshApp` clears what an earlier test left, that answers set on
 * `backend` give way to the mock backend again, and that a screen rendered by `renderInApp` finds
 * the rider and its sheets. The first two go through `exchange`, so they see what the app's own
 * calls would get.
 */
import { screen } from '@testing-library/react-native';
import { exchange } from '@/app/http/exchange';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { ProfileTab } from '@/profile/ProfileTab';
import { backend, noNetwork, refusal } from './backend';
import { freshApp, riderId, signedInRider, turn } from './fresh-app';
import { renderInApp } from './render';
import { rider } from './rider';
import { settled } from './time';

/**
 * Gives the status, or the error as text when the exchange fails, so that one list can hold both
 * kinds of outcome.
 */
const statusOf = (path: string) =>
  settled(exchange(`https://backend.test${path}`).then(({ status }) => status, String));

test('a fresh app holds nothing of the test before', async () => {
  await signedInRider();
  dispatch(sessionActions.setAppName('corvane'));
  backend.answer('*', refusal(500));
  turn('failEachOnce', 'noNetwork');
  const lateTimer = jest.fn();
  // Due 50 ms from now. The 100 ms that pass after `freshApp` would fire it if it were still
  // waiting.
  setTimeout(lateTimer, 50);

  freshApp();
  expect([riderId(), getStringItem('REGISTRATION_TOKEN')]).toEqual(['', undefined]);
  expect([selectUserProfile(store.getState()), store.getState().session.appName]).toEqual([
    undefined,
    'velkaRombu',
  ]);
  // A 200 shows that both the refusal with 500 and the fault of `failEachOnce` are gone.
  expect(await statusOf('/generate_204')).toBe(200);
  expect(backend.calls()).toEqual(['GET /generate_204']);
  jest.advanceTimersByTime(100);
  expect(lateTimer).not.toHaveBeenCalled();
});

test('a test’s own answers come in turn, and the mock backend takes over again', async () => {
  freshApp();
  backend.answer('GET /:any', noNetwork, refusal(429));
  const statuses = [];
  // Two answers for three calls: the last one, 429, is given again once the list is used up.
  for (let i = 0; i < 3; i++) statuses.push(await statusOf('/generate_204'));
  // Without an answer to give, the pattern is released and the mock backend replies with 200.
  backend.answer('GET /:any');
  statuses.push(await statusOf('/generate_204'));
  expect(statuses).toEqual(['TypeError: Network request failed', 429, 429, 200]);
});

test('a screen finds the signed-in rider and its sheets around it', async () => {
  await signedInRider();
  renderInApp(<ProfileTab />);
  expect(screen.getByText('Asha Rao')).toBeOnTheScreen();
  await rider.press('log-out');
  expect(await rider.sees('logout_confirm_button', 1000)).toBe(true);
});
