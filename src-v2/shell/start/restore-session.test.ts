/*
 * Checks what the start settles before anything is drawn: whether a remembered login is still
 * awaited, and whose id the log carries. The remembered login is followed through its status in
 * the store, with a fake block store giving the answer.
 */
import { appMonitor } from '@/app/log/app-monitor';
import { selectUserId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRememberedLoginStatus } from '@/auth/remembered-login/remembered-login-slice';
import { getRememberedLogin } from '@/auth/remembered-login/remembered-login-store';
import { nativeHost } from '@/platform/host/native-host';
import { freshApp, signedInRider } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { restoreSession } from './restore-session';

test('the first render waits for a remembered login only in editions that remember one', () => {
  const statusAfterStart = () => {
    restoreSession();
    return selectRememberedLoginStatus(store.getState());
  };
  // The lookup has been started but can't have answered within the same call, so the status is
  // still open.
  expect(statusAfterStart()).toBe('unknown');
  dispatch(sessionActions.setAppName('ulvo'));
  // Without the flag nothing is looked up, and the status is settled inside the call itself.
  expect(statusAfterStart()).toBe('none');
});

test.each([
  ['nobody is remembered', undefined, false, 'none'],
  ['somebody is', '{"token":"t"}', false, 'unknown'],
  ['the first screen has asked by then', undefined, true, 'unknown'],
])('what the start finds out before the first screen: %s', async (_, stored, isAsked, status) => {
  freshApp();
  const setItem = async () => undefined;
  nativeHost.BlockStoreModule = { getItem: async () => stored, setItem, removeItem: setItem };
  restoreSession();
  // A second asker takes the answer over: the status stays open although nothing is stored,
  // because the newcomer's callback must not settle it then.
  if (isAsked) void getRememberedLogin();
  await pass(0);
  expect(selectRememberedLoginStatus(store.getState())).toBe(status);
});

test('from a later start on, the log knows its rider too', async () => {
  await signedInRider();
  // Empties the log's id, so that the one found below can only come from restoreSession.
  appMonitor.resetUserId();
  restoreSession();
  appMonitor.addLog('info', 'started', 'test');
  expect(appMonitor.history().at(-1)?.userId).toBe(selectUserId(store.getState()));
  // Without this, two missing ids would count as equal above.
  expect(selectUserId(store.getState())).toBeTruthy();
});
