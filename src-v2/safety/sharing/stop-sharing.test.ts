import { locationAccess } from '@/platform/location/location-access';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory, turn } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { stopLocationSharing } from './sharing-driver';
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
  backend.answer(END);
  await pass(15_000);
  expect(status()).toEqual(['Resolved']);
  backend.forgetSent();
  await pass(30_000);
  expect(backend.calls(END)).toEqual([]);
});
