import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRememberedLoginStatus } from '@/auth/remembered-login/remembered-login-slice';
import { restoreSession } from './restore-session';

test('the first render waits for a remembered login only in editions that remember one', () => {
  const statusAfterStart = () => {
    restoreSession();
    return selectRememberedLoginStatus(store.getState());
  };
  expect(statusAfterStart()).toBe('unknown');
  dispatch(sessionActions.setAppName('ulvo'));
  expect(statusAfterStart()).toBe('none');
});
