/*
 * Checks that a tap on the `BottomSheetBackdrop` and a back press have the same effect, and that
 * this effect depends on the reference the backdrop is given. The back button is replaced by a
 * list of handlers, which `pressBack` asks in turn. One mocked sheet and one `onBack` count the
 * calls, and are cleared before each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { makeMutable } from 'react-native-reanimated';
import { Provider } from 'react-redux';
import { store } from '@/app/store/store';
import { type BackdropProps, BottomSheetBackdrop } from './BottomSheetBackdrop';
import { refsContext, type SheetHandle } from './shared-refs/refs-context';

const mockHandlers: (() => boolean)[] = [];
jest.mock('@/platform/back-button/back-button', () => ({
  addBackPressHandler(isHandled: () => boolean) {
    mockHandlers.push(isHandled);
    return () => mockHandlers.splice(mockHandlers.indexOf(isHandled), 1);
  },
}));
/**
 * Asks the handler added last first and stops at the first that returns true. False means that
 * nobody has taken the press.
 */
const pressBack = () => mockHandlers.toReversed().some(isHandled => isHandled());

const sheet = { dismiss: jest.fn() } as unknown as jest.Mocked<SheetHandle>;
const onBack = jest.fn();
beforeEach(() => {
  jest.clearAllMocks();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

/**
 * Index 0 stands for an open sheet, -1 for a closed one.
 */
function show(props: Partial<BackdropProps>, index = 0) {
  const animatedIndex = makeMutable(index);
  render(
    <Provider store={store}>
      <BottomSheetBackdrop
        animatedIndex={animatedIndex}
        animatedPosition={makeMutable(0)}
        onHardwareBackPress={onBack}
        {...props}
      />
    </Provider>,
  );
  act(() => jest.advanceTimersByTime(100));
}
const tap = () =>
  fireEvent.press(screen.getByTestId('bottom_sheet_backdrop_clicked', { includeHiddenElements: true }));

/**
 * The numbers are the calls expected from a single tap or back press.
 */
const sheets: [string, BackdropProps['sheetRef'], { dismissed: number; told: number }][] = [
  ['an ordinary sheet', { current: sheet }, { dismissed: 1, told: 1 }],
  ['a sheet that waits for a decision', refsContext.journeyInfoModalRef, { dismissed: 0, told: 0 }],
  ['the ride’s own sheet', refsContext.rideConfirmedBottomsheetModalRef, { dismissed: 0, told: 1 }],
];
test.each(sheets)('%s: a tap beside it and a back press do the same', (_, sheetRef, { dismissed, told }) => {
  // No component holds the shared references here, so the value set is the one that `current`
  // gives back.
  if (sheetRef) sheetRef.current = sheet;
  show({ sheetRef });
  tap();
  expect([sheet.dismiss.mock.calls.length, onBack.mock.calls.length]).toEqual([dismissed, told]);
  // True also for the sheet that waits for a decision: the press is used up although nothing
  // closes.
  expect(pressBack()).toBe(true);
  // The counts add up over both gestures: an ordinary sheet stands at 1 and 1 after the tap, and
  // at 2 and 2 after the back press.
  expect([sheet.dismiss.mock.calls.length, onBack.mock.calls.length]).toEqual([2 * dismissed, 2 * told]);
});

test('a back press goes past a sheet that is closed or not there', () => {
  show({ sheetRef: { current: sheet } }, -1);
  expect(pressBack()).toBe(false);
  show({ sheetRef: { current: null } });
  expect(pressBack()).toBe(false);
  expect(sheet.dismiss).not.toHaveBeenCalled();
});

test('without a dim, a back press still closes the sheet', () => {
  show({ sheetRef: { current: sheet }, showBackdrop: false });
  expect(pressBack()).toBe(true);
  expect(sheet.dismiss).toHaveBeenCalledTimes(1);
});

test('who presses a button twice doesn’t close the sheet that it has opened', () => {
  show({ sheetRef: { current: sheet }, isPopUp: true });
  tap();
  // Only the 100 ms from `show` have passed, too few for a pop-up to heed a tap. After 500 more it
  // does.
  expect(sheet.dismiss).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(500));
  tap();
  expect(sheet.dismiss).toHaveBeenCalledTimes(1);
});
