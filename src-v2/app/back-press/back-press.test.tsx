/*
 * Sends hardware back presses through React Native's own event into a real navigation stack and
 * looks at which screen is in front afterwards. Fake timers stand for the pauses between presses.
 * `transitionTracker` and `navigationRef` are shared by the tests, while the last test makes a
 * tracker of its own.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { BackHandler, DeviceEventEmitter } from 'react-native';
import { navigationRef } from '../routes/navigation-ref';
import { goBackByDefault } from './go-back-by-default';
import { HardwareBackpressHandler } from './HardwareBackpressHandler';
import { paymentPage } from './payment-page';
import { createTransitionTracker, transitionTracker } from './transition-tracker';

/**
 * React Native calls `exitApp` when no handler has taken the press, so this spy tells whether the
 * app would have closed.
 */
const leaveApp = jest.spyOn(BackHandler, 'exitApp').mockImplementation();
/** Through React Native, which also asks the navigation's own handler. */
function pressBack(): boolean {
  // Earlier calls are forgotten first, so the result speaks of this press alone: true means that
  // the app stayed open.
  leaveApp.mockClear();
  act(() => void DeviceEventEmitter.emit('hardwareBackPress'));
  return leaveApp.mock.calls.length === 0;
}
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // Must come before the real clock returns, as timers still waiting on the fake one would
  // otherwise never run.
  jest.runAllTimers();
  jest.useRealTimers();
});

const Stack = createNativeStackNavigator();
const ownBack = jest.fn();
const Plain = () => <HardwareBackpressHandler />;
const Bare = () => null;
const Own = () => <HardwareBackpressHandler onHardwareBackPress={ownBack} />;

function open(...names: string[]) {
  render(
    <NavigationContainer
      ref={navigationRef}
      initialState={{ index: names.length - 1, routes: names.map(name => ({ name })) }}
    >
      <Stack.Navigator>
        <Stack.Screen name="first" component={Plain} />
        <Stack.Screen name="second" component={Plain} />
        <Stack.Screen name="own" component={Own} />
        <Stack.Screen name="bare" component={Bare} />
        <Stack.Screen name="empty" component={Bare} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  pass(0);
}
const shown = () => navigationRef.getCurrentRoute()?.name;

test('one press goes back one screen, however fast the next one comes, and never leaves the app', () => {
  open('first', 'own', 'second');
  pressBack();
  expect(shown()).toBe('own');
  pass(300);
  // Comes 300 ms after the first press and has no effect yet. By 800 ms the handler of `own` has
  // run once, and since it doesn't navigate, the screen stays.
  pressBack();
  expect(ownBack).not.toHaveBeenCalled();
  pass(500);
  expect(ownBack).toHaveBeenCalledTimes(1);
  expect(shown()).toBe('own');

  act(() => navigationRef.goBack());
  pass(2000);
  // Nothing lies below `first`, but its guard takes the press all the same and so keeps the app
  // open.
  expect(pressBack()).toBe(true);
  expect(shown()).toBe('first');
});

test('screens without a guard go back one at a time, and the last one leaves the app', () => {
  goBackByDefault();
  open('bare', 'empty', 'bare');
  // Navigating to the screen already in front adds none to the stack: the first press leads
  // straight to `empty`.
  act(() => navigationRef.navigate('bare' as never));
  pressBack();
  // Made at the same moment as the first, this press is put off and not lost: it takes effect
  // within the next 800 ms.
  pressBack();
  expect(shown()).toBe('empty');
  pass(800);
  expect(shown()).toBe('bare');
  pass(800);
  expect(pressBack()).toBe(false);
});

test('an open payment page gets the press, and the screen doesn’t', () => {
  ownBack.mockClear();
  open('first', 'own');
  const takes = jest.spyOn(paymentPage, 'takesBackPress').mockReturnValue(true);
  pressBack();
  // Restored before the check, so that a failing check can't leave the page open for later tests.
  takes.mockRestore();
  expect(ownBack).not.toHaveBeenCalled();
});

test('a press during a transition counts only if its screen is still in front afterwards', () => {
  open('first', 'second');
  transitionTracker.start();
  pressBack();
  act(() => navigationRef.goBack());
  // The press put off runs now, but `second` is no longer focused, so nothing more happens.
  act(() => transitionTracker.end());
  expect(shown()).toBe('first');

  act(() => navigationRef.navigate('second' as never));
  pass(2000);
  transitionTracker.start();
  pressBack();
  expect(shown()).toBe('second');
  // No `end` is called this time, yet the press takes effect: a transition that doesn't report its
  // end can't block it for good.
  pass(1500);
  expect(shown()).toBe('first');
});

test('the tracker waits for the last transition and runs only the last action put off', () => {
  const tracker = createTransitionTracker();
  const ran: string[] = [];
  tracker.start();
  tracker.start();
  tracker.runAfterTransition(() => ran.push('first'));
  tracker.runAfterTransition(() => ran.push('second'));
  // Two starts need two ends. The action put off last replaces the one before, so `first` never
  // runs.
  tracker.end();
  expect([tracker.isTransitioning(), ran]).toEqual([true, []]);
  tracker.end();
  expect([tracker.isTransitioning(), ran]).toEqual([false, ['second']]);

  tracker.lock();
  // One `end` is enough to lift a lock.
  tracker.end();
  expect(tracker.isTransitioning()).toBe(false);
});
