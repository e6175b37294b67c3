import { store } from '@/app/store/store';
import { selectSafetyHelplineNo } from '@/config/selectors';
import { fetchConfiguration } from './fetch-configuration';

const mockConnection = { isConnected: false, listeners: new Set<() => void>() };
jest.mock('@/platform/network/network-info', () => ({
  networkInfo: {
    get: () => ({ isConnected: mockConnection.isConnected }),
    subscribe(listener: () => void) {
      mockConnection.listeners.add(listener);
      return () => mockConnection.listeners.delete(listener);
    },
  },
}));
jest.mock('@/platform/settings/build-settings', () => ({ buildSetting: () => 'set' }));

const safetyNumber = () => selectSafetyHelplineNo(store.getState()).safetyNumber;

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'warn').mockImplementation();
});

test('a phone that was offline at the start has the safety team’s number once it is online', async () => {
  const support_number = JSON.stringify({ velkaRombu: { safetyNumber: 918012345678 } });
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    if (!mockConnection.isConnected) throw new TypeError('Network request failed');
    return new Response(JSON.stringify({ entries: { support_number } }));
  });
  const done = fetchConfiguration();
  await jest.advanceTimersByTimeAsync(15_000);
  expect([fetch.mock.calls.length, safetyNumber()]).toEqual([2, '']);

  mockConnection.isConnected = true;
  for (const tell of mockConnection.listeners) tell();
  await done;
  expect([safetyNumber(), mockConnection.listeners.size]).toEqual(['918012345678', 0]);
  await jest.advanceTimersByTimeAsync(3_600_000);
  expect(fetch).toHaveBeenCalledTimes(3);
});

test('a connection that comes and goes all day doesn’t end in requests without a pause', async () => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  fetch.mockClear();
  mockConnection.isConnected = true;
  void fetchConfiguration();
  for (let i = 0; i < 20; i++) {
    await jest.advanceTimersByTimeAsync(1000);
    for (const tell of mockConnection.listeners) tell();
  }
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetch).toHaveBeenCalledTimes(21);
});
