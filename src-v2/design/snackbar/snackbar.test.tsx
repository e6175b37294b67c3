/*
 * Runs the real root and host together under fake timers and checks what a user would see or
 * press. Notices are shown through the module functions, as the app does it, so each test needs a
 * mounted `SnackbarRoot` first. The later tests count presses on content inside the root while it
 * slides and after.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { SnackbarRoot } from './SnackbarRoot';
import { dismissSnackbar, type SnackbarOptions, showSnackbar } from './snackbar-host';
import { useTakesEachPress } from './urgent-buttons';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const start = () =>
  render(
    <SnackbarRoot>
      <Text textWithoutTranslation="The app" />
    </SnackbarRoot>,
  );
/**
 * `act` gives back no value of its callback here, so the id leaves through a variable. NaN would
 * show that the callback never ran.
 */
function show(options: SnackbarOptions): number {
  let id = Number.NaN;
  act(() => {
    id = showSnackbar(options);
  });
  return id;
}
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const isShown = (text: string) => screen.queryByText(text) !== null;

test('there is none before the app stands, and none after it', () => {
  expect(showSnackbar({ message: 'Too early' })).toBe(-1);
  const { unmount } = start();
  expect([show({ message: 'A' }), show({ message: 'B' })]).toEqual([0, 1]);
  // Unmounting runs the cleanup of the root's effect, which puts the host that answers -1 back.
  unmount();
  expect(showSnackbar({ message: 'Too late' })).toBe(-1);
});

test('a new one takes the place of the old one, whose time and id mean nothing any more', () => {
  start();
  const first = show({ message: 'First', duration: 1000 });
  pass(500);
  // A duration of 0 counts as empty and is dropped, so the default applies: the notice is still
  // there after 2900 ms and gone after 2900 + 100 = 3000.
  show({ message: 'Second', duration: 0 });
  pass(2900);
  // The first id is stale by now, so this must leave the second notice alone.
  act(() => dismissSnackbar(first));
  expect([isShown('First'), isShown('Second')]).toEqual([false, true]);
  pass(100);
  expect(isShown('Second')).toBe(false);
});

test('one that persists goes by its action alone, which runs once', () => {
  start();
  const onPress = jest.fn();
  show({ message: 'Offline', duration: 3000, persist: true, action: { label: 'Retry', onPress } });
  pass(10_000);
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(isShown('Offline')).toBe(false);
});

test('no press counts while a notice moves the app, and each does afterwards', () => {
  const onPress = jest.fn();
  render(
    <SnackbarRoot>
      <Pressable testID="row" onPress={onPress} />
    </SnackbarRoot>,
  );
  const pressRow = () => {
    fireEvent.press(screen.getByTestId('row'));
    return onPress.mock.calls.length;
  };
  const id = show({ message: 'Slow', persist: true });
  expect(pressRow()).toBe(0);
  // Longer than the 300 ms for which presses are held back.
  pass(400);
  expect(pressRow()).toBe(1);
  // Another notice in its place moves nothing.
  const next = show({ message: 'Offline', persist: true });
  expect([next > id, pressRow()]).toEqual([true, 2]);
  // The way back up is a move too, so the press right after it is not counted and the total stays
  // at 2.
  act(() => dismissSnackbar(next));
  expect(pressRow()).toBe(2);
});

function HelpButton({ onPress }: { onPress(): void }) {
  // Raises the count of urgent buttons in front, which lifts the hold on the whole content.
  useTakesEachPress(true);
  return <Pressable testID="help" onPress={onPress} />;
}

test('a button that calls for help takes each press, also then', () => {
  const call = jest.fn();
  render(
    <SnackbarRoot>
      <HelpButton onPress={call} />
    </SnackbarRoot>,
  );
  show({ message: 'Slow', persist: true });
  fireEvent.press(screen.getByTestId('help'));
  expect(call).toHaveBeenCalledTimes(1);
});
