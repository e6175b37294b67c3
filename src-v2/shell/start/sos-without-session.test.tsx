/*
 * Lets the backend refuse calls with a 401 while an SOS or a live share is on, and follows the
 * rider's token. An open SOS holds the sign-out back until the rider is marked safe; a live share
 * doesn't, and there a toast tells of its end. In both tests the refusals begin only once the SOS
 * or the share has been started.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { locationAccess } from '@/platform/location/location-access';
import { SafetyListener } from '@/ride/safety/SafetyListener';
import { startLocationSharing } from '@/safety/sharing/start-sharing';
import { activateSos } from '@/safety/sos/countdown';
import { markSosSafe } from '@/safety/sos/mark-safe';
import { selectSosStage } from '@/safety/sos/sos-slice';
import { backend, refusal } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { watchFailedCalls } from './watch-failed-calls';

afterEach(cleanupAsync);

test('an SOS that can’t be sent since the session has ended stays on the screen until the rider is safe', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  watchFailedCalls();
  fakeLocationService();
  await startStory('safety');
  const token = riderId();
  renderInApp(<SafetyListener />);
  await pass(1000);
  activateSos('test', { isRideEnded: false, passenger: 'rider' });
  backend.answer('*', refusal(401, 'INVALID_TOKEN'));
  await pass(10_000);
  // The pair matters: the token is still the one from the start, and the SOS has become active
  // although its calls were refused.
  expect([selectToken(store.getState()), selectSosStage(store.getState())]).toEqual([token, 'Activated']);

  // The refusal is still in force, so the SOS has to end on the phone without the backend's
  // consent. Only then may the token go.
  await settled(markSosSafe());
  await pass(5000);
  expect([selectToken(store.getState()), selectSosStage(store.getState())]).toEqual([null, 'DeActivated']);
});

test('a rider whose session has ended hears that nobody follows them any more', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  watchFailedCalls();
  fakeLocationService();
  await startStory('safety');
  renderInApp(<SafetyListener />);
  await settled(startLocationSharing({ duration: 3600, mode: 'all' }));
  backend.answer('*', refusal(401, 'INVALID_TOKEN'));
  // Half a minute is far less than the 3600 seconds asked for, so the share can't have simply run
  // out.
  await pass(30_000);
  expect([selectToken(store.getState()), toasts().at(-1)]).toEqual([null, 'SosLocationNotShared']);
});
