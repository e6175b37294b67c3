/*
 * Runs `fetchConfiguration` on fake timers with a network that the tests switch on and off, and
 * counts its requests. The pauses between tries are the point: a returning line may cut one short,
 * but not so often that requests follow each other without end.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { forgetLine } from '@/app/http/connection/line';
import { store } from '@/app/store/store';
import { selectSafetyHelplineNo } from '@/config/selectors';
import { networkInfo } from '@/platform/network/network-info';
import { fetchConfiguration } from './fetch-configuration';

let isConnected = false;
/**
 * Sets the flag for the mocked `fetch` and the answer of NetInfo together, then refreshes, so that
 * the app hears of the change.
 */
const connect = (isNowConnected: boolean) => {
  isConnected = isNowConnected;
  jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
  return networkInfo.refresh();
};
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'set' }));

const safetyNumber = () => selectSafetyHelplineNo(store.getState()).safetyNumber;

beforeEach(() => {
  jest.useFakeTimers();
  forgetLine();
  jest.spyOn(console, 'warn').mockImplementation();
});

test('a phone that was offline at the start has the safety team’s number once it is online', async () => {
  const support_number = JSON.stringify({ velkaRombu: { safetyNumber: 918012345678 } });
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    if (!isConnected) throw new TypeError('Network request failed');
    return new Response(JSON.stringify({ entries: { support_number } }));
  });
  await connect(false);
  const done = fetchConfiguration();
  await jest.advanceTimersByTimeAsync(20_000);
  // The tries come at 0 and 15 seconds. The next pause is 30 seconds, so without a line the third
  // would come at 45.
  expect([fetch.mock.calls.length, safetyNumber()]).toEqual([2, '']);

  await connect(true);
  await jest.advanceTimersByTimeAsync(1100);
  await done;
  expect(safetyNumber()).toBe('918012345678');
  // An hour is the longest pause, so a loop that still ran would show up as a fourth request.
  await jest.advanceTimersByTimeAsync(3_600_000);
  expect(fetch).toHaveBeenCalledTimes(3);
});

test('a connection that comes and goes all day doesn’t end in requests without a pause', async () => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  // The spy may still hold the calls of the test before.
  fetch.mockClear();
  void fetchConfiguration();
  for (let i = 0; i < 20; i++) {
    await jest.advanceTimersByTimeAsync(1000);
    await connect(i % 2 === 1);
  }
  await jest.advanceTimersByTimeAsync(60_000);
  // The pauses alone give tries at 0, 15 and 45 seconds of these 80. One more for each of the ten
  // returns of the line would go far beyond the limit.
  expect(fetch.mock.calls.length).toBeLessThan(6);
});
