/*
 * Renders the loading states and the screen frame with a faked back button and a faked network
 * answer. Timers are fake throughout, so the delayed parts of a retry run only when a test moves
 * the clock.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/app/store/store';
import { networkInfo } from '@/platform/network/network-info';
import { Text } from '../text/Text';
import { type Loadable, LoadedContent } from './LoadedContent';
import { Screen } from './Screen';

/**
 * Jest lifts the mock factory above the imports and lets it use an outer variable only if its name
 * starts with "mock".
 */
let mockPressBack: () => boolean;
jest.mock('@/platform/back-button/back-button', () => ({
  addBackPressHandler(handler: () => boolean) {
    mockPressBack = handler;
    return () => {};
  },
}));

const connect = async (isConnected: boolean) => {
  jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
  // The answer has to be set before the refresh, and act lets the components render the outcome
  // before the next check.
  await act(networkInfo.refresh);
};

function showList(query: Partial<Loadable<string[]>>) {
  const refetch = jest.fn();
  render(
    <LoadedContent
      query={{ isError: false, refetch, ...query }}
      empty={{ icon: 'search', titleKey: 'NoResultsFound' }}
    >
      {names => <Text testID="list" textWithoutTranslation={names.join()} />}
    </LoadedContent>,
    { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  return refetch;
}

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  // Timers still waiting run while the fake clock is in place, and inside act because they may set
  // state.
  act(() => jest.runOnlyPendingTimers());
  jest.useRealTimers();
});

test.each([
  [{}, 'state-loading'],
  [{ data: [] }, 'state-empty'],
  [{ isError: true }, 'state-failed'],
  [{ isError: true, isFetching: true }, 'state-loading'],
  [{ isError: true, data: ['Majestic'] }, 'list'],
])('%j shows %s', (query, testID) => {
  showList(query);
  expect(screen.getByTestId(testID)).toBeTruthy();
});

test('a failed call is tried again on a press, and by itself when the connection returns', async () => {
  const refetch = showList({ isError: true, error: { status: 'FETCH_ERROR' } });
  fireEvent.press(screen.getByText('Try again'));
  await connect(false);
  expect(screen.getByTestId('state-offline')).toBeTruthy();
  // This one call is the press; losing the connection adds none.
  expect(refetch).toHaveBeenCalledTimes(1);
  await connect(true);
  // The connection is reported twice, yet only one more call may follow: one by press and one by
  // itself make two.
  await connect(true);
  await act(() => jest.advanceTimersByTimeAsync(1100));
  expect(refetch).toHaveBeenCalledTimes(2);
});

test.each([
  ['the arrow', () => fireEvent.press(screen.getByTestId('header-back'))],
  ['the device’s button', () => mockPressBack()],
])('%s takes the screen’s own way back', (_, press) => {
  const onBack = jest.fn();
  // No navigation context surrounds the screen here, so it counts as focused.
  render(<Screen onBack={onBack}>{null}</Screen>);
  press();
  expect(onBack).toHaveBeenCalledTimes(1);
});

test('a tab has no arrow, and leaves the device’s button to the navigator', () => {
  render(<Screen isTab>{null}</Screen>);
  expect(screen.queryByTestId('header-back')).toBeNull();
  expect(mockPressBack()).toBe(false);
});
