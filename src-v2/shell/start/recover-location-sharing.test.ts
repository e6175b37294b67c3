/*
 * Runs the recovery once for each pairing of a share's age with the state of a fake native
 * service, then checks what the service was told and whether the share is still in the store. All
 * cases run in one test on the same store, so each sets the context and installs a fresh service
 * and call list first.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';
import { recoverLocationSharing } from './recover-location-sharing';

const MINUTE = 60_000;
type Outcome = 'start' | 'stop' | undefined;

test('a live share goes on after a restart, and none runs that nobody asked for', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // Minutes since the share began (of ten), whether the service runs, what happens to it, whether a share is left.
  const cases: [number | undefined, boolean, Outcome, boolean][] = [
    [4, true, undefined, true],
    [4, false, 'start', true],
    [11, true, 'stop', false],
    [11, false, undefined, false],
    [undefined, true, 'stop', false],
    [undefined, false, undefined, false],
  ];
  for (const [age, isRunning, outcome, isLeft] of cases) {
    const calls: unknown[][] = [];
    nativeHost.LocationServiceModule = {
      isLocationServiceRunning: async () => isRunning,
      startLocationService: async (...share) => void calls.push(['start', ...share]),
      async stopLocationService() {
        calls.push(['stop']);
        // The call is noted before it fails, so the case of an ended share also proves that a stop
        // without an answer doesn't keep the share in the store.
        throw new Error('The service does not answer');
      },
    };
    const share = { timestamp: Date.now() - (age ?? 0) * MINUTE, duration: 600, sosId: 'sos-1' };
    dispatch(sessionActions.setLocationSharingContext(age === undefined ? null : share));
    await recoverLocationSharing();
    expect(calls.map(([name]) => name)).toEqual(outcome ? [outcome] : []);
    // Four minutes are 240 seconds, so 600 - 240 = 360 are left. Whole seconds are counted, so a
    // few milliseconds spent in the test change nothing.
    if (outcome === 'start') expect(calls[0]?.slice(1, 3)).toEqual(['sos-1', 360]);
    expect(store.getState().session.locationSharingContext !== null).toBe(isLeft);
  }
});
