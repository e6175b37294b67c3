/*
 * Renders failing parts inside the real providers and the crash boundary, and checks which
 * failures reset state, restart the app or stay within their own part. The cases share one store,
 * so crashWith sets the stage anew before each render.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { selectToken, setToken } from '@/app/rider/auth-slice';
import { lazyPart } from '@/app/routes/lazy-screen';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { newVersion } from '@/platform/new-version/new-version';
import { ContextWrapper } from './ContextWrapper';
import { CrashBoundary } from './CrashBoundary';

function HomeThatFailsOnSearches({ error }: { error: Error }) {
  // Fails at any stage but Home, so "Home" on the screen proves that the recovery has put the
  // stage back.
  if (useAppSelector(({ session }) => session.bottomSheetStage) !== 'Home') throw error;
  return <Text>Home</Text>;
}

async function crashWith(error: Error, stage: BottomSheetStage = 'ChooseRide') {
  // React and the logger write the expected crash to the console; this keeps it out of the test
  // output.
  jest.spyOn(console, 'error').mockImplementation();
  dispatch(sessionActions.setBottomSheetStage({ stage, src: 'test' }));
  render(
    <CrashBoundary>
      <HomeThatFailsOnSearches error={error} />
    </CrashBoundary>,
    { wrapper: ContextWrapper },
  );
  // Lets promises that the crash set off settle before the test looks at the screen.
  await act(async () => undefined);
}
const retry = () => act(async () => fireEvent.press(screen.getByRole('button')));
const missingCode = () => Object.assign(new Error('Loading module failed'), { name: 'AsyncRequireError' });

test.each(['ChooseRide', 'LookingForRides'] as const)(
  'a second crash in a row at %s drops the screens’ state, but not the sign-in or an SOS',
  async stage => {
    dispatch(setToken('asha'));
    dispatch(sessionActions.setLocationSharingContext({ timestamp: 1, duration: 60, sosId: 'sos' }));
    await crashWith(new Error(`No fares at ${stage}`), stage);
    // After the first crash the state still stands, so the boundary shows its failure view. Retry
    // renders the same stage, which throws again, and this second crash triggers the reset.
    expect(screen.queryByText('Home')).toBeNull();
    await retry();
    expect(screen.getByText('Home')).toBeTruthy();
    expect(selectToken(store.getState())).toBe('asha');
    expect(store.getState().session).toMatchObject({
      locationSharingContext: { sosId: 'sos' },
      recallFlowStatus: true,
    });
  },
);

test('code that a new release took away restarts the app once, and costs no state', async () => {
  jest.spyOn(newVersion, 'waiting').mockResolvedValue('release-2');
  const restart = jest.spyOn(newVersion, 'restart').mockResolvedValue(true);
  // The mocked restart reports success but leaves the app running, so the part crashes three
  // times: here and after both retries. Only one of these may restart the app.
  await crashWith(missingCode());
  await retry();
  await retry();
  expect(restart).toHaveBeenCalledTimes(1);
  // Unlike in the test above, repeated crashes leave the stage alone.
  expect(store.getState().session.bottomSheetStage).toBe('ChooseRide');
});

test('a part whose code is missing leaves its screen alone, and comes once it can be had', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation();
  // Only the first load is rejected; later calls get the banner.
  const load = jest.fn(async () => () => <Text>Banner</Text>).mockRejectedValueOnce(missingCode());
  const Banner = lazyPart(load);
  render(
    <CrashBoundary>
      <Text>Home</Text>
      <Banner whileLoading={<Text>…</Text>} />
    </CrashBoundary>,
    { wrapper: ContextWrapper },
  );
  await act(() => jest.advanceTimersByTimeAsync(100));
  // queryByText gives null for a missing text, so this asserts that both the neighbour and the
  // placeholder are on screen.
  expect([screen.queryByText('Home'), screen.queryByText('…')]).not.toContain(null);
  // Passes the wait before the next load; the 100 ms after it let the loaded part render.
  await act(() => jest.advanceTimersByTimeAsync(4000));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.getByText('Banner')).toBeTruthy();
});
