/*
 * Runs the queue of event names against the real store with fake timers, and reads the toast
 * message after each step. The queue keeps its state in its module, so the steps build on one
 * another.
 */
import { sessionActions } from '../session/session-slice';
import { dispatch, store } from '../store/store';
import {
  disableDebugNotifications,
  enableDebugNotifications,
  queueDebugNotification,
} from './debug-event-notifications';

const shown = () => store.getState().session.toastProps.message;
const hide = () => dispatch(sessionActions.resetToastProps());

test('events show one after another, only when wished, and never over what the rider is told', () => {
  jest.useFakeTimers();
  // Dropped at once, because nothing is queued before the notifications are enabled.
  queueDebugNotification('before');
  enableDebugNotifications();
  for (const name of ['first', 'second', 'third']) queueDebugNotification(name);
  jest.advanceTimersByTime(10);
  expect(shown()).toBe('first');

  dispatch(sessionActions.setToastProps({ visible: true, message: 'You are offline' }));
  jest.advanceTimersByTime(2000);
  expect(shown()).toBe('You are offline');
  hide();
  // The tick at about 1100 ms met the offline notice and took nothing from the queue, so the one
  // at about 2200 ms still finds 'second'.
  jest.advanceTimersByTime(1200);
  expect(shown()).toBe('second');

  disableDebugNotifications();
  hide();
  jest.advanceTimersByTime(5000);
  expect(shown()).toBeUndefined();
});
