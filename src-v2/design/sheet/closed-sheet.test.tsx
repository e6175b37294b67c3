import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useLayoutEffect } from 'react';
import { ContextWrapper } from '@/shell/start/ContextWrapper';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { PopUpModal } from './PopUpModal';
import type { SheetHandle } from './shared-refs/refs-context';

/**
 * Jest lifts `jest.mock` above the other statements and lets its factory use outside variables
 * only if their names begin with `mock`.
 */
let mockFinishClosing = () => {};
let mockOpen = (_isAnimated?: boolean) => {};

// Keeps the kit's pop-up and portal, and replaces only the moving sheet inside them.
jest.mock('@gorhom/bottom-sheet', () => ({
  ...jest.requireActual('@gorhom/bottom-sheet'),
  BottomSheetView: jest.requireActual('react-native').View,
}));
jest.mock('@gorhom/bottom-sheet/lib/commonjs/components/bottomSheet', () => ({
  __esModule: true,
  default(
    props: Record<'onClose' | 'onAnimate' | 'onChange', (...index: number[]) => void> & { children: unknown },
  ) {
    // Taken anew at each render, so a test calls the callbacks that belong to the latest props.
    mockFinishClosing = props.onClose;
    // With animation the kit's report of a move from -1 (closed) to 0 comes first. Without it,
    // only the final index is reported.
    mockOpen = (isAnimated = true) => {
      if (isAnimated) props.onAnimate(-1, 0);
      props.onChange(0);
    };
    return props.children;
  },
}));

const sheet = createRef<SheetHandle>();

function Owner({ closesNow = false }) {
  // A layout effect runs within the commit that draws the changed text, so the close is reported
  // in the middle of the owner's update rather than after it.
  useLayoutEffect(() => {
    if (closesNow) mockFinishClosing();
  }, [closesNow]);
  return (
    <PopUpModal sheetRef={sheet}>
      <Text textWithoutTranslation={closesNow ? 'Stations, changed' : 'Stations'} />
    </PopUpModal>
  );
}

test('a sheet that closes just as its owner is drawn anew leaves the page, and opens again', async () => {
  render(<Owner />, { wrapper: ContextWrapper });
  act(() => sheet.current?.present());
  await screen.findByText('Stations');

  screen.rerender(<Owner closesNow />);
  expect(screen.queryByText(/Stations/)).toBeNull();

  act(() => sheet.current?.present());
  // The changed text shows that the sheet opens with its owner's present contents, not with those
  // it had when it closed.
  expect(await screen.findByText('Stations, changed')).toBeTruthy();
});

// `mockOpen` isn't called here, so the modal has had no report of a move when its owner goes.
test('a sheet whose owner leaves before it has begun to open leaves with it', async () => {
  render(<Owner />, { wrapper: ContextWrapper });
  act(() => sheet.current?.present());
  await screen.findByText('Stations');

  screen.rerender(<Text textWithoutTranslation="Home" />);
  expect(screen.queryByText('Stations')).toBeNull();
});

test('an open sheet whose owner leaves is gone soon after, even if it is held up while it closes', async () => {
  render(<Owner />, { wrapper: ContextWrapper });
  act(() => sheet.current?.present());
  await screen.findByText('Stations');
  act(() => mockOpen());

  // Faked only now, so that a timer started by the owner's departure obeys the test.
  // `mockFinishClosing` is never called: the contents must go within 1000 ms without the kit's
  // report.
  jest.useFakeTimers();
  screen.rerender(<Text textWithoutTranslation="Home" />);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByText('Stations')).toBeNull();
  jest.useRealTimers();
});

test.each([
  ['on its way', true],
  ['there at once, since its rider wants less motion', false],
])('the last word counts, also for a sheet that is %s', async (_, isAnimated) => {
  const onDismissed = jest.fn();
  render(
    <PopUpModal sheetRef={sheet} onDismissed={onDismissed}>
      <Text textWithoutTranslation="No connection" />
    </PopUpModal>,
    { wrapper: ContextWrapper },
  );
  const isShown = () => screen.queryByText('No connection') !== null;
  act(() => sheet.current?.present());
  await screen.findByText('No connection');
  act(() => mockOpen(isAnimated));

  // As when "Try again" closes the sheet and the next try fails at once, which opens it again.
  act(() => sheet.current?.dismiss());
  // Asked for while the close is still under way. The report that follows must bring the contents
  // back and not count as a dismissal.
  act(() => sheet.current?.present());
  act(() => mockFinishClosing());
  await screen.findByText('No connection');
  expect(onDismissed).not.toHaveBeenCalled();

  act(() => mockOpen(isAnimated));
  act(() => sheet.current?.dismiss());
  act(() => mockFinishClosing());
  expect([isShown(), onDismissed.mock.calls.length]).toEqual([false, 1]);

  // Dismissed before it has moved, the sheet closes as soon as it can, and opens the next time.
  act(() => {
    // Both calls share one `act`, so the dismissal comes before any report of movement. The
    // contents still appear first, and leave after the reports of opening and closing.
    sheet.current?.present();
    sheet.current?.dismiss();
  });
  await screen.findByText('No connection');
  act(() => mockOpen(isAnimated));
  act(() => mockFinishClosing());
  // The count runs on through the test: one from the dismissal before, one from this.
  expect([isShown(), onDismissed.mock.calls.length]).toEqual([false, 2]);
  act(() => sheet.current?.present());
  expect(await screen.findByText('No connection')).toBeTruthy();
});

test('a second tap on a sheet that its first has closed chooses nothing that slides under the finger', async () => {
  jest.useFakeTimers();
  const choose = jest.fn((_way: string) => sheet.current?.dismiss());
  render(
    <PopUpModal sheetRef={sheet}>
      <Pressable testID="card" onPress={() => choose('card')} />
      <Pressable testID="cash" onPress={() => choose('cash')} />
    </PopUpModal>,
    { wrapper: ContextWrapper },
  );
  act(() => sheet.current?.present());
  await screen.findByTestId('cash');
  act(() => mockOpen());
  // Nor does a second tap on what has opened the sheet.
  fireEvent.press(screen.getByTestId('card'));
  // No time has passed since `mockOpen`, so the tap comes too early to count.
  expect(choose).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(500));
  fireEvent.press(screen.getByTestId('cash'));
  // The close hasn't been reported yet, so the card is still on the page and can be pressed, but
  // the press must choose nothing.
  fireEvent.press(screen.getByTestId('card'));
  expect(choose.mock.calls).toEqual([['cash']]);

  act(() => mockFinishClosing());
  act(() => sheet.current?.present());
  act(() => mockOpen());
  await screen.findByTestId('card');
  act(() => jest.advanceTimersByTime(500));
  fireEvent.press(screen.getByTestId('card'));
  // The block ends with the closing: once reopened and 500 ms old, the same card can be chosen.
  expect(choose).toHaveBeenLastCalledWith('card');
  jest.useRealTimers();
});
