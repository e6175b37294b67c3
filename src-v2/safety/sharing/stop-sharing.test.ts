/*
 * Checks that ending a plain sharing at the backend survives a lost connection and a closed app.
 * The tests drive `stopLocationSharing` and `goOnEnding` against a fake backend and a controlled
 * clock, then read the alarms' status, the calls sent and the saved `stoppedSharing`.
 */
import { dispatch, store } from '@/app/store/store';
import { locationAccess } from '@/platform/location/location-access';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { selectSos, sosActions } from '../sos/sos-slice';
import { goOnEnding, stopLocationSharing } from './sharing-driver';
import { startLocationSharing } from './start-sharing';

test('a sharing that is stopped without a connection ends for its followers as soon as there is one', async () => {
  await startStory('safety');
  fakeLocationService();
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  await settled(startLocationSharing({ mode: 'all', duration: 900 }));
  const END = 'POST /sos/markRideAsSafe/:id/';
  const status = () => (turn('alarms') as { status: string }[]).map(alarm => alarm.status);
  backend.answer(END, noNetwork);
  await settled(stopLocationSharing());
  await pass(30_000);
  expect(status()).toEqual(['Pending']);
  // The app may be closed before there is one.
  expect(keyValueStore.getString('saved_state_sos')).toContain('"stoppedSharing":{');
  backend.answer(END);
  await pass(15_000);
  expect(status()).toEqual(['Resolved']);
  // Once heard, the ending must not be sent again, so the calls made so far are dropped and a
  // further 30 seconds have to stay empty.
  backend.forgetSent();
  await pass(30_000);
  expect(backend.calls(END)).toEqual([]);
});

test('one that was stopped before the app was closed ends when it is opened again', async () => {
  await startStory('safety');
  const stopped = {
    timestamp: Date.now(),
    duration: 900,
    sosId: 'stopped',
    trackingUrl: '',
    sosOrigin: null,
  };
  // Puts the state where a restart would find it: a sharing saved as stopped, with 900 seconds
  // still to go, and nobody telling the backend yet.
  dispatch(sosActions.setStoppedSharing(stopped));
  goOnEnding();
  // The first call has set `endingId` before its first await, so this one returns without a second
  // request.
  goOnEnding();
  await pass(1000);
  expect(backend.calls('POST /sos/markRideAsSafe/:id/')).toHaveLength(1);
  expect(selectSos(store.getState()).stoppedSharing).toBeUndefined();
});
