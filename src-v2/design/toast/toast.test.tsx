/*
 * Renders the real `Toast` on the app's store with fake timers, and compares what is on the screen
 * with what the store holds. The helpers change the store or the clock inside `act`, so that
 * effects and due timers have run before the next check. Earlier tests write toast props straight
 * to the store, while later ones go through `showToast` and `showToastMeanwhile`. A `pass(500)`
 * after a toast ends leaves room for its fade of 300 ms, after which the text is gone.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { sessionActions } from '@/app/session/session-slice';
import type { ToastProps } from '@/app/session/toast-props';
import { dispatch, store } from '@/app/store/store';
import { coverApp } from '../modal/modal-cover';
import { standingSheetHeight } from '../sheet/room-above-sheets';
import { showToast, showToastMeanwhile } from './show-toast';
import { Toast } from './Toast';

beforeEach(() => {
  // The timers must be fake before the render, as the toast starts its motion and its timeout on
  // them. The store outlives a test, so the last toast is reset too.
  jest.useFakeTimers();
  dispatch(sessionActions.resetToastProps());
  render(
    <Provider store={store}>
      <Toast />
    </Provider>,
  );
});
afterEach(() => jest.useRealTimers());

/**
 * The spread comes last, so a test can also pass `visible: false`.
 */
const show = (toast: Partial<ToastProps>) =>
  act(() => void dispatch(sessionActions.setToastProps({ visible: true, ...toast })));
const hide = () => act(() => void dispatch(sessionActions.setToastVisible(false)));
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const isShown = (text: string) => screen.queryByText(text) !== null;

test('a toast leaves when its time is over, and tells its caller after that', () => {
  const visibleWhenTold: boolean[] = [];
  show({
    message: 'Copied',
    autoDismissAfter: 1500,
    // Notes what the store says at the moment of the call: the toast must already be hidden by
    // then.
    dismissButton: () => visibleWhenTold.push(store.getState().session.toastProps.visible),
  });
  pass(1499);
  expect([isShown('Copied'), visibleWhenTold]).toEqual([true, []]);
  pass(1);
  expect(visibleWhenTold).toEqual([false]);
  // Once the fade has ended the props are reset as well, which leaves nothing but `{ visible:
  // false }`.
  pass(500);
  expect(isShown('Copied')).toBe(false);
  expect(store.getState().session.toastProps).toEqual({ visible: false });
});

test('news that comes while the rider is in another app waits for their return', () => {
  const setAppState = (state: 'active' | 'background') =>
    act(() => void dispatch(sessionActions.setAppState(state)));
  setAppState('background');
  show({ message: 'Your driver cancelled', autoDismissAfter: 3000 });
  // No timeout runs while the app is away, however long that is. The full 3000 ms begin at the
  // return, hence the check at 2999.
  pass(60_000);
  setAppState('active');
  pass(2999);
  expect(isShown('Your driver cancelled')).toBe(true);
  pass(1);
  pass(500);
  expect(isShown('Your driver cancelled')).toBe(false);
});

test('news that comes during a call, which covers it, waits for the end', () => {
  let uncover = () => {};
  act(() => {
    uncover = coverApp();
  });
  show({ message: 'Your driver has arrived', autoDismissAfter: 3000 });
  pass(60_000);
  act(() => uncover());
  pass(2999);
  expect(isShown('Your driver has arrived')).toBe(true);
  pass(1);
  pass(500);
  expect(isShown('Your driver has arrived')).toBe(false);
});

test('without a time it stays, with its buttons, until it is hidden', () => {
  const retry = jest.fn();
  show({ message: 'No drivers', buttons: [{ title: 'Retry', onPress: retry }] });
  pass(60_000);
  fireEvent.press(screen.getByText('Retry'));
  expect(retry).toHaveBeenCalledTimes(1);
  hide();
  pass(500);
  expect(isShown('No drivers')).toBe(false);
});

