/*
 * Tests that the location task can carry an SOS with nothing but what the device has stored. Each
 * test raises an SOS without a network in the full app, then loads the modules afresh through
 * startForTheTask and feeds positions to the task. The requests recorded there and the state of
 * the fake location service show the result.
 */
import { AppState } from 'react-native';
import { deleteItem } from '@/app/storage/storage';
import type { DevicePosition } from '@/platform/location/device-position';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService, fixAt } from '@/testing/fake-location-service';
import { riderId, startStory } from '@/testing/fresh-app';
import { pass } from '@/testing/time';
import { activateSos } from '../sos/countdown';

const ROUND_MS = 10_000;
/**
 * Three hours in steps of ten seconds: 10,800,000 / 10,000 = 1080 rounds.
 */
const ROUNDS = (3 * 3_600_000) / ROUND_MS;

/**
 * Starts the script as Android does for the task alone: no screen, no mock backend,
 * only what the device has stored.
 */
function startForTheTask(answerMs = 0) {
  // Read before the modules are reset, because the store required afterwards is a new instance
  // that has to be filled by hand.
  const stored = keyValueStore.getAllKeys().map(key => [key, keyValueStore.getString(key)] as const);
  // Timers of the app that was just running would otherwise go on beside the new modules.
  jest.clearAllTimers();
  jest.resetModules();
  const device = require('@/platform/storage/key-value-store').keyValueStore;
  for (const [key, text] of stored) if (text !== undefined) device.set(key, text);

  const received: { call: string; token: string | null }[] = [];
  const sos = { status: 'Pending' };
  // Has to come from the new module registry, as the task's own imports do. A call is recorded
  // only after its delay, and sos.status is read at that moment, so a test can resolve the SOS
  // midway.
  require('@/app/http/exchange').replaceExchange(async ({ method, url, headers }: Request) => {
    if (answerMs) await new Promise(resolve => setTimeout(resolve, answerMs));
    received.push({ call: `${method} ${new URL(url).pathname}`, token: headers.get('token') });
    return new Response(JSON.stringify({ sosId: 's-1', status: sos.status }));
  });
  const service: ReturnType<typeof fakeLocationService> =
    require('@/testing/fake-location-service').fakeLocationService();
  service.isRunning = true;
  const run: (position: DevicePosition) => Promise<void> = require('./location-task').runLocationTask;
  return { run, received, sos, service };
}

test('with the app killed, the task gets an unsent SOS through and reports for three hours', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  fakeLocationService();
  await startStory('safety');
  const token = riderId();
  backend.answer('*', noNetwork);
  activateSos('test', { isRideEnded: false, passenger: 'rider' });
  await pass(10_000);
  deleteItem('mock_city');

  const { run, received, sos, service } = startForTheTask();
  async function round(index: number) {
    // Not awaited, since the run may wait for timers that move only with the next line. Each index
    // shifts the latitude by 0.0002 degrees, about 22 metres, so the rider keeps moving.
    void run(fixAt(12.97 + index / 5000, 77.59));
    await jest.advanceTimersByTimeAsync(ROUND_MS);
  }
  // Calls count only with the rider's token, which the new modules can have only from the copied
  // store.
  const count = (call: string) => received.filter(one => one.call === call && one.token === token).length;

  for (let index = 0; index < ROUNDS; index++) await round(index);
  expect(count('POST /sos/create')).toBe(1);
  // One round of the 1080 may pass without a report.
  expect(count('POST /sos/s-1/tracking')).toBeGreaterThanOrEqual(ROUNDS - 1);
  expect(service.isRunning).toBe(true);

  sos.status = 'Resolved';
  await round(0);
  await round(0);
  expect(service.isRunning).toBe(false);
}, 180_000);

test('with the app killed and a slow line, the task lasts until the SOS has been answered', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  fakeLocationService();
  await startStory('safety');
  backend.answer('*', noNetwork);
  activateSos('test', { isRideEnded: false, passenger: 'rider' });
  await pass(10_000);
  deleteItem('mock_city');

  const { run, received } = startForTheTask(5000);
  let isOver = false;
  void run(fixAt(12.97, 77.59)).then(() => {
    isOver = true;
  });
  // Moves the clock a second at a time, for 30 at most, and stops once the task is over. As a call
  // is recorded only after its five seconds, a task that ended sooner would leave the second value
  // false.
  for (let seconds = 0; seconds < 30 && !isOver; seconds++) await jest.advanceTimersByTimeAsync(1000);
  expect([isOver, received.some(({ call }) => call === 'POST /sos/create')]).toEqual([true, true]);
});
