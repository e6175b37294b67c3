/*
 * Drives `tellUntilSeen` on the store alone, with no toast rendered, so nothing hides by its own
 * timer. In each test news is told, `showToast` takes its place, the clock or the app state
 * changes, and `hideToast` then gives the waiting news its chance to return.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { hideToast, showToast } from './show-toast';
import { tellUntilSeen } from './tell-until-seen';

const HOUR_MS = 3_600_000;
const shown = () => {
  const { visible, message } = store.getState().session.toastProps;
  return visible ? message : undefined;
};
const tell = (text: string) => tellUntilSeen({ about: text, message: { text }, options: {} });

beforeEach(freshApp);

test('news that came behind a locked phone is told after the toast that covers it, also hours later', () => {
  dispatch(sessionActions.setAppState('background'));
  tell('Your ride at dawn was cancelled');
  showToast({ text: 'Your bus is near' });
  // These nine hours pass in the background, where `timeInSight` stands still, so the news is
  // still younger than its five minutes.
  jest.setSystemTime(Date.now() + 9 * HOUR_MS);
  dispatch(sessionActions.setAppState('active'));
  hideToast();
  expect(shown()).toBe('Your ride at dawn was cancelled');
});

test('news that has become untrue behind another toast doesn’t come back', () => {
  const isTrue = () => store.getState().session.appState === 'active';
  tellUntilSeen({ about: 'SOS', message: { text: 'Your SOS has been resolved' }, options: { isTrue } });
  showToast({ text: 'Your bus is near' });
  // Only 'background' stops the clock, so here `isTrue` alone keeps the news away.
  dispatch(sessionActions.setAppState('inactive'));
  hideToast();
  expect(shown()).toBeUndefined();
});

test('news that was covered for long in front of the rider doesn’t come back', () => {
  tell('Your ride was cancelled');
  showToast({ text: 'Checking…' });
  jest.setSystemTime(Date.now() + HOUR_MS);
  hideToast();
  expect(shown()).toBeUndefined();
});