test('one that stays stands above a sheet whose buttons are always in sight, where there is room', () => {
  // With no sheet the toast has its usual place. A sheet of 400 lifts it to 436, and one of 1200
  // leaves no room above it, so the usual place is kept.
  const [usual, above, tooHigh] = [0, 400, 1200].map(height => {
    act(() => standingSheetHeight.set(height));
    show({ message: 'No drivers' });
    return StyleSheet.flatten(screen.root?.props.style).bottom;
  });
  act(() => standingSheetHeight.set(0));
  expect([above, tooHigh]).toEqual([436, usual]);
});

test('the next toast has its own time, and is not taken away by the one that is leaving', () => {
  show({ message: 'First', autoDismissAfter: 1000 });
  pass(900);
  show({ message: 'Second', autoDismissAfter: 2000 });
  // This is 2800 ms after the first toast came, long past its 1000, and 100 ms before the second
  // is due to leave.
  pass(1900);
  expect([isShown('First'), isShown('Second')]).toEqual([false, true]);

  hide();
  // Half of the 300 ms fade: the third toast comes while the second is still on its way out, and
  // the end of that fade must not reset the store.
  pass(150);
  show({ message: 'Third' });
  pass(5000);
  expect(isShown('Third')).toBe(true);
});

test('what a toast’s elements hold can still change while the toast is in the store', () => {
  // An element as in a release build, where React doesn't freeze it: the store must not freeze it either.
  const held = { current: 0 };
  show({ customToast: { props: { ref: held } } as unknown as ReactNode, visible: false });
  hide();
  held.current = 1;
  expect(held.current).toBe(1);
});

test('a toast by key fills its text and goes by itself; one with an action can wait for the press', () => {
  act(() => showToast('EndsInMin', { args: [5], tone: 'warning' }));
  expect(isShown('ends in 5 min')).toBe(true);
  pass(3000);
  pass(500);
  expect(isShown('ends in 5 min')).toBe(false);

  // The press hides the toast before it calls `onPress`. The other way round, the 'Done' toast
  // shown there would be hidden at once.
  const action = { textKey: 'Retry', onPress: () => showToast('Done') } as const;
  act(() => showToast({ text: 'No drivers' }, { durationMs: 'untilHidden', action }));
  pass(60_000);
  fireEvent.press(screen.getByText('Try again'));
  pass(500);
  expect([isShown('No drivers'), isShown('Done')]).toEqual([false, true]);
});

test('what is said meanwhile ends without taking the news that came since', () => {
  const isVisible = () => store.getState().session.toastProps.visible;
  const endNotice = showToastMeanwhile('LoadingStopsAndStations', { durationMs: 'untilHidden' });
  endNotice();
  expect(isVisible()).toBe(false);

  const endLater = showToastMeanwhile('LoadingStopsAndStations', { durationMs: 'untilHidden' });
  // This puts another props object in the store. `endLater` compares it with the one it remembers,
  // and so leaves it alone.
  showToast('YourDriverIsOnTheWay');
  endLater();
  expect(isVisible()).toBe(true);
});

test('a second press on a toast that is leaving does nothing', () => {
  const onPress = jest.fn();
  act(() => showToast({ text: 'No drivers' }, { action: { textKey: 'Retry', onPress } }));
  // The button is taken from the store, not the screen, so the second press reaches `onPress` even
  // though a leaving toast takes no touches.
  const [button] = store.getState().session.toastProps.buttons ?? [];
  act(() => {
    button?.onPress();
    button?.onPress();
  });
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a toast that comes or goes lets touches through to the button that it passes over', () => {
  const onPress = jest.fn();
  show({ message: 'No drivers', buttons: [{ title: 'Retry', onPress }] });
  const press = () => fireEvent.press(screen.getByText('Retry'));
  press();
  expect(onPress).toHaveBeenCalledTimes(0);
  // Time for the slide to come within 10 of its place, from where the toast takes touches. After
  // `hide` it stops taking them at once, before it has moved.
  pass(1000);
  press();
  expect(onPress).toHaveBeenCalledTimes(1);
  hide();
  press();
  expect(onPress).toHaveBeenCalledTimes(1);
});
