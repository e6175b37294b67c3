import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from '../text/Text';
import { SnackbarRoot } from './SnackbarRoot';
import { dismissSnackbar, type SnackbarOptions, showSnackbar } from './snackbar-host';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const start = () =>
  render(
    <SnackbarRoot>
      <Text textWithoutTranslation="The app" />
    </SnackbarRoot>,
  );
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
  unmount();
  expect(showSnackbar({ message: 'Too late' })).toBe(-1);
});

test('a new one takes the place of the old one, whose time and id mean nothing any more', () => {
  start();
  const first = show({ message: 'First', duration: 1000 });
  pass(500);
  show({ message: 'Second', duration: 0 });
  pass(2900);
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
